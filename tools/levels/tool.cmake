# The configuration database, from assets/database (tools/levels/Main.cpp tells more).
file(GLOB LEVELS_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/levels/*.cpp)
tool(levels ${LEVELS_FILES} engine/base/Json.cpp engine/base/Text.cpp game/kitchen/Chef.cpp)

set(DATABASE_SOURCE ${CMAKE_SOURCE_DIR}/assets/database)
# Where the game looks for downloads; the path is that of the content host.
set(DATABASE_CONTENT ${CMAKE_BINARY_DIR}/content/zt/zestoria/android/version313)
file(GLOB_RECURSE DATABASE_FILES CONFIGURE_DEPENDS ${DATABASE_SOURCE}/*.json ${DATABASE_SOURCE}/*.txt)
add_custom_command(
  OUTPUT ${DATABASE_CONTENT}/zt_313.json
  COMMAND levels ${DATABASE_SOURCE} ${CMAKE_BINARY_DIR}/assets/database ${DATABASE_CONTENT}
  DEPENDS levels ${DATABASE_FILES}
  COMMENT "Configuration database")
add_custom_target(database DEPENDS ${DATABASE_CONTENT}/zt_313.json)
add_dependencies(assets database)
cmake_language(DEFER CALL add_dependencies tests database)
