#include "game/furniture/machines/QPMMachine.h"

#include "game/backbone/TimerManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"

namespace nibbets {
namespace {
constexpr float kInFront = 1.5f;  // creatures get in and out this far in front of the machine

// Lengthens a round that is nearly over, so that it does not end while its runner still jumps back into the machine: the
// runner would then begin another round.
void AwaitRunner(const std::string& timerKey) {
  constexpr int kGetsIn = 5;
  const auto timer = TimerManager::Instance->GetTimer(timerKey);
  if (!timer || timer->GetTimeLeft() >= kGetsIn) return;
  timer->SetTargetTime(Time::unixSeconds() + kGetsIn);
  SaveTimer(*timer);
}

}  // namespace

void QPMMachine::describe(Type<QPMMachine>& type) {
  type.base<SlotItem>().field("_machineKey", &QPMMachine::_machineKey).field("QPMSlot", &QPMMachine::QPMSlot);
  type.field("givenCurrency", &QPMMachine::givenCurrency);
  type.method(kRun, &QPMMachine::ActivateQPM);
}

void QPMMachine::onCreated() {
  SlotItem::onCreated();
  Offer(kRun, QPMSlot);
  QPMManager::Instance->RegisterQPM(this);
}

void QPMMachine::onFrame() {
  MissRunner();
  SlotItem::onFrame();
}

// Stops the machine if its runner was destroyed, or now uses another thing, without a call of `End`.
void QPMMachine::MissRunner() {
  const auto runner = QPMSlot.activeAnimal;
  if (!runner.id() || (runner && runner->interactingItem == Ref<ItemBase>(this))) return;
  if (runner) QPMManager::Instance->ReleaseEntry(runner->animalKey);
  QPMSlot.activeAnimal = {};
  StopWork();
}

bool QPMMachine::Suits(const nibbets::Slot&, const Animal& animal, const std::string& target) {
  return target == kRun && machineActive && animal.IsAdult();
}

QPMMachine::Way QPMMachine::WayInto(const nibbets::Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.stepOut = kInFront;
  way.movesThing = false;
  way.landInSound = "N2-pet-land-on-floor";
  way.jumpOutSound = "N2-pet-jump-from floor";
  return way;
}

bool QPMMachine::InvitesCarried() const { return HouseCreatures::Instance->isAdultBeingDragged; }

void QPMMachine::ActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) {
  const bool isRemembered = Remembers(animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Dragging);
  const auto run = [this, isRemembered](const Stay& stay) {
    if (isRemembered) QPMManager::Instance->RecordEntry(this, &stay.Animal());
    InteractQPM(stay);
  };
  Receive(FirstPlace(animal, kRun, false), animal, std::move(onComplete), [this, run](const Stay& stay) { Enter(stay, run); });
}

std::shared_ptr<Timer> QPMMachine::ContinueTimer(int length) const {
  if (const auto timer = TimerManager::Instance->GetTimer(TimerKey())) {
    timer->StartTimer();
    if (!timer->IsDone()) return timer;
    Log::warning(type().name + " timer was already completed *bonk*");
  }
  bool wasCompleted;
  const auto timer = TimerManager::Instance->AddTimer(TimerKey(), std::chrono::seconds(length), TimerAddRule::OverrideTime, wasCompleted);
  timer->StartTimer();
  return timer;
}

void QPMMachine::SpawnReward(float xOffset) const {
  constexpr float kBefore = 3, kAbove = 2;
  const float x = transform->position().x, z = transform->position().z - kBefore;
  DropReward({x, HouseFloor::GetFloorYFromZStatic(z) + kAbove, z + Random::range(0.0f, 1.0f)}, xOffset);
}

void QPMMachine::DropReward(glm::vec3 from, float xOffset) const {
  const auto reward =
      HouseCollectables::Instance->SpawnCollectableReward(from, givenCurrency.name, 1, false, {xOffset - 1, 2, 1}, false, "", true, true);
  if (reward) reward->StartDropAnimation();
}

void QPMMachine::SetAnimalIntoMachine(const std::string& animalKey) {
  const auto living = HouseCreatures::Instance->GetAnimalObject(animalKey);
  const auto animal = living ? living->get<GrownAnimal>() : Ref<GrownAnimal>();
  const Ref<ItemBase> self(this);
  if (!animal || animal->interactingItem == self) return;
  animal->GetInterrupted(true, {});                               // the creature may be on its way to another thing, which has reserved a place
  animal->ChangeBodyState(GrownAnimal::ANIMAL_BODY_STATE::None);  // a creature that counts as idle would stay so after its round
  animal->transform->setPosition(Outside(WayInto(QPMSlot)));
  animal->animalAI->SetCurrentAction(object->get<ObjectOfInterest>());
  AwaitRunner(TimerKey());
  ActivateQPM(animal, [](Ref<GrownAnimal> runner, bool success) {
    Log::info("QPMM - finished " + runner->animalKey + " interaction after restoration");
    if (runner->behaviourState != GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual) runner->animalAI->SetCurrentAction({});
    runner->interactingItem = nullptr;
    runner->animalAI->FinishActionSequence(success);
  });
  // Another creature took the place before this one, which is now free to do something else.
  if (animal->interactingItem == self) return;
  animal->animalAI->SetCurrentAction({});
  QPMManager::Instance->ForgetEntry(animalKey);
}

}  // namespace nibbets
