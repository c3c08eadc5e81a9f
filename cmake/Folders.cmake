# Lets the compiler read the files of a folder together: most of its time goes into headers that all of them include. Files with
# options of their own stay alone.
function(compile_by_folder target)
  if(NOT NIBBETS_BY_FOLDER)
    return()
  endif()
  get_target_property(sources ${target} SOURCES)
  foreach(source ${sources})
    cmake_path(ABSOLUTE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR} OUTPUT_VARIABLE folder)
    cmake_path(GET folder PARENT_PATH folder)
    cmake_path(RELATIVE_PATH folder BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    string(MAKE_C_IDENTIFIER ${folder} folder)
    set_source_files_properties(${source} PROPERTIES UNITY_GROUP ${folder})
  endforeach()
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP)
  # The compiler takes the files for headers: without this option it warns of types that no other file knows. The paths in the
  # tests' messages stay relative, so that the compiler cache serves a second checkout, too.
  cmake_path(RELATIVE_PATH CMAKE_SOURCE_DIR BASE_DIRECTORY ${CMAKE_BINARY_DIR} OUTPUT_VARIABLE project)
  target_compile_options(${target} PRIVATE -Wno-subobject-linkage -fmacro-prefix-map=${CMAKE_SOURCE_DIR}=${project})
endfunction()
