# The game's clips and music, made from assets/sounds/*.txt.
pkg_check_modules(VORBIS REQUIRED IMPORTED_TARGET vorbisenc vorbis ogg)
set(SOUNDS ${CMAKE_SOURCE_DIR}/tools/sounds)
tool(sounds ${SOUNDS}/Main.cpp ${SOUNDS}/Script.cpp ${SOUNDS}/Tune.cpp ${SOUNDS}/Synth.cpp ${SOUNDS}/Finish.cpp
  ${CMAKE_SOURCE_DIR}/engine/base/Text.cpp)
target_link_libraries(sounds PRIVATE PkgConfig::VORBIS)

# One run for each description, so that they run side by side and only what has changed is made again.
set(VOICES ${CMAKE_SOURCE_DIR}/assets/sounds/voices.txt)
file(GLOB DESCRIPTIONS CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/sounds/*.txt)
list(REMOVE_ITEM DESCRIPTIONS ${VOICES})
foreach(DESCRIPTION ${DESCRIPTIONS})
  get_filename_component(NAME ${DESCRIPTION} NAME_WE)
  set(MADE ${CMAKE_BINARY_DIR}/assets/sounds/${NAME}.made)
  add_custom_command(OUTPUT ${MADE}
    COMMAND sounds ${CMAKE_BINARY_DIR}/assets/sounds ${VOICES} ${DESCRIPTION}
    COMMAND ${CMAKE_COMMAND} -E touch ${MADE}
    DEPENDS sounds ${VOICES} ${DESCRIPTION}
    COMMENT "Sounds of ${NAME}")
  list(APPEND SOUNDS_MADE ${MADE})
endforeach()
add_custom_target(all_sounds DEPENDS ${SOUNDS_MADE})
add_dependencies(assets all_sounds)
