# Each file under engine/tools/ and tools/content/ is a small program of its own for those who make content.
file(GLOB TOOL_SOURCES CONFIGURE_DEPENDS engine/tools/*.cpp tools/content/*.cpp)
foreach(source ${TOOL_SOURCES})
  get_filename_component(name ${source} NAME_WE)
  add_executable(${name} ${source})
  target_link_libraries(${name} PRIVATE game)
endforeach()
