#pragma once

#include "engine/physics/Physics3D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets {

// What hangs from the player's finger on its way through the house: a creature, or something to eat. A finger that moves
// down over the floor pushes it along there, nearer to the viewer; any other lifts it.
class CarriedThing {
 public:
  static constexpr float kUnlimited = Physics3D::kUnlimited;
  enum class BelowFloor { Stays, Rises };  // under a finger that is lower than all of the house

  glm::vec3 touchOffset{0};     // from the finger, in pixels
  glm::vec3 screenSpacePos{0};  // of the finger
  glm::vec3 lastTouchPos{0};    // the finger's place in the world
  glm::vec3 targetPos{0};
  float dragTargetZ = 0;
  bool lastDragWasHeight = false;  // lifted, not pushed along the floor

  static glm::vec3 WorldPoint(glm::vec3 screenPoint);
  static float InReach(float depth);

  void Begin(const Transform& thing, glm::vec3 touchPos, glm::vec3 offset);
  void ChooseTarget(const Transform& thing, glm::vec3 touchPos, TouchPhase phase, float reach, BelowFloor below);
  void SetDepth(float depth) { targetPos.z = dragTargetZ = depth; }

  // The view takes it along when it scrolls.
  static void HangFromCamera(Transform& thing);
  void Approach(Transform& thing) const;
  // Between walls that stand so far from the ends of the open house.
  static void StayInside(Transform& thing, const Bounds& seen, float wall);

 private:
  void Lift(const Transform& thing, glm::vec3 touchPos);
};

}  // namespace nibbets
