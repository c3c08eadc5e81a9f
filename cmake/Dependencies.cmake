# The Debian packages that the engine uses. Only the engine's own source files may include their headers.
find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
find_package(nlohmann_json REQUIRED)
pkg_check_modules(LIBRARIES REQUIRED IMPORTED_TARGET
  sdl2 SDL2_image SDL2_ttf x11 glesv2 openal sndfile libcurl libzip openssl icu-uc icu-i18n bullet)
# These two packages bring neither a CMake nor a pkg-config file.
set(PLAIN_LIBRARIES box2d Recast Detour DetourTileCache)

function(link_engine_dependencies target)
  target_link_libraries(${target} PUBLIC Threads::Threads
    PRIVATE nlohmann_json::nlohmann_json PkgConfig::LIBRARIES ${PLAIN_LIBRARIES} ${CMAKE_DL_LIBS})
endfunction()
