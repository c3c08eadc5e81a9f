#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// The shadow under a creature in the race. It fades away while the creature is in the air or in the water.
class Shadow : public Component {
 public:
  Ref<SceneObject> shadow;

  void ShowShadow(bool show);
  static void describe(Type<Shadow>& type) { type.field("shadow", &Shadow::shadow); }

 private:
  std::vector<Tween> fading;
};

}  // namespace nibbets::PetsRacing
