/*
 * Passes an emotion, a point to look at and a walking speed on to the creature's controllers in
 * every frame. The controllers are found and initialised on creation; afterwards other code only
 * has to change the fields. Each part is optional, and a missing one is left out.
 */
#pragma once

#include "game/creatures/bodies/EmotionController.h"
#include "game/creatures/bodies/EyeController.h"
#include "game/creatures/bodies/WalkController.h"

namespace nibbets {

// Moves a creature outside the house, in a window or a small game, by three values that others set.
class NibbetAnimatorController : public Component {
 public:
  Ref<WalkController> walkController;
  Ref<EmotionController> emotionController;
  Ref<EyeController> eyeController;
  Ref<Transform> lookPosition;
  Emotion emotion = Emotion::Empty;
  float walkSpeed = 0;

  void onCreated() override {
    // A link that is already set wins; an empty one is looked up on this object.
    if (!walkController) walkController = object->get<WalkController>();
    if (!emotionController) emotionController = object->get<EmotionController>();
    if (!eyeController) eyeController = object->get<EyeController>();
    if (emotionController) emotionController->Init();
    if (walkController) walkController->Init();
  }
  void onFrame() override {
    if (emotionController) emotionController->UpdateEmotions(emotion);
    if (eyeController && lookPosition) eyeController->LookAt(lookPosition->position());
    // The wanted and the actual speed are the same here, so with thresholds of zero or more the
    // creature stands, walks or runs, but never brakes, turns round or dashes off.
    if (walkController) walkController->UpdateMovementAnimation(walkSpeed, walkSpeed);
  }
  static void describe(Type<NibbetAnimatorController>& type) {
    using N = NibbetAnimatorController;
    type.field("walkController", &N::walkController).field("emotionController", &N::emotionController).field("eyeController", &N::eyeController);
    type.field("lookPosition", &N::lookPosition).field("emotion", &N::emotion).field("walkSpeed", &N::walkSpeed);
  }
};

}  // namespace nibbets
