# What is downloaded on demand: archives of bundles, at the paths of the content host. A bundle has its pictures in
# assets/art/bundles and its templates and sounds in assets/bundles, both under its name.
tool(bundles ${CMAKE_SOURCE_DIR}/tools/bundles/Main.cpp)

function(archive FILE)
  foreach(BUNDLE ${ARGN})
    file(GLOB_RECURSE FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/bundles/${BUNDLE}/*)
    if(EXISTS ${ART_FOLDER}/bundles/${BUNDLE}.xml)
      list(APPEND FILES ${CMAKE_BINARY_DIR}/assets/art/bundles/${BUNDLE}.sprites)
    endif()
    list(APPEND NEEDS ${FILES})
  endforeach()
  if(NOT NEEDS)
    return()
  endif()
  set(ARCHIVE ${CMAKE_BINARY_DIR}/content/zt/zestoria/android/version311/bundle/${FILE})
  add_custom_command(OUTPUT ${ARCHIVE}
    COMMAND bundles ${ARCHIVE} ${CMAKE_BINARY_DIR}/assets/art/bundles ${CMAKE_SOURCE_DIR}/assets/bundles ${ARGN}
    DEPENDS bundles ${NEEDS}
    COMMENT "Packing ${FILE}" VERBATIM)
  set(ARCHIVES ${ARCHIVES} ${ARCHIVE} PARENT_SCOPE)
endfunction()

archive(map/map2.zip map2 res5)
archive(decorate/decorate2.zip decorate2)
foreach(RESTAURANT 5 6 7 8)
  archive(restaurant/res${RESTAURANT}.zip res${RESTAURANT})
endforeach()
add_custom_target(archives DEPENDS ${ARCHIVES})
add_dependencies(assets archives)
