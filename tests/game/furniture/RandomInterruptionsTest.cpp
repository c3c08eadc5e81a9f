#include "game/furniture/BubbleMachine.h"
#include "game/furniture/MassageChair.h"
#include "game/furniture/PiggyBank.h"
#include "game/furniture/WashingMachine.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// Creatures use all things of the house while a wild player picks them up, drops them anywhere and stories cut in.
// Whatever happens, every stay tells its end once, everybody can be picked up afterwards, and nothing is left behind.
class RandomInterruptionsTest : public FurnishedHouse {
 protected:
  RandomInterruptionsTest() {
    for (auto& item : findAll<SlotItem>()) things.push_back(item);
    all = uses();
    all.insert(all.end(), {of<NurseryBed>("nursery bed", true, &NurseryBed::ActivateInteraction), of<NurseryBed>("babies", false, &NurseryBed::ActivateInteraction),
                           of<Bed>("in bed", true, &Bed::ActivateSleep), of<Bed>("on the bed", false, &Bed::ActivateJump),
                           of<Armchair>("rocking", false, &Armchair::ActivateSwing), of<Stroller>("pushing", false, &Stroller::ActivateSwing),
                           of<BabyGym>("joining in", false, &BabyGym::ActivateAdultInteraction),
                           of<PiggyBank>("piggy bank", false, &PiggyBank::ActivateQPM), of<BubbleMachine>("bubble machine", false, &BubbleMachine::ActivateQPM),
                           of<WashingMachine>("washing machine", false, &WashingMachine::ActivateQPM), of<MassageChair>("massage chair", false, &MassageChair::ActivateChair),
                           of<MassageChair>("massage wheel", false, &MassageChair::ActivateQPM)});
  }

  void sendSomewhere(const Ref<GrownAnimal>& animal) {
    if (animal->interactingItem || animal->bodyState() == Body::Dragging || animal->bodyState() == Body::Falling) return;
    const bool isKid = static_cast<bool>(animal.as<Kid>());
    const auto& use = Random::choice(all);
    if (use.forKid != isKid) return;
    animal->GetInterrupted(true, {});  // whatever it has in mind itself
    animal->transform->setPosition(before(*thingFor(animal)));
    const int told = reports[animal].all();
    use.start(*this, animal);
    if (animal->interactingItem || reports[animal].all() > told) ++stays[animal];
    last[animal] = use.name;
  }

  // Kids stay out of kitchen and bathroom.
  Ref<SlotItem> thingFor(const Ref<GrownAnimal>& animal) {
    auto thing = Random::choice(things);
    while (!house().CheckHouseAreaAccessibility(animal, before(*thing))) thing = Random::choice(things);
    return thing;
  }

  void disturb(const Ref<GrownAnimal>& animal) {
    const bool isHeld = held.contains(animal);
    switch (Random::range(0, 7)) {
      case 0:
      case 1:
      case 2: return isHeld ? letGo(animal) : sendSomewhere(animal);
      case 3:
        if (isHeld) return letGo(animal);
        held.insert(animal);
        return animal->OnDragStart({});
      case 4:  // a finger that gives up at once
        if (isHeld) return;
        animal->OnDragStart({});
        return animal->OnDragCanceled({});
      case 5:
        if (!isHeld) animal->GetInterrupted(Random::range(0, 2) == 0, {});
        return;
      default:
        if (isHeld) return;
        animal->GetReadyForStoryTime({}, {});
        run(Random::range(0.0f, 0.5f));
        animal->EndStoryTime();
    }
  }

  // Over a thing, or over the floor.
  void letGo(const Ref<GrownAnimal>& animal) {
    held.erase(animal);
    const bool isOverThing = Random::range(0, 3) > 0;
    const auto place = isOverThing ? thingFor(animal)->transform->position() + glm::vec3(1, 1.5f, -0.5f) : glm::vec3(8, 3, 0);
    if (animal->bodyState() == Body::Dragging) animal->transform->setPosition(place);
    animal->SetNeedValue(ENERGY, Random::range(0, 100));
    animal->OnDragEnd({});
  }

  bool canBePickedUp(const Ref<GrownAnimal>& animal) {
    animal->OnDragStart({});
    const bool isHeldNow = runUntil([&] { return animal->bodyState() == Body::Dragging; }, 5);
    animal->OnDragCanceled({});
    return isHeldNow;
  }

  std::vector<Use> all;
  std::vector<Ref<SlotItem>> things;
  std::map<Ref<GrownAnimal>, int> stays;
  std::map<Ref<GrownAnimal>, std::string> last;
  std::set<Ref<GrownAnimal>> held;
};

TEST_F(RandomInterruptionsTest, LeaveNobodyStuck) {
  layBaby("rabbit");
  const int quiet = loopingSounds();
  const std::vector<Ref<GrownAnimal>> guests{kid("mouse", before(*bed)), kid("dog", before(*nursery)), adult("bear", before(*bed)), adult("owl", before(*nursery))};
  for (int seed = 1; seed <= 12; ++seed) {
    SCOPED_TRACE(testing::Message() << "seed " << seed);
    Random::seed(seed);
    for (int i = 0; i < 60; ++i) {
      disturb(Random::choice(guests));
      run(Random::range(0.0f, 0.8f));
    }
    for (auto& animal : guests) {
      SCOPED_TRACE(animal->object->name + ", " + last[animal]);
      if (held.contains(animal)) letGo(animal);
      EXPECT_TRUE(canBePickedUp(animal));
      EXPECT_EQ(reports[animal].all(), stays[animal]);
      stays[animal] = reports[animal].all();  // one fault is told once
    }
    run(3);
    EXPECT_EQ(loopingSounds(), quiet);
    for (auto& animal : guests) EXPECT_FALSE(isPartOfThing(*animal)) << animal->object->name;
  }
  for (auto& thing : things)
    for (auto& animal : guests) EXPECT_TRUE(animal->interactingItem != Ref<ItemBase>(thing)) << thing->object->name;
}
