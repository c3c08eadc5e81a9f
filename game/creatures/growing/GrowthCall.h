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

  // Shows the bubble for a while and then calls back, so that the creature can call again. Callbacks of earlier calls are
  // dropped.
  void Call(Animal& animal, Animal::Callback onUnheard);
  // For a creature that must not call while a story plays: only calls back after a while, to try again.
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
