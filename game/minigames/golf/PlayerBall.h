#pragma once

#include "engine/physics/Body2D.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets::Golf {

// The ball. Only gravity and the parts of the level move it; it makes a sound when it hits a wall hard enough.
class PlayerBall : public Component {
 public:
  std::vector<SoundItem> onBallHitGroundSound;
  Ref<Body2D> ballRigidBody;

  static float KineticEnergy(const Body2D& body) { return 0.5f * body.mass() * glm::dot(body.velocity, body.velocity); }

  void onContactEnter(const Contact& contact) override {
    constexpr float kSoftEnergy = 80, kSoftImpulse = 30;
    if (!contact.object || contact.object->tag != "GolfWall" || contact.points.empty()) return;
    if (KineticEnergy(*ballRigidBody) > kSoftEnergy && contact.points.front().impulse > kSoftImpulse)
      SoundManager::PlayRandom(transform->position(), onBallHitGroundSound);
  }
  static void describe(Type<PlayerBall>& type) {
    type.field("onBallHitGroundSound", &PlayerBall::onBallHitGroundSound).field("ballRigidBody", &PlayerBall::ballRigidBody);
  }
};

}  // namespace nibbets::Golf
