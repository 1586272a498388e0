# What is downloaded on demand: archives of bundles, at the paths of the content host, and the versions of all
# bundles, which the version file announces. assets/bundles/README.md tells what a bundle is.
tool(bundles ${CMAKE_SOURCE_DIR}/tools/bundles/Main.cpp)

# from_bundles(FILE [KEY=]NAME...) makes the file, unless there is none of these bundles.
function(from_bundles FILE)
  foreach(ARGUMENT ${ARGN})
    string(REGEX REPLACE ".*=" "" BUNDLE ${ARGUMENT})
    file(GLOB_RECURSE FILES CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/assets/bundles/${BUNDLE}/*)
    if(EXISTS ${ART_FOLDER}/bundles/${BUNDLE}.xml)
      list(APPEND FILES ${CMAKE_BINARY_DIR}/assets/art/bundles/${BUNDLE}.sprites)
    endif()
    list(APPEND NEEDS ${FILES})
  endforeach()
  if(NOT NEEDS)
    return()
  endif()
  get_filename_component(NAME ${FILE} NAME)
  add_custom_command(OUTPUT ${FILE}
    COMMAND bundles ${FILE} ${CMAKE_BINARY_DIR}/assets/art/bundles ${CMAKE_SOURCE_DIR}/assets/bundles ${ARGN}
    DEPENDS bundles ${NEEDS}
    COMMENT "Making ${NAME}" VERBATIM)
  set(ARCHIVES ${ARCHIVES} ${FILE} PARENT_SCOPE)
endfunction()

set(HOST ${CMAKE_BINARY_DIR}/content/zt/zestoria/android/version311/bundle)
from_bundles(${HOST}/map/map2.zip map2 res5)
from_bundles(${HOST}/decorate/decorate2.zip decorate2)
set(VERSIONS bundlemap2=map2 bundleresort2=decorate2)
foreach(RESTAURANT RANGE 2 8)
  list(APPEND VERSIONS bundleres${RESTAURANT}=res${RESTAURANT})
  if(RESTAURANT GREATER 4)
    from_bundles(${HOST}/restaurant/res${RESTAURANT}.zip res${RESTAURANT})
  endif()
endforeach()
from_bundles(${DATABASE_CONTENT}/bundles.json ${VERSIONS})
add_custom_target(archives DEPENDS ${ARCHIVES})
add_dependencies(archives art_assets)
add_dependencies(assets archives)
