#pragma once

#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creative/HatController.h"
#include "game/creatures/bodies/EyeController.h"

namespace nibbets::HatDecoration {

// Who came along and waits for the hat, with the head where the hat is being decorated: so it can be seen how it will sit.
// Its movements must keep the head still until then.
class Wearer : public Component {
 public:
  Ref<HatController> hat;
  Ref<EyeController> eyes;
  engine::AnimationReference joy;
  SoundItem joySound;

  void StandUnder(glm::vec3 hatPosition, glm::vec3 hatOffset);
  void LookAt(glm::vec3 worldPos) { eyes->LookAt(worldPos); }
  void LookAhead() { eyes->End(false, {}); }
  void Wear(std::shared_ptr<CraftedHat> crafted);

  void onStarted() override;
  static void describe(Type<Wearer>& type);
};

}  // namespace nibbets::HatDecoration
