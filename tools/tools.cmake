# Programs that make assets, and the assets they make. Everything made lands in the build's assets/ folder,
# beside the link "source" to the hand-written ones.
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/assets)
file(CREATE_LINK ${CMAKE_SOURCE_DIR}/assets ${CMAKE_BINARY_DIR}/assets/source SYMBOLIC)
add_custom_target(assets)
add_dependencies(zestoria assets)
cmake_language(DEFER CALL add_dependencies tests assets)
# Where the game looks for its version file and database; the path is that of the content host.
set(DATABASE_CONTENT ${CMAKE_BINARY_DIR}/content/zt/zestoria/android/version313)

# tool(NAME FILES...) builds one of these programs.
function(tool NAME)
  add_executable(${NAME} ${ARGN})
  target_include_directories(${NAME} PRIVATE ${CMAKE_SOURCE_DIR})
  target_compile_options(${NAME} PRIVATE -O2)
  target_link_libraries(${NAME} PRIVATE PkgConfig::LIBS)
endfunction()

# Each tool has a file of its own that builds it and runs it.
file(GLOB TOOL_FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tools/*/tool.cmake)
foreach(TOOL_FILE ${TOOL_FILES})
  include(${TOOL_FILE})
endforeach()
