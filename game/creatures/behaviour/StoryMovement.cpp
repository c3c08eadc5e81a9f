#include "game/creatures/behaviour/StoryMovement.h"

#include <algorithm>

namespace nibbets {

// `progress` is the share of the way that the adult has covered; differences in height do not count.
void StoryMovement::onFrame() {
  if (progress >= 1 || !animal) return;
  const auto flat = [](glm::vec3 way) { return glm::length(glm::vec2(way.x, way.z)); };
  const float whole = flat(Target() - startPos);
  progress = whole > 0 ? std::clamp(flat(animal->transform->position() - startPos) / whole, 0.0f, 1.0f) : 1;
}

void StoryMovement::describe(Type<StoryMovement>& type) {
  using S = StoryMovement;
  type.field("animal", &S::animal).field("targetObject", &S::targetObject).field("targetOffset", &S::targetOffset);
}

}  // namespace nibbets
