/*
 * Gives kids a place to sleep and grown-ups a place to talk to the bear. `onCreated` offers the
 * two sets of places under their own names, and `Suits` sorts creatures between them by age. A kid
 * enters its place and sleeps there, while a grown-up takes turns in `Poke` until chance ends the
 * visit.
 */
#include "game/furniture/toys/BearToy.h"

#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kPoke = "ActivatePoke";

}  // namespace

void BearToy::onCreated() {
  PlayThing::onCreated();
  Offer(kSleep, sleepSlots);
  Offer(kPoke, pokeSlots);
}

void BearToy::describe(Type<BearToy>& type) {
  type.base<SlotItem>()
      .field("sleepSlots", &BearToy::sleepSlots)
      .field("pokeSlots", &BearToy::pokeSlots)
      .field("sleepMultiplier", &BearToy::sleepMultiplier);
  type.method(kSleep, &BearToy::ActivateSleep).method(kPoke, &BearToy::ActivatePoke);
}

// Grown-ups suit only poking and kids only the other use: a kid that asks to poke gives false ==
// true, so it is turned away.
bool BearToy::Suits(const Slot&, const Animal& animal, const std::string& target) { return animal.IsAdult() == (target == kPoke); }

// A kid that the player drops on the bear's belly sinks in slowly.
SlotItem::Way BearToy::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  // Only places tied to a bone get this drop speed; the others keep the usual one.
  if (!slot.bone.empty()) way.dropSpeed = 5;
  way.stepOut = 1;
  return way;
}

bool BearToy::InvitesCarried() const { return HouseCreatures::Instance->isKidBeingDragged; }

void BearToy::ActivateSleep(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kSleep, false), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { Sleep(there, sleepMultiplier); }); });
}

void BearToy::ActivatePoke(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kPoke, false), animal, std::move(onComplete), [this](const Stay& stay) { Poke(stay, 0); });
}

// The adult talks to the bear or pokes it. After each turn it is more likely to stop.
void BearToy::Poke(const Stay& stay, int turn) {
  struct Talk {
    const char *body, *face;
    bool loops;
  };
  static constexpr Talk kTalks[] = {{"idle/bodyLeftIdle01", "emotions/facePositiveTalk01", true},
                                    {"idle/bodyLeftIdle02", "emotions/facePositiveTalk02", true},
                                    {"idle/bodyLeftIdle03", "emotions/facePositiveTalk01", true},
                                    {"idle/bodyLeftIdle04", "emotions/facePositiveTalk02", true},
                                    {"interactions/bodyLeftPoke01", nullptr, false}};
  auto& adult = stay.Animal();
  // Turn 0 never ends the visit. After that the chance is 46 in 100 at turn 1, 56 at turn 2 and 96
  // at turn 6; at turn 7 the sum is 105, so the visit surely ends.
  if (turn > 0 && 10 * turn + 35 >= Random::range(0, 100)) {
    adult.PlayAnimation("emotions/faceEmpty01", false, TrackFace);
    return End(stay, true);
  }
  const auto& talk = Random::choice(kTalks);
  if (talk.face) adult.PlayAnimation(talk.face, false, TrackFace);
  // The callback of this animation starts the next turn, so no timer is needed.
  adult.PlayAnimation(talk.body, talk.loops, TrackBody, stay.WhileOn([this, stay, turn] { Poke(stay, turn + 1); }));
}

}  // namespace nibbets
