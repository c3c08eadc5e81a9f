# All tests are one program, since each program holds the whole game. Every test class runs in a process of its own.
find_package(GTest REQUIRED)

file(GLOB TESTKIT_SOURCES CONFIGURE_DEPENDS engine/testkit/*.cpp)
add_library(testkit STATIC ${TESTKIT_SOURCES})
target_link_libraries(testkit PUBLIC engine GTest::gmock GTest::gtest)
target_precompile_headers(testkit PRIVATE <cmake/Precompiled.h>)

file(GLOB_RECURSE TEST_SOURCES CONFIGURE_DEPENDS tests/*.cpp)
add_executable(tests ${TEST_SOURCES})
compile_by_folder(tests)
# The tests of each mini-game call its manager `Game`, and X11 defines macros such as `None`.
file(GLOB LONE_SOURCES tests/game/minigames/*.cpp tests/engine/draw/LostDisplayTest.cpp)
set_source_files_properties(${LONE_SOURCES} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
target_link_libraries(tests PRIVATE testkit game GTest::gmock_main)
target_precompile_headers(tests PRIVATE <cmake/Precompiled.h> <framework/Prelude.h> <gmock/gmock.h> <gtest/gtest.h>)
# These checks stay in the engine and the game; in the tests themselves they double the time of compiling.
if(NIBBETS_SANITIZE)
  target_compile_options(tests PRIVATE -fno-sanitize=null,alignment,object-size,pointer-overflow,vptr)
endif()

# The presets' time limit is for tests that hang: a busy machine may take ten times as long as an idle one.
# CTest asks the program for its classes when it begins.
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/TestClasses.cmake CONTENT
"set(TESTS_PROGRAM \"$<TARGET_FILE:tests>\")\ninclude(\"${CMAKE_SOURCE_DIR}/cmake/TestClasses.cmake\")\n")
set_property(DIRECTORY APPEND PROPERTY TEST_INCLUDE_FILES ${CMAKE_BINARY_DIR}/TestClasses.cmake)

# Scripts that play the real game; their pictures and logs are in build/test/plays. Leaks are the tests' business: the check
# itself crashes now and then while a whole game comes to its end.
add_executable(play tools/play/play.cpp)
target_link_libraries(play PRIVATE testkit game)
file(GLOB PLAY_SCRIPTS CONFIGURE_DEPENDS tests/scripts/*.play)
foreach(script ${PLAY_SCRIPTS})
  get_filename_component(name ${script} NAME_WE)
  add_test(NAME play/${name} COMMAND play ${script} ${CMAKE_BINARY_DIR}/plays/${name})
  set_tests_properties(play/${name} PROPERTIES ENVIRONMENT "ASAN_OPTIONS=detect_leaks=0;LP_NUM_THREADS=1")
endforeach()

add_test(NAME nibbets/help COMMAND nibbets --help)
set_tests_properties(nibbets/help PROPERTIES PASS_REGULAR_EXPRESSION "--folder")

add_test(NAME nibbets/window COMMAND ${CMAKE_SOURCE_DIR}/tests/window/play-in-window $<TARGET_FILE:nibbets>)
set_tests_properties(nibbets/window PROPERTIES ENVIRONMENT ASAN_OPTIONS=detect_leaks=0)
