#pragma once

#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::ConstructorMinigame {

// Drives across the site and pushes all blocks away. On its way the screen is covered, and the level begins anew behind the
// cover.
class Bulldozer : public Component {
 public:
  static constexpr float kCoversAt = 0.4f;  // part of the way after which the screen is covered

  glm::vec3 startPos{0}, endPos{0};
  float speed = 0.25f;      // part of the way that it drives in a second
  float wheelSpeed = 1000;  // degrees that the wheels turn over the whole way
  std::vector<Ref<Transform>> wheels;
  Ref<Collider2D> rightWallCollider;  // disabled during the drive, so that blocks can be pushed off the screen
  SoundItem driveBySFX;
  std::vector<SoundItem> animalShoutSFX;  // shouts of the driver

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
