#pragma once

#include <string>

#include "engine/draw/DrawList.h"
#include "engine/draw/Gl.h"

namespace engine {

// The programs on the graphics card behind the shader names that materials use; content/README.md lists them.
class Shaders {
 public:
  // Makes the program of an item's material ready to draw with, or that of a plain picture. `isLarge`: no smaller
  // version of the picture is needed. `area` is the item's box in the world, for materials with `needsArea`.
  static void use(const DrawList::Item& item, const glm::mat4& view, bool isLarge, const Rect& area);
  // To call after the last drawing into a picture: samplers that stay bound would never be freed.
  static void release();
  static bool needsArea(const Material* material);
  // True when a solid picture that is drawn with this material hides everything behind it.
  static bool leavesSolid(const Material* material);
  // True for a wall, a floor or another surface with a pattern, unless the pattern is changing.
  static bool isSurfaceAtRest(const Material& material);
  static bool exists(const std::string& name);
};

}  // namespace engine
