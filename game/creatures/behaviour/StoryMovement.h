#pragma once

#include "game/creatures/Adult.h"

namespace nibbets {

// A way that a story sends an adult: from where it stands to a thing, or to a place beside itself. It knows how far the
// adult has come.
class StoryMovement : public Component, public ITrackable {
 public:
  using Progress = std::function<void(float)>;
  Ref<Adult> animal;
  Ref<Transform> targetObject;  // none: from the adult itself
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
