#pragma once

#include <string>

#include "engine/draw/Gl.h"
#include "engine/draw/Material.h"

namespace engine {

// The programs on the graphics card behind the shader names that materials use; content/README.md lists them.
class Shaders {
 public:
  // Makes the program of a material ready to draw with, or that of a plain picture.
  static void use(const Material* material, const glm::mat4& view, unsigned picture);
  static bool exists(const std::string& name);
};

}  // namespace engine
