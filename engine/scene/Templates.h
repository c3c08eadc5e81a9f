#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace engine {

// Objects to make copies of, read from the files below content/templates when first asked for. Their fields can be read
// without making a copy, and no look-up in the scene finds them.
class Templates {
 public:
  static Ref<SceneObject> get(const std::string& name);  // none when there is no such file
  static Json json(const std::string& name);
  static void clear();
};

}  // namespace engine
