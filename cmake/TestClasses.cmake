# Read by CTest at the start of each run: one entry for each test class of the program. What is tried with many values takes
# long, so that each value gets an entry of its own, and begins first.
if(NOT EXISTS "${TESTS_PROGRAM}")
  add_test(tests_not_built "${TESTS_PROGRAM}")
  return()
endif()

function(add_entry name filter cost)
  add_test("${name}" "${TESTS_PROGRAM}" "--gtest_filter=${filter}")
  # The software renderer keeps some of its pointers at odd places, where the leak check would not look for them.
  set_tests_properties("${name}" PROPERTIES TIMEOUT 600 COST ${cost} ENVIRONMENT LSAN_OPTIONS=use_unaligned=1)
endfunction()

execute_process(COMMAND "${TESTS_PROGRAM}" --gtest_list_tests OUTPUT_VARIABLE listed COMMAND_ERROR_IS_FATAL ANY)
string(REGEX MATCHALL "[^\n]+" lines "${listed}")
foreach(line IN LISTS lines)
  if(line MATCHES "^([A-Za-z0-9_/]+)\\.")
    set(class "${CMAKE_MATCH_1}")
    if(NOT class MATCHES "/")
      add_entry("${class}" "${class}.*" 1)
    endif()
  elseif(class MATCHES "/" AND line MATCHES "^  ([^ ]+)")
    add_entry("${class}.${CMAKE_MATCH_1}" "${class}.${CMAKE_MATCH_1}" 10)
  endif()
endforeach()
