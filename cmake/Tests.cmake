# One test program for each folder that holds tests: tests/engine/core becomes test-engine-core.
find_package(GTest REQUIRED)
include(GoogleTest)

file(GLOB_RECURSE TESTKIT_SOURCES CONFIGURE_DEPENDS engine/testkit/*.cpp)
if(TESTKIT_SOURCES)
  add_library(testkit STATIC ${TESTKIT_SOURCES})
  target_link_libraries(testkit PUBLIC engine GTest::gmock GTest::gtest)
  target_precompile_headers(testkit PRIVATE <cmake/Precompiled.h>)
else()
  add_library(testkit INTERFACE)
  target_link_libraries(testkit INTERFACE engine GTest::gmock GTest::gtest)
endif()

file(GLOB_RECURSE TEST_SOURCES CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/tests tests/*.cpp)
set(TEST_FOLDERS "")
foreach(source ${TEST_SOURCES})
  get_filename_component(folder ${source} DIRECTORY)
  list(APPEND TEST_FOLDERS ${folder})
endforeach()
list(REMOVE_DUPLICATES TEST_FOLDERS)

# The software renderer keeps some of its pointers at odd places, where the leak check would not look for them.
set(LEAK_CHECK "LSAN_OPTIONS=use_unaligned=1")

foreach(folder ${TEST_FOLDERS})
  string(REPLACE "/" "-" name "test-${folder}")
  file(GLOB sources CONFIGURE_DEPENDS tests/${folder}/*.cpp)
  add_executable(${name} ${sources})
  target_link_libraries(${name} PRIVATE testkit game GTest::gmock_main)
  # These checks stay in the engine and the game; in the tests themselves they double the time of compiling.
  if(NIBBETS_SANITIZE)
    target_compile_options(${name} PRIVATE -fno-sanitize=null,alignment,object-size,vptr)
  endif()
  gtest_discover_tests(${name} DISCOVERY_MODE PRE_TEST TEST_PREFIX "${folder}/" PROPERTIES TIMEOUT 600 ENVIRONMENT ${LEAK_CHECK})
endforeach()

# Scripts that play the real game; their pictures and logs are in build/test/plays. Leaks are the tests' business: the check
# itself crashes now and then while a whole game comes to its end.
add_executable(play tools/play/play.cpp)
target_link_libraries(play PRIVATE testkit game)
file(GLOB PLAY_SCRIPTS CONFIGURE_DEPENDS tests/scripts/*.play)
foreach(script ${PLAY_SCRIPTS})
  get_filename_component(name ${script} NAME_WE)
  add_test(NAME play/${name} COMMAND play ${script} ${CMAKE_BINARY_DIR}/plays/${name})
  set_tests_properties(play/${name} PROPERTIES TIMEOUT 600 ENVIRONMENT ASAN_OPTIONS=detect_leaks=0)
endforeach()

add_test(NAME nibbets/help COMMAND nibbets --help)
set_tests_properties(nibbets/help PROPERTIES TIMEOUT 60 PASS_REGULAR_EXPRESSION "--folder")
