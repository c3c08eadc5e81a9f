#include <cstdio>
#include <set>
#include <tuple>

#include "engine/draw/Texture.h"
#include "engine/files/Files.h"

// check-picture FILE: fails when a picture is blank, that is, has hardly more than one colour.
int main(int count, char** arguments) {
  if (count != 2) {
    std::fprintf(stderr, "usage: check-picture FILE\n");
    return 2;
  }
  constexpr std::size_t fewestColours = 16;
  try {
    const auto picture = engine::Texture::fromPng(engine::Files::read(arguments[1]));
    std::set<std::tuple<int, int, int>> colours;
    if (picture)
      for (auto& pixel : picture->pixels()) colours.emplace(pixel.r, pixel.g, pixel.b);
    if (colours.size() >= fewestColours) return 0;
    std::fprintf(stderr, "%s is blank: it has %zu colours\n", arguments[1], colours.size());
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
  }
  return 1;
}
