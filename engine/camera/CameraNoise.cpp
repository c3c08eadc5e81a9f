/*
 * Shakes the view with smoothed noise: hashed numbers at whole steps, blended in between. It
 * depends only on the time added up, so equal steps repeat the same shake.
 */
#include "engine/camera/CameraNoise.h"

#include <cmath>
#include <cstdint>

#include "engine/types/Type.h"

namespace engine {
namespace {

// A hash of `n` as a random-looking number from -1 to 1.
float scattered(std::uint32_t n) {
  n = (n ^ 61u) ^ (n >> 16);
  n *= 9u;
  n ^= n >> 4;
  n *= 0x27d4eb2du;
  n ^= n >> 15;
  return static_cast<float>(n) / static_cast<float>(UINT32_MAX) * 2 - 1;
}

float smoothNoise(float at, std::uint32_t row) {
  const float whole = std::floor(at), t = at - whole;
  const auto n = static_cast<std::uint32_t>(whole) + row;
  // The blend flattens out at whole steps, so the motion has no kinks there.
  return glm::mix(scattered(n), scattered(n + 1), t * t * (3 - 2 * t));
}

}  // namespace

void CameraNoise::describe(Type<CameraNoise>& type) { type.field("amplitude", &CameraNoise::amplitude).field("frequency", &CameraNoise::frequency); }

glm::vec2 CameraNoise::next(float seconds) {
  // Sets the rows for the two axes far apart, so that they do not move alike.
  constexpr std::uint32_t kFarAway = 1u << 20;
  changes_ += seconds * frequency;
  return amplitude * glm::vec2(smoothNoise(changes_, 0), smoothNoise(changes_, kFarAway));
}

}  // namespace engine
