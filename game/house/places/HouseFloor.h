#pragma once

#include "engine/draw/Camera.h"
#include "engine/physics/Physics3D.h"
#include "framework/Prelude.h"
#include "game/backbone/GlobalConstants.h"

namespace nibbets {

// Calculates places on the floor of the house. The floor rises towards the back, so the depth of a place gives its height.
class HouseFloor {
 public:
  static constexpr float Y_POS_MULTIPLIER_VALUE = 0.36397022f;
  static constexpr float Z_POS_MULTIPLIER_VALUE = 2.7474775f;
  static constexpr float LIMIT_BOUNDS_FRONT_Z = -7.75f, LIMIT_BOUNDS_BACK_Z = 4.9f;  // for creatures
  static constexpr float LIMIT_DRAG_FRONT_Z = -7.75f, LIMIT_DRAG_BACK_Z = 0.95f;     // for carried things

  static float GetFloorYFromZStatic(float zPos) { return zPos * Y_POS_MULTIPLIER_VALUE; }
  static float GetFloorZFromYStatic(float yPos) { return glm::clamp(yPos, -2.8f, 2.1f) * Z_POS_MULTIPLIER_VALUE; }

  // The point of the floor that is seen at `viewportPos`, which runs from 0 to 1 across the picture.
  static glm::vec3 GetGroundPosInScreen(glm::vec2 viewportPos) {
    const auto start = Camera::main()->viewportToWorld({viewportPos, 0});
    const auto hit = Physics3D::ray(start, {0, 0, 1}, Physics3D::kUnlimited, 1u << GlobalConstants::Background);
    return hit ? glm::vec3(hit->point.x, GetFloorYFromZStatic(hit->point.z), hit->point.z) : glm::vec3(0);
  }

  // ---- Thrown things
  static glm::vec3 GetRandomPosFromPoint(glm::vec3 rewardPos) {
    const float x = rewardPos.x + Random::range(-5.0f, 5.0f);
    const float z = rewardPos.z + Random::range(-3.0f, 3.0f);
    return {x, GetFloorYFromZStatic(z) + 1, z};
  }
  // The velocity with which a thing flies from `start` to `target` in a high arc.
  static glm::vec3 CalculateVelocityTowardsPoint(glm::vec3 start, glm::vec3 target) {
    const float pull = glm::length(Physics3D::gravity()) + 0.5f;
    const float top = std::max(target.y + 0.8f, start.y) + 2;
    const float time = std::sqrt(2 * top / pull) + std::sqrt(2 * (top - (target.y - start.y)) / pull);
    const float reach = (1 + time * time / 4) / time;
    return {(target.x - start.x) * reach, std::sqrt(2 * pull * top), (target.z - start.z) * reach};
  }
};

}  // namespace nibbets
