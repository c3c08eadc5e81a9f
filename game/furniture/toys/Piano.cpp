/*
 * Seats a grown-up at the piano and plays a tune for a fixed time. A request goes through Receive
 * and Enter to Play, which starts the sound and the animation together. The timed callback and End
 * both stop the music, so an early end of the stay silences it too.
 */
#include "game/furniture/toys/Piano.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kPlay = "ActivatePiano";
constexpr int kPlaySeconds = 20;
constexpr float kQuiet = 0.25f;  // volume of the piano, which plays over the music of the house

}  // namespace

void Piano::onCreated() {
  PlayThing::onCreated();
  Offer(kPlay, slot);
}

void Piano::describe(Type<Piano>& type) {
  type.base<SlotItem>().field("slot", &Piano::slot).field("pianoSoundtrack", &Piano::pianoSoundtrack).method(kPlay, &Piano::ActivatePiano);
}

bool Piano::Suits(const Slot&, const Animal& animal, const std::string&) { return animal.IsAdult(); }
bool Piano::InvitesCarried() const { return HouseCreatures::Instance->isAdultBeingDragged; }

void Piano::ActivatePiano(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kPlay, false), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& seated) { Play(seated); }); });
}

void Piano::Play(const Stay& stay) {
  activeSoundtrack = SoundManager::Play(transform, &pianoSoundtrack);
  if (activeSoundtrack) activeSoundtrack->setVolume(kQuiet);
  // WhileOn ties the callback to the stay. It stops the tune before it lets the grown-up leave.
  stay.Animal().PlayAnimationFor("interactions/bodyRightPiano02", kPlaySeconds, TrackBody, stay.WhileOn([this, stay] {
    StopMusic();
    Leave(stay);
  }));
}

// Clearing the reference makes a second call harmless, whichever of the callback and End comes
// first.
void Piano::StopMusic() {
  if (activeSoundtrack) activeSoundtrack->Stop();
  activeSoundtrack = {};
}

void Piano::End(const Stay& stay, bool success) {
  StopMusic();
  PlayThing::End(stay, success);
}

}  // namespace nibbets
