#include "game/furniture/BubbleMachine.h"
#include "game/furniture/MassageChair.h"
#include "game/furniture/PiggyBank.h"
#include "game/furniture/WashingMachine.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/furniture/SlotHouse.h"

using namespace nibbets;

// Creatures sleep, bounce, watch and work while a wild player picks them up, drops them anywhere and stories cut in. Whatever
// happens, every stay tells its end once and everybody can be picked up afterwards.
class RandomInterruptionsTest : public SlotHouse {
 protected:
  RandomInterruptionsTest() {
    for (const Ref<SlotItem>& thing : {Ref<SlotItem>(piggy), Ref<SlotItem>(snail), Ref<SlotItem>(washing), Ref<SlotItem>(chair)}) thing->object->setActive(true);
  }

  void sendSomewhere(const Ref<GrownAnimal>& animal) {
    if (animal->interactingItem || animal->bodyState() == Body::Dragging || animal->bodyState() == Body::Falling) return;
    const bool isKid = static_cast<bool>(animal.as<Kid>());
    const int choice = Random::range(0, isKid ? 3 : 8);
    animal->GetInterrupted(true, {});  // whatever it has in mind itself
    const auto count = [&](auto thing, auto activate) {
      const int before = reports[animal].all();
      use(thing, activate, animal);
      if (animal->interactingItem || reports[animal].all() > before) ++stays[animal];
    };
    if (choice == 0) return count(nursery, &NurseryBed::ActivateInteraction);
    if (choice == 3) return count(piggy, &PiggyBank::ActivateQPM);
    if (choice == 4) return count(snail, &BubbleMachine::ActivateQPM);
    if (choice == 5) return count(washing, &WashingMachine::ActivateQPM);
    if (choice == 6) return count(chair, &MassageChair::ActivateChair);
    if (choice == 7) return count(chair, &MassageChair::ActivateQPM);
    choice == 1 && !isKid ? count(bed, &Bed::ActivateJump) : count(bed, &Bed::ActivateSleep);
  }

  void disturb(const Ref<GrownAnimal>& animal) {
    const bool isHeld = held.contains(animal);
    switch (Random::range(0, 6)) {
      case 0:
      case 1: return isHeld ? letGo(animal) : sendSomewhere(animal);
      case 2:
        if (isHeld) return letGo(animal);
        held.insert(animal);
        return animal->OnDragStart({});
      case 3:  // a finger that gives up at once
        if (isHeld) return;
        animal->OnDragStart({});
        return animal->OnDragCanceled({});
      case 4:
        if (!isHeld) animal->GetInterrupted(Random::range(0, 2) == 0, {});
        return;
      default:
        if (isHeld) return;
        animal->GetReadyForStoryTime({}, {});
        run(Random::range(0.0f, 0.5f));
        animal->EndStoryTime();
        StoryTimeManager::OnStoryTimeFinished("");
    }
  }

  // Over a thing, or over the floor.
  void letGo(const Ref<GrownAnimal>& animal) {
    held.erase(animal);
    const glm::vec3 places[] = {bed->transform->position() + glm::vec3(1, 1.5f, -0.5f), nursery->transform->position() + glm::vec3(2, 1.5f, -0.5f),
                                piggy->transform->position() + glm::vec3(0, 1, -0.3f), {8, 3, 0}};
    if (animal->bodyState() == Body::Dragging) animal->transform->setPosition(places[Random::range(0, 4)]);
    animal->SetNeedValue(ENERGY, Random::range(0, 100));
    animal->OnDragEnd({});
  }

  bool canBePickedUp(const Ref<GrownAnimal>& animal) {
    animal->OnDragStart({});
    const bool isHeldNow = runUntil([&] { return animal->bodyState() == Body::Dragging; }, 5);
    animal->OnDragCanceled({});
    return isHeldNow;
  }

  const Ref<PiggyBank> piggy = find<PiggyBank>(Inactive::Include);
  const Ref<BubbleMachine> snail = find<BubbleMachine>(Inactive::Include);
  const Ref<WashingMachine> washing = find<WashingMachine>(Inactive::Include);
  const Ref<MassageChair> chair = find<MassageChair>(Inactive::Include);
  std::map<Ref<GrownAnimal>, int> stays;
  std::set<Ref<GrownAnimal>> held;
};

TEST_F(RandomInterruptionsTest, LeaveNobodyStuck) {
  layBaby("rabbit");
  const std::vector<Ref<GrownAnimal>> all{kid("mouse", before(*bed)), kid("dog", before(*nursery)), adult("bear", before(*bed)), adult("owl", before(*nursery))};
  for (int seed = 1; seed <= 8; ++seed) {
    SCOPED_TRACE(testing::Message() << "seed " << seed);
    Random::seed(seed);
    for (int i = 0; i < 40; ++i) {
      disturb(all[static_cast<std::size_t>(Random::range(0, 4))]);
      run(Random::range(0.0f, 0.8f));
    }
    for (auto& animal : all) {
      SCOPED_TRACE(animal->object->name);
      if (held.contains(animal)) letGo(animal);
      EXPECT_TRUE(canBePickedUp(animal));
      EXPECT_EQ(reports[animal].all(), stays[animal]);
    }
    run(3);
  }
  for (auto* slot : {&bed->sleepSlots[0], &bed->sleepSlots[1]}) EXPECT_TRUE(!slot->activeAnimal || slot->activeAnimal->interactingItem == bed);
}
