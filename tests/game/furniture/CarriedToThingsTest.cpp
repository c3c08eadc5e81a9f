/*
 * Lets creatures fall from the player's hand towards things of the house and checks where they end
 * up when the place is lost, merely reserved or free. lift() starts a drag and puts the creature
 * in the air, and letGo() hands it to one chosen use of a thing without a real finger. The first
 * test takes the place away during the flight, the second fills it with reservations beforehand,
 * and the third looks at the shadow of those that have arrived on the floor. Uses are switched
 * through manualDisable, which the tests set back to true after a drop.
 */
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// The player lets go of creatures at things of the house, while something else happens there.
class CarriedToThingsTest : public FurnishedHouse {
 protected:
  static void lift(const Ref<GrownAnimal>& animal, glm::vec3 place) {
    animal->OnDragStart({});
    ASSERT_EQ(animal->bodyState(), Body::Dragging);
    animal->transform->setPosition(place);
  }
  // Finds the use by its method name among the children of the thing and switches it on just for
  // the drop. The drag is ended by ForgetDrag and the AI state instead of OnDragEnd, so the caller
  // decides where the creature goes, however far away it hangs.
  static void letGo(const Ref<GrownAnimal>& animal, const Component& thing, const char* method) {
    const auto uses = thing.object->getAllInChildren<ObjectOfInterest>();
    const auto wanted = std::ranges::find_if(uses, [&](auto& use) { return use->InteractionName() == method; });
    ASSERT_NE(wanted, uses.end());
    (*wanted)->manualDisable = false;
    animal->ForgetDrag();
    animal->behaviourState = Behaviour::AI;
    ASSERT_TRUE(animal->DropOnto(*wanted));
    (*wanted)->manualDisable = true;
    ASSERT_EQ(animal->interactingItem.get(), &thing);
  }
  // The creature must come down within 3 seconds, less than 0.5 from x, and must be free for
  // something new: idle, without an item and interruptible.
  void expectOnFloor(const Ref<GrownAnimal>& animal, float x) {
    ASSERT_TRUE(runUntil([&] { return animal->bodyState() == Body::Idle; }, 3)) << static_cast<int>(animal->bodyState());
    EXPECT_FALSE(animal->interactingItem);
    EXPECT_NEAR(heightAboveFloor(animal), 0, 0.05f);
    EXPECT_NEAR(animal->transform->position().x, x, 0.5f);
    EXPECT_TRUE(animal->IsInterruptible(true));
  }
};

TEST_F(CarriedToThingsTest, WhoeverFliesWhereNobodyWaitsAnyMoreFalls) {
  const auto bear = adult("bear");
  const auto dog = kid("dog");
  // The start is 6 to the side and 5 up, so the creature is still on its way when the test changes
  // something at the thing.
  const auto above = [](const Component& thing) { return thing.transform->position() + glm::vec3(6, 5, -3); };

  const auto mat = find<BabyGym>();
  dog->transform->setPosition(before(*mat));
  use(mat, &BabyGym::ActivateKidInteraction, dog);
  ASSERT_TRUE(runUntil([&] { return mat->interactionZoneObstacle->isEnabled(); }, 5));
  lift(bear, above(*mat));
  letGo(bear, *mat, "ActivateAdultInteraction");
  // A creature that loses its place must land at the slot's own offset beside the thing, not
  // straight below the point where it was let go.
  const float beside = mat->transform->position().x + mat->adultSlots[0].positionOffset.x;
  dog->GetInterrupted(true, {});  // this ends the adult's stay, too
  EXPECT_FALSE(mat->adultSlots[0].activeAnimal);
  expectOnFloor(bear, beside);

  // Nobody walks to a place above which the player carries another creature.
  const auto board = find<Whiteboard>();
  auto& painter = board->drawingSlots[0];
  painter.doodles = {1};
  // The dog fills the spot from which the bear would draw, so the bear has to come down at
  // positionOffset instead.
  dog->transform->setPosition(board->transform->position() + painter.doodlingPositionOffset);
  dog->behaviourState = Behaviour::Manual;  // as in the player's hand
  lift(bear, above(*board));
  letGo(bear, *board, "ActivateDrawing");
  expectOnFloor(bear, board->transform->position().x + painter.positionOffset.x);

  const auto plant = find<NurseryPlant>();
  lift(bear, above(*plant));
  letGo(bear, *plant, "ActivateWatering");
  // The story gives the watering to the owl while the bear is still in the air on its way to the
  // same plant.
  use(plant, &NurseryPlant::StorytimeActivateWatering, adult("owl", before(*plant)));
  expectOnFloor(bear, plant->transform->position().x + plant->wateringSlots[0].positionOffset.x);
}

TEST_F(CarriedToThingsTest, APlaceThatIsOnlyReservedIsGivenToWhomeverThePlayerBrings) {
  struct Party {
    Ref<GrownAnimal> carried;
    std::vector<Ref<GrownAnimal>> onTheirWay;
  };
  // Adults and kids form separate parties, since a thing may admit only one of the two. Three
  // others come along to reserve the places before the carried one arrives.
  const std::vector<Party> parties{{adult("bear"), {adult("owl"), adult("cat"), adult("rabbit")}},
                                   {kid("dog"), {kid("mouse"), kid("hamster"), kid("parrot")}}};
  int things = 0;
  for (const auto& choice : findAll<ObjectOfInterest>()) {
    const auto thing = choice->interestObject.as<SlotItem>();
    if (!thing || !choice->canDropIn) continue;
    choice->manualDisable = false;
    for (auto& [carried, onTheirWay] : parties) {
      SCOPED_TRACE(thing->object->name + ", " + choice->InteractionName() + ", " + carried->animalKey);
      for (const auto need : {ENERGY, HUNGER}) carried->SetNeedValue(need, 50);
      // Whoever would not be let in even without reservations is skipped, so what follows tests
      // nothing but the reservations.
      if (!choice->CheckAvailability(carried, true)) continue;
      for (auto& other : onTheirWay) choice->DeclareIntent(other);
      // Three reservations must be enough to fill the thing. A thing with more places would fail
      // here and would need a larger party.
      EXPECT_FALSE(choice->CheckAvailability(carried, true));
      lift(carried, thing->transform->position() + glm::vec3(0, 3, -2));
      carried->ForgetDrag();
      carried->behaviourState = Behaviour::AI;
      EXPECT_TRUE(carried->GoesWhenDroppedOnto(*choice));
      carried->DropOnto(choice);
      EXPECT_EQ(carried->interactingItem, Ref<ItemBase>(thing));
      // The next round needs a free thing and an idle creature, so the stay is ended at once and
      // the reservations are withdrawn.
      carried->GetInterrupted(true, {});
      carried->ChangeBodyState(Body::None);
      for (auto& other : onTheirWay) thing->RemoveIntent(other);
      ++things;
    }
    choice->manualDisable = true;
  }
  // Counts pairs of a use and a party. Without this, the test would also pass if each of them had
  // been skipped above.
  EXPECT_GT(things, 15);
}

TEST_F(CarriedToThingsTest, WhoeverStandsOnTheFloorHasAShadow) {
  int standing = 0;
  for (auto& use : uses()) {
    SCOPED_TRACE(use.name);
    const Ref<GrownAnimal> animal = use.forKid ? Ref<GrownAnimal>(kid("dog")) : Ref<GrownAnimal>(adult("bear"));
    lift(animal, {10, 3, -4});
    use.start(*this, animal);
    ASSERT_TRUE(runUntil([&] { return animal->bodyState() != Body::Dragging; }, 5));
    run(0.5);
    // Creatures that have left again, or that sit or hang higher than 0.05, say nothing about a
    // shadow on the floor and are passed over.
    if (animal->interactingItem && heightAboveFloor(animal) < 0.05f) {
      EXPECT_TRUE(animal->spawnedShadow->isActiveItself());
      ++standing;
    }
    animal->GetInterrupted(true, {});
    destroy(Ref<SceneObject>(animal->object));
    run(0.1);
  }
  EXPECT_GE(standing, 3);
}
