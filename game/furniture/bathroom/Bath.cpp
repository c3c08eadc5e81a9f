/*
 * Runs a bath as a small state machine. A creature dropped in passes through `DropIn` and `Soak`;
 * then `WaitInTheBath` works out each frame what the player is doing, adapts movement, sound and
 * foam, and calls `Leave` after enough idle time. Leaving tidies up, jumps out, shakes if foam is
 * left and ends the stay. `state` steers this, and `INACTIVE` stops both the waiting and the chain
 * of movements. The shower keeps its own timer in `onFrame`, apart from the stay.
 */
#include "game/furniture/bathroom/Bath.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/bathroom/BathSponge.h"
#include "game/furniture/bathroom/BathroomDuck.h"

namespace nibbets {
namespace {

constexpr const char* kBathe = "ActivateBath";
constexpr const char* kNoFace = "emotions/faceEmpty01";
using Names = std::vector<std::string>;

// The movements of the creature's body and of its face, one of each to be chosen at random.
std::pair<Names, Names> MovementsFor(Bath::BathState state) {
  switch (state) {
    // Leads to empty lists, at which `Move` stops.
    case Bath::BathState::INACTIVE: break;
    case Bath::BathState::IDLE:
    case Bath::BathState::SPONGE_NOTHING:
      return {{"idle/bodyFrontIdle01", "idle/bodyFrontIdle02"}, {"emotions/facePositive01", "emotions/facePositive02"}};
    case Bath::BathState::SPONGE_ANIMAL:
      return {{"idle/bodyRightIdle01", "idle/bodyRightIdle02"},
              {"emotions/facePositive01", "emotions/facePositive02", "emotions/facePositive03", "emotions/faceSing01"}};
    case Bath::BathState::SHOWER_ONLY: return {{"idle/bodyRightIdle05"}, {"emotions/facePositive03"}};
  }
  return {};
}

void Silence(Ref<SoundObject>& sound) {
  if (sound) sound->Stop();
  // Forgetting the sound lets `Change` and `TidyUp` call this again without effect.
  sound = nullptr;
}

}  // namespace

void Bath::describe(Type<Bath>& type) {
  type.base<SoloItem>().base<Tappable>().field("bathSlot", &Bath::bathSlot).field("sponge", &Bath::sponge).field("duck", &Bath::duck);
  type.field("foamAnimationRef", &Bath::foamAnimationRef).field("spongeInteractionCollider", &Bath::spongeInteractionCollider);
  type.field("particleSystem", &Bath::particleSystem).field("foamingSpeedIn", &Bath::foamingSpeedIn).field("foamingSpeedOut", &Bath::foamingSpeedOut);
  type.field("showerSFX", &Bath::showerSFX).field("spongeSFX", &Bath::spongeSFX).method(kBathe, &Bath::ActivateBath);
}

void Bath::onCreated() {
  SoloItem::onCreated();
  Offer(kBathe, bathSlot);
  if (sponge) sponge->SetBathReference(this);
  if (duck) duck->SetBathReference(this);
}

void Bath::onFrame() {
  SoloItem::onFrame();
  if (!showerActive) return;
  showerTimer -= Time::delta();
  if (showerTimer >= 0) return;
  showerActive = false;
  if (particleSystem) particleSystem->stop();
  Silence(showerSO);
}

// ---- A bath

void Bath::ActivateBath(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  // `checkIntent` is false, so a reservation by another creature does not keep this one out.
  Receive(FirstPlace(animal, kBathe, false), animal, std::move(onComplete), [this](const Stay& stay) {
    if (stay.Place().dropIn && stay.IsCarried()) return DropIn(stay, [this](const Stay& inside) { Soak(inside); });
    Log::error("Bath - non drop-in interaction not defined/implemented");
    End(stay, false);
  });
}

SlotItem::Way Bath::WayInto(const Slot& slot) const {
  auto way = SoloItem::WayInto(slot);
  way.stepOut = 2;
  return way;
}

void Bath::Soak(const Stay& stay) {
  if (sponge) sponge->Enable(true);
  auto& animal = stay.Grown();
  animal.ActivateFoamSkin();
  if (foamAnimationRef.skeleton) animal.foamController->SetFoamAnimation(foamAnimationRef.skeleton->animation(foamAnimationRef.animation));
  // Must be set before `Move`, which chooses by state. A shower that is already running counts
  // from the start.
  state = showerActive ? BathState::SHOWER_ONLY : BathState::IDLE;
  Move(stay);
  start(WaitInTheBath(stay));
}

// The creature leaves when the player has used neither sponge nor shower for `BATH_WAIT_TIME`.
Routine Bath::WaitInTheBath(Stay stay) {
  // Any use refills the wait. After a single tap with the sponge untouched, the shower runs for 4
  // seconds and the idle time for 5 more, so the creature leaves about 9 seconds after the tap.
  for (float remaining = BATH_WAIT_TIME; remaining > 0; co_await nextFrame()) {
    // `TidyUp` sets `INACTIVE` while the stay still goes on. Without this check `Change` would set
    // an active state again during the jump out.
    if (stay.IsOver() || state == BathState::INACTIVE) co_return;  // the creature has been called away
    Change(stay, Activity());
    Lather(stay.Grown());
    remaining = state == BathState::IDLE ? remaining - Time::delta() : BATH_WAIT_TIME;
  }
  if (!stay.IsOver()) Leave(stay);
}

Bath::BathState Bath::Activity() const {
  // A held sponge takes precedence over the shower, so no foam is washed off while the player
  // holds it.
  if (!spongePickedUp) return showerActive ? BathState::SHOWER_ONLY : BathState::IDLE;
  // Even a sponge that cannot rub keeps the creature in the bath, since only `IDLE` uses up the
  // waiting time.
  if (!sponge || !spongeInteractionCollider) return BathState::SPONGE_NOTHING;
  const auto area = spongeInteractionCollider->bounds();
  const auto place = sponge->transform->position();
  const bool rubs = area.lower.x < place.x && place.x < area.upper.x && area.lower.y < place.y && place.y < area.upper.y;
  return rubs ? BathState::SPONGE_ANIMAL : BathState::SPONGE_NOTHING;
}

// Sponge and shower change the creature's movement at once; when they stop, the present movement first plays to its end.
void Bath::Change(const Stay& stay, BathState next) {
  // Called each frame; without this the looping sound and the movement would start anew every
  // time.
  if (next == state) return;
  state = next;
  if (state == BathState::SPONGE_ANIMAL)
    spongeSO = SoundManager::Play(Ref<Transform>(transform), &spongeSFX, true);
  else
    Silence(spongeSO);
  if (state == BathState::SPONGE_ANIMAL || state == BathState::SHOWER_ONLY) Move(stay);
}

void Bath::Lather(GrownAnimal& animal) const {
  // With the default speeds, 2 seconds of rubbing add 1.4 to the foam time and 2 seconds of shower
  // take off 1.2.
  if (state == BathState::SPONGE_ANIMAL) animal.foamController->AddFoamTime(foamingSpeedIn * Time::delta());
  if (state == BathState::SHOWER_ONLY) animal.foamController->AddFoamTime(-foamingSpeedOut * Time::delta());
}

void Bath::Move(const Stay& stay) {
  const auto [bodies, faces] = MovementsFor(state);
  if (bodies.empty()) return;
  // The body movement is not looped: its end calls `Move` again, which chooses by the state of
  // that moment. `WhileOn` breaks this chain once the stay is over.
  stay.Animal().PlayAnimation(Random::choice(bodies), false, TrackBody, stay.WhileOn([this, stay] { Move(stay); }));
  stay.Animal().PlayAnimation(Random::choice(faces), true, TrackFace);
}

// ---- Leaving the bath

void Bath::TidyUp(const Stay& stay) {
  state = BathState::INACTIVE;
  Silence(spongeSO);
  if (sponge) sponge->Enable(false);
  stay.Animal().PlayAnimation(kNoFace, false, TrackFace);
}

void Bath::Leave(const Stay& stay) {
  TidyUp(stay);
  JumpOut(stay, [this, stay](bool success) {
    // Only a completed jump is followed by shaking. Without it the stay still ends as a success,
    // because the bath itself is done.
    if (success && stay.Grown().foamController->GetFoamTime() > 0)
      start(Shake(stay));
    else
      End(stay, true);
  });
}

Routine Bath::Shake(Stay stay) {
  constexpr float kLongest = 3;  // seconds
  stay.Animal().PlayAnimation("reactions/bodyFrontWin05", true, TrackBody);
  stay.Animal().PlayAnimation(kNoFace, true, TrackFace);
  // Lasts 3 seconds however much foam there is; at the default speed that takes 1.8 off the foam
  // time.
  for (float time = 0; time < kLongest; time += Time::delta()) {
    stay.Grown().foamController->AddFoamTime(-foamingSpeedOut * Time::delta());
    co_await nextFrame();
    if (stay.IsOver()) co_return;
  }
  End(stay, true);
}

void Bath::End(const Stay& stay, bool success) {
  // Must come before `TidyUp`, which needs the creature: after the stay the place may be empty or
  // hold another one.
  if (stay.IsOver()) return;
  TidyUp(stay);
  SoloItem::End(stay, success);
}

// ---- The shower

void Bath::OnTap() {
  showerTimer = SHOWER_TIME;
  // A tap while the shower runs only sets the timer back to 4 seconds. Starting the sound again
  // would overwrite `showerSO`, and the earlier loop could no longer be stopped through it.
  if (std::exchange(showerActive, true)) return;
  if (particleSystem) particleSystem->play();
  showerSO = SoundManager::Play(Ref<Transform>(transform), &showerSFX, true);
}

}  // namespace nibbets
