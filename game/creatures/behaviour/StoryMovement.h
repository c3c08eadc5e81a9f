#pragma once

#include "game/creatures/Adult.h"

namespace nibbets {

// A movement on which a story sends an adult: to a thing, or to a place relative to where the adult stands. Tells how much of
// the way the adult has covered.
class StoryMovement : public Component, public ITrackable {
 public:
  using Progress = std::function<void(float)>;
  Ref<Adult> animal;
  Ref<Transform> targetObject;  // without one, `targetOffset` counts from where the adult stands
  glm::vec3 targetOffset{0};

  virtual void Begin(std::function<void()> onComplete, Progress onProgress) = 0;
  float GetProgress() override { return progress; }
  void onFrame() override;
  static void describe(Type<StoryMovement>& type);

 protected:
  glm::vec3 Target() const { return (targetObject ? targetObject->position() : startPos) + targetOffset; }
  glm::vec3 startPos{0};
  float progress = 1;
};

}  // namespace nibbets
