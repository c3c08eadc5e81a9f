#pragma once

#include "engine/physics/Physics3D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/ISceneTouchController.h"

namespace nibbets {

// Moves a creature or a food that the player carries through the house. A finger that moves down over the floor pushes the
// thing along the floor, nearer to the viewer; any other movement lifts the thing.
class CarriedThing {
 public:
  static constexpr float kUnlimited = Physics3D::kUnlimited;
  enum class BelowFloor { Stays, Rises };  // what the thing does while the finger is below the house

  glm::vec3 touchOffset{0};     // from the finger to the thing, in pixels
  glm::vec3 screenSpacePos{0};  // the finger on the screen
  glm::vec3 lastTouchPos{0};    // the finger in the world
  glm::vec3 targetPos{0};
  float dragTargetZ = 0;
  bool lastDragWasHeight = false;  // the last movement lifted the thing instead of pushing it along the floor

  static glm::vec3 WorldPoint(glm::vec3 screenPoint);
  static float InReach(float depth);  // the nearest depth at which things can be carried

  void Begin(const Transform& thing, glm::vec3 touchPos, glm::vec3 offset);
  void ChooseTarget(const Transform& thing, glm::vec3 touchPos, TouchPhase phase, float reach, BelowFloor below);
  void SetDepth(float depth) { targetPos.z = dragTargetZ = depth; }

  // Makes the thing a child of the active camera, so that it moves along when the view scrolls.
  static void HangFromCamera(Transform& thing);
  void Approach(Transform& thing) const;
  // Keeps the thing, which covers `seen`, in the open part of the house and at least `wall` away from its left and right ends.
  static void StayInside(Transform& thing, const Bounds& seen, float wall);
  // The depth of the foremost thing on the layers `hiding` that covers the point, other than `thing`.
  static std::optional<float> DepthOver(glm::vec2 point, const Transform& thing, unsigned hiding);
  // The place from where the thing, which covers `seen`, can fall without lying hidden behind things on the layers `hiding`.
  static glm::vec3 InSight(const Transform& thing, const Bounds& seen, unsigned hiding);

 private:
  void Lift(const Transform& thing, glm::vec3 touchPos);
};

}  // namespace nibbets
