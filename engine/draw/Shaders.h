#pragma once

#include <string>

#include "engine/draw/DrawList.h"
#include "engine/draw/Gl.h"

namespace engine {

// The programs on the graphics card behind the shader names that materials use; content/README.md lists them.
class Shaders {
 public:
  // Makes the program of an item's material ready to draw with, or that of a plain picture. `isLarge`: no smaller version
  // of the picture is needed. `area` is the thing's box in the world, for those that need it: they cannot be drawn together
  // with others.
  static void use(const DrawList::Item& item, const glm::mat4& view, bool isLarge, const Rect& area);
  // After the last drawing of a picture: what still held on to a way of repeating would never be freed.
  static void release();
  static bool needsArea(const Material* material);
  // Nothing shines through a picture without gaps, drawn with this material.
  static bool leavesSolid(const Material* material);
  // A wall, a floor or another surface with a pattern, which is not just changing.
  static bool isSurfaceAtRest(const Material& material);
  static bool exists(const std::string& name);
};

}  // namespace engine
