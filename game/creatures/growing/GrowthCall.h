#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/Animal.h"

namespace nibbets {

// How a creature that is ready to grow calls for the player, and what happens when the player answers with a tap.
class GrowthCall {
 public:
  EmoticonItem growUpEmoticon;
  Ref<SceneObject> growParticle;  // a template
  SoundItem GrowSound;

  // Shows the bubble for a while, then tells, so that the creature can call again. An earlier call never tells any more.
  void Call(Animal& animal, Animal::Callback onUnheard);
  // Says nothing now, since a story is told.
  void CallLater(Animal& animal, Animal::Callback call);
  void Answer(Animal& animal);

  static void describe(Type<GrowthCall>& type) {
    type.field("growUpEmoticon", &GrowthCall::growUpEmoticon).field("growParticle", &GrowthCall::growParticle);
    type.field("GrowSound", &GrowthCall::GrowSound);
  }

 private:
  Animal::Callback UnlessCalledAgain(Animal::Callback next);
  int calls = 0;
};

}  // namespace nibbets
