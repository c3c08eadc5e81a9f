# Flags for every target: strict warnings, and a fast linker and a compiler cache if they are installed. The cache sees
# paths relative to the project, so that a second checkout on the same machine can use the objects of the first.
find_program(CCACHE ccache)
if(CCACHE)
  set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_PCH_EXTSUM=1
    CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CMAKE_SOURCE_DIR}/cmake/compile ${CCACHE})
endif()
find_program(MOLD mold)
if(MOLD)
  add_link_options(-fuse-ld=mold)
endif()

add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -fno-omit-frame-pointer)
# In optimised code, GCC 12 raises these for faults that are not there. The quick build keeps them all, and the one with the
# sanitizers all but one.
foreach(warning array-bounds maybe-uninitialized restrict stringop-overflow stringop-overread)
  add_compile_options($<$<CONFIG:Release>:-Wno-${warning}>)
endforeach()
# GCC looks for memory to free each time it has grown by a third. Most files end before 600 MB, so that looking is wasted time.
add_compile_options(--param=ggc-min-heapsize=600000)
if(CCACHE)
  add_compile_options(-fpch-preprocess)
endif()
if(NIBBETS_SANITIZE)
  add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined)
  add_link_options(-fsanitize=address,undefined)
  # With the sanitizers, GCC 12 takes parts of <regex> and of empty optionals for uninitialised.
  add_compile_options(-Wno-maybe-uninitialized)
endif()

# To save disk space, debug information is compressed, and libraries only list their objects instead of copying them.
# Programs are loaded at a fixed address (-no-pie), so that they start sooner: the sanitizers add a million addresses that
# would have to be adjusted at each start.
add_compile_options(-gz)
add_link_options(-no-pie)
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcT <TARGET> <LINK_FLAGS> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qT <TARGET> <LINK_FLAGS> <OBJECTS>")
