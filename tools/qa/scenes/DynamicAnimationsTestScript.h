#pragma once

#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// Plays a list of movements in a loop, so that animators see how the movements follow each other.
class DynamicAnimationsTestScript : public BaseAnimationController {
 public:
  std::vector<WeightedAsset> animationRefs;
  bool play = true;

  void onStarted() override {
    Init();
    start(PlayAll());
  }
  static void describe(Type<DynamicAnimationsTestScript>& type) {
    type.field("animationRefs", &DynamicAnimationsTestScript::animationRefs).field("play", &DynamicAnimationsTestScript::play);
  }

 private:
  Routine PlayAll() {
    co_await seconds(0.5f);
    const auto skeleton = object->get<Skeletal>();
    for (std::size_t index = 0; play && skeleton && !animationRefs.empty(); index = (index + 1) % animationRefs.size())
      co_await PlayedOut(skeleton->state()->set(0, animationRefs[index].asset.animation, false));
  }
};

}  // namespace nibbets
