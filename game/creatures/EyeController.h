#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Lets a creature look at something.
class EyeController : public Component {
 public:
  std::optional<glm::vec3> lookedAt;  // none: the eyes move as its animations say

  void LookAt(glm::vec3 worldPos) { lookedAt = worldPos; }
  void End(bool, std::function<void()> callback) {
    lookedAt.reset();
    if (callback) callback();
  }
};

}  // namespace nibbets
