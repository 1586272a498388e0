# Draws the pictures of assets/art: an index and packed pixels for each of its files.
find_file(FONT_EMOJI NotoColorEmoji.ttf PATHS /usr/share/fonts PATH_SUFFIXES truetype/noto REQUIRED)
find_file(FONT_TEXT Quicksand-Bold.ttf PATHS /usr/share/fonts PATH_SUFFIXES truetype/quicksand REQUIRED)

file(GLOB ART_TOOL_FILES CONFIGURE_DEPENDS ${CMAKE_CURRENT_LIST_DIR}/*.cpp)
tool(art ${ART_TOOL_FILES} ${CMAKE_SOURCE_DIR}/engine/base/Text.cpp)
target_compile_definitions(art PRIVATE FONT_EMOJI="${FONT_EMOJI}" FONT_TEXT="${FONT_TEXT}")

set(ART_FOLDER ${CMAKE_SOURCE_DIR}/assets/art)
file(GLOB_RECURSE ART_FILES CONFIGURE_DEPENDS RELATIVE ${ART_FOLDER} ${ART_FOLDER}/*.xml)
list(REMOVE_ITEM ART_FILES pieces.xml)
foreach(ART_FILE ${ART_FILES})
  string(REGEX REPLACE "\\.xml$" "" GROUP ${ART_FILE})
  set(INDEX ${CMAKE_BINARY_DIR}/assets/art/${GROUP}.sprites)
  add_custom_command(OUTPUT ${INDEX}
    COMMAND art ${ART_FOLDER} ${GROUP} ${CMAKE_BINARY_DIR}/assets/art
    DEPENDS art ${ART_FOLDER}/${ART_FILE} ${ART_FOLDER}/pieces.xml
    DEPFILE ${CMAKE_BINARY_DIR}/assets/art/${GROUP}.d
    COMMENT "Drawing ${GROUP}" VERBATIM)
  list(APPEND ART_INDEXES ${INDEX})
endforeach()
add_custom_target(art_assets DEPENDS ${ART_INDEXES})
add_dependencies(assets art_assets)
