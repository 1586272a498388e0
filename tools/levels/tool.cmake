# The configuration database, from assets/database (tools/levels/Main.cpp tells more).
file(GLOB LEVELS_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/levels/*.cpp)
tool(levels ${LEVELS_FILES} engine/base/Json.cpp engine/base/Text.cpp game/kitchen/Chef.cpp
  tests/play/Person.cpp)

set(DATABASE_SOURCE ${CMAKE_SOURCE_DIR}/assets/database)
file(GLOB_RECURSE DATABASE_FILES CONFIGURE_DEPENDS ${DATABASE_SOURCE}/*.json ${DATABASE_SOURCE}/*.txt)
add_custom_command(
  OUTPUT ${DATABASE_CONTENT}/zt_313.json
  COMMAND levels ${DATABASE_SOURCE} ${CMAKE_BINARY_DIR}/assets/database ${DATABASE_CONTENT}
  DEPENDS levels ${DATABASE_FILES} ${DATABASE_CONTENT}/bundles.json
  COMMENT "Configuration database")
add_custom_target(database DEPENDS ${DATABASE_CONTENT}/zt_313.json)
add_dependencies(database archives)
add_dependencies(assets database)
