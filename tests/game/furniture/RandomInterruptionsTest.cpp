#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// Creatures use all things of the house while a wild player picks them up and drops them anywhere, and stories interrupt them.
// Whatever happens, every stay reports its end once, all creatures can be picked up afterwards, and nothing is left behind.
class RandomInterruptionsTest : public FurnishedHouse {
 protected:
  RandomInterruptionsTest() {
    for (auto& item : findAll<SlotItem>()) things.push_back(item);
    for (auto& use : findAll<ObjectOfInterest>())
      if (use->interestObject.as<SlotItem>() && !use->interestObject->object->get<Bath>()) calls.push_back(use);
  }

  // Sends the creature to a random thing, if there is room.
  void sendSomewhere(const Ref<GrownAnimal>& animal) {
    if (animal->interactingItem || animal->bodyState() == Body::Dragging || animal->bodyState() == Body::Falling) return;
    const auto use = Random::choice(calls);
    const auto thing = use->interestObject;
    if (!isAllowed(animal, *use->interestObject->object) || !thing->CheckAvailability(animal, use->InteractionName(), false)) return;
    animal->GetInterrupted(true, {});  // ends what the creature has chosen to do by itself
    animal->transform->setPosition(before(*thing));
    animal->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual;
    const int told = reports[animal].all();
    use->action.invoke(animal, nibbets::Slot::Completed([this](Ref<GrownAnimal> who, bool success) {
                         reports[who].count(success);
                         who->animalAI->FinishActionSequence(success);
                       }));
    if (animal->interactingItem || reports[animal].all() > told) ++stays[animal];
    last[animal] = thing->object->name + ", " + use->InteractionName();
  }

  // Kids do not go to the kitchen and the bathroom by themselves. The house would let them in when the test sends them there.
  static bool isAllowed(const Ref<GrownAnimal>& animal, const SceneObject& thing) { return !animal.as<Kid>() || thing.transform->position().x > -12; }
  Ref<SlotItem> thingFor(const Ref<GrownAnimal>& animal) {
    auto thing = Random::choice(things);
    while (!isAllowed(animal, *thing->object)) thing = Random::choice(things);
    return thing;
  }

  void disturb(const Ref<GrownAnimal>& animal) {
    const bool isHeld = held.contains(animal);
    switch (Random::range(0, 7)) {
      case 0:
      case 1:
      case 2:
        if (isHeld) return letGo(animal);
        return sendSomewhere(animal);
      case 3:
        if (isHeld) return letGo(animal);
        held.insert(animal);
        return animal->OnDragStart({});
      case 4:  // a finger that lets go at once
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
        StoryTimeManager::OnStoryTimeFinished("");
    }
  }

  // Lets the creature go over a thing or over the floor.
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

  std::vector<Ref<ObjectOfInterest>> calls;
  std::vector<Ref<SlotItem>> things;
  std::map<Ref<GrownAnimal>, int> stays;
  std::map<Ref<GrownAnimal>, std::string> last;
  std::set<Ref<GrownAnimal>> held;
};

TEST_F(RandomInterruptionsTest, LeaveNobodyStuck) {
  layBaby("rabbit");
  const int quiet = loopingSounds();
  const std::vector<Ref<GrownAnimal>> guests{kid("mouse", before(*bed)), kid("dog", before(*nursery)), adult("bear", before(*bed)),
                                             adult("owl", before(*nursery))};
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
      EXPECT_TRUE(canBePickedUp(animal)) << "in state " << static_cast<int>(animal->bodyState()) << " at "
                                         << (animal->interactingItem ? animal->interactingItem->object->name : "nothing");
      EXPECT_EQ(reports[animal].all(), stays[animal]);
      stays[animal] = reports[animal].all();  // reports the same fault only once
    }
    run(3);
    EXPECT_EQ(loopingSounds(), quiet);
    for (auto& animal : guests) EXPECT_FALSE(isPartOfThing(*animal)) << animal->object->name;
  }
  for (auto& thing : things)
    for (auto& animal : guests) EXPECT_TRUE(animal->interactingItem != Ref<ItemBase>(thing)) << thing->object->name;
}
