#pragma once

#include "game/backbone/sounds/DestroySelf.h"

namespace nibbets {

// A puff of smoke at a creature's feet, for as long as it slides.
inline Ref<SceneObject> PuffSmoke(Ref<SceneObject> smokeTemplate, Transform* creature, float time) {
  if (!smokeTemplate) return {};
  const auto smoke = instantiate(smokeTemplate, Ref<Transform>(creature));
  auto end = smoke->get<DestroySelf>();
  if (!end) end = smoke->add<DestroySelf>();
  end->Init(time);
  return smoke;
}

}  // namespace nibbets
