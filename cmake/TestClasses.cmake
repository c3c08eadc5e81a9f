# Read by CTest at the start of each run: one entry for each test class of the program, named after its folder and itself.
# What is tried with many values takes long, so that each value gets an entry of its own, and begins first.
if(NOT EXISTS "${TESTS_PROGRAM}")
  add_test(tests_not_built "${TESTS_PROGRAM}")
  return()
endif()

function(add_entry name filter cost)
  add_test("${name}" "${TESTS_PROGRAM}" "--gtest_filter=${filter}")
  # The software renderer's threads would only wait for each other, since there is a test on each core. Its shader cache is written by
  # a thread of its own, and the leak check crashes when that thread ends together with the process.
  set_tests_properties("${name}" PROPERTIES COST ${cost} ENVIRONMENT "LP_NUM_THREADS=1;MESA_SHADER_CACHE_DISABLE=true")
endfunction()

set(list "${TESTS_PROGRAM}.json")
execute_process(COMMAND "${TESTS_PROGRAM}" --gtest_list_tests "--gtest_output=json:${list}" OUTPUT_QUIET COMMAND_ERROR_IS_FATAL ANY)
file(STRINGS "${list}" lines REGEX "^ +\"(name|file)\": ")
foreach(line IN LISTS lines)
  string(REPLACE "\\/" "/" line "${line}")
  if(line MATCHES "^      \"name\": \"(.*)\"")
    set(class "${CMAKE_MATCH_1}")
    set(listed FALSE)
  elseif(line MATCHES "^          \"name\": \"(.*)\"")
    set(test "${CMAKE_MATCH_1}")
  elseif(line MATCHES "\"file\": \".*tests/(.*)/")
    set(folder "${CMAKE_MATCH_1}")
    if(class MATCHES "/")
      add_entry("${folder}/${class}.${test}" "${class}.${test}" 10)
    elseif(NOT listed)
      add_entry("${folder}/${class}" "${class}.*" 1)
      set(listed TRUE)
    endif()
  endif()
endforeach()
