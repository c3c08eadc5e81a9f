# The outside libraries of this build, such as networks of advertisements. Each folder under engine/sdk/ holds the
# interface to one library and is a target of its own; `registerSdks` registers exactly those that are listed here.
set(NIBBETS_SDKS IronSource Kidoz SuperAwesome AdQuality Firebase Singular PlatformAnalytics
  CACHE STRING "Outside libraries to link in")

file(GLOB SDK_SOURCES CONFIGURE_DEPENDS engine/sdk/*.cpp)
add_library(sdk-common STATIC ${SDK_SOURCES})
target_link_libraries(sdk-common PUBLIC engine)
target_precompile_headers(sdk-common PRIVATE <cmake/Precompiled.h>)

set(includes "")
set(registrations "")
set(targets "")
foreach(sdk ${NIBBETS_SDKS})
  string(TOLOWER ${sdk} folder)
  file(GLOB sources CONFIGURE_DEPENDS engine/sdk/${folder}/*.cpp)
  add_library(sdk-${folder} STATIC ${sources})
  target_link_libraries(sdk-${folder} PUBLIC sdk-common)
  target_precompile_headers(sdk-${folder} REUSE_FROM sdk-common)
  list(APPEND targets sdk-${folder})
  string(APPEND includes "#include \"engine/sdk/${folder}/${sdk}.h\"\n")
  string(APPEND registrations "  ${sdk}::registerTypes();\n")
endforeach()

file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/Sdks.cpp CONTENT
"#include \"engine/sdk/Sdks.h\"\n\n${includes}
void engine::registerSdks() {\n${registrations}}\n")
add_library(sdks STATIC ${CMAKE_BINARY_DIR}/Sdks.cpp)
target_link_libraries(sdks PUBLIC ${targets})
