#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// The shadow under a creature in the race, with all that lies there. It fades away while nothing is under its feet.
class Shadow : public Component {
 public:
  Ref<SceneObject> shadow;

  void ShowShadow(bool show);
  static void describe(Type<Shadow>& type) { type.field("shadow", &Shadow::shadow); }

 private:
  std::vector<Tween> fading;
};

}  // namespace nibbets::PetsRacing
