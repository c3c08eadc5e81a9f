# Each file under engine/tools/ is a small program for those who make content.
file(GLOB TOOL_SOURCES CONFIGURE_DEPENDS engine/tools/*.cpp)
foreach(source ${TOOL_SOURCES})
  get_filename_component(name ${source} NAME_WE)
  add_executable(${name} ${source})
  target_link_libraries(${name} PRIVATE game)
endforeach()
