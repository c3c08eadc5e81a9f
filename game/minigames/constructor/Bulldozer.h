#pragma once

#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::ConstructorMinigame {

// Drives across the site with everything that lies there before its blade. Half-way the screen is covered, and when it
// opens again the building can be begun anew.
class Bulldozer : public Component {
 public:
  static constexpr float kCoversAt = 0.4f;  // of its way

  glm::vec3 startPos{0}, endPos{0};
  float speed = 0.25f;      // of its way, a second
  float wheelSpeed = 1000;  // degrees in the time that the whole way takes
  std::vector<Ref<Transform>> wheels;
  Ref<Collider2D> rightWallCollider;  // open while it drives
  SoundItem driveBySFX;
  std::vector<SoundItem> animalShoutSFX;  // of whoever drives it

  void DriveBy();
  void Stop();
  bool IsDriving() const { return driving; }

  void onPhysicsStep() override;
  static void describe(Type<Bulldozer>& type);

 private:
  void OnTransitionOutDone();

  bool driving = false;
  bool triggeredSceneTransition = false;
};

}  // namespace nibbets::ConstructorMinigame
