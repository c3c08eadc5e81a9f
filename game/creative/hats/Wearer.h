#pragma once

#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creative/HatController.h"
#include "game/creatures/bodies/EyeController.h"

namespace nibbets::HatDecoration {

// The creature that came along and waits for the hat. Its head is where the hat is being decorated, so that the player sees how
// the hat will sit. Until the hat is done, its movements must keep the head still.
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
