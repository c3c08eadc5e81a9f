#pragma once

// For the drawing code's own source files only.
#include <GLES3/gl3.h>

#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// Pixels as the graphics card gets them: with colours multiplied by their opacity, so that edges blend without rims.
std::vector<Pixel> premultiplied(const std::vector<Pixel>& pixels);
std::vector<Pixel> notPremultiplied(std::vector<Pixel> pixels);

}  // namespace engine
