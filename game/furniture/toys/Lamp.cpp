/*
 * Switches the lamp, adding a random creature sound only after a poke, and sets the creature's
 * face.
 */
#include "game/furniture/toys/Lamp.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"

namespace nibbets {

void Lamp::ChangeLampState(bool playAnimalSound) {
  Switch();
  if (playAnimalSound) SoundManager::PlayRandom(Ref<Transform>(transform), animalSFXs);
}

// Loops until `Release` puts another face on the same track.
void Lamp::Greet(Animal& animal) { animal.PlayAnimation("emotions/facePositive02", true, TrackFace); }
void Lamp::Release(Animal& animal) { animal.PlayAnimation("emotions/faceEmpty01", true, TrackFace); }

}  // namespace nibbets
