#include "engine/navigation/NavMesh.h"
#include "game/creatures/Adult.h"
#include "game/creatures/behaviour/BehaviourSelector.h"
#include "game/house/HouseAreas.h"
#include "tests/game/creatures/CreatureHouse.h"
#include "tests/game/creatures/Seat.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// What a creature chooses to do by itself.
class BehaviourTest : public CreatureHouse {
 protected:
  BehaviourTest() : bear(adult("bear", {-3, 0, 0})) {
    for (auto& thing : findAll<ObjectOfInterest>(Inactive::Include)) thing->manualDisable = true;  // leaves only the things that the tests add
    bear->behaviourState = Behaviour::None;
  }
  void free(const Ref<Adult>& animal) { animal->behaviourState = Behaviour::AI; }
  Ref<AIAction> choice() { return BehaviourSelector::SelectNextAction(bear); }
  void feels(int energy, int hunger) {
    bear->SetNeedValue(ENERGY, energy);
    bear->SetNeedValue(HUNGER, hunger);
  }
  static void openKitchen(bool open) {
    for (auto& room : HouseAreas::Instance->rooms)
      if (room->GetRoomKey() == "Kitchen") room->isActive = open;
  }
  Ref<Adult> bear;
};

TEST_F(BehaviourTest, WalksToAThingUsesItAndFeelsBetter) {
  const auto seat = Seat::put({3, 0, 0}, 60);
  seat->use()->parameterChanges = {{FUN, 30}};
  seat->use()->pathingOffset = {0, 0, -1};
  free(bear);
  ASSERT_TRUE(runUntil([&] { return static_cast<bool>(seat->sitting); }, 20));
  EXPECT_NEAR(bear->transform->position().x, 3, 0.3f);
  EXPECT_NEAR(bear->transform->position().z, -1, 0.3f);
  EXPECT_FALSE(seat->intended);
  run(5);
  EXPECT_EQ(bear->animalAI->currentAction(), Ref<AIAction>(seat->use()));
  bear->SetNeedValue(FUN, 20);
  seat->Leave(true);
  EXPECT_EQ(bear->GetNeedValue(FUN), 50);
  EXPECT_FALSE(bear->animalAI->currentAction());
  EXPECT_FALSE(bear->interactingItem);
  run(2);
  EXPECT_FALSE(seat->intended);  // the bear does something else before it sits down again
}

TEST_F(BehaviourTest, TurnsBackWhenAnotherOneIsFaster) {
  const auto seat = Seat::put({4, 0, 0}, 60);
  free(bear);
  ASSERT_TRUE(runUntil([&] { return bear->bodyState() == Body::Moving; }, 2));
  EXPECT_EQ(seat->intended, Ref<GrownAnimal>(bear));
  seat->isOpen = false;
  run(0.1);
  EXPECT_FALSE(seat->intended);
  EXPECT_NE(bear->animalAI->currentAction(), Ref<AIAction>(seat->use()));
}

// A score is that of the thing, plus what the thing does for the creature, minus the way there. Up to 4 points are added by
// chance.
TEST_F(BehaviourTest, WantsWhatItNeedsAndWhatIsNear) {
  const auto seat = Seat::put(bear->transform->position() + glm::vec3(7.2f, 0, 0), 10);
  seat->use()->parameterChanges = {{ENERGY, 50}};
  feels(80, 50);
  EXPECT_EQ(seat->use()->CalculateUtility(bear), 10 + 20 - 8);
  feels(20, 50);
  EXPECT_EQ(seat->use()->CalculateUtility(bear), 10 + 50 - 8);
}

TEST_F(BehaviourTest, LeavesAloneWhatItHardlyWants) {
  const auto seat = Seat::put(bear->transform->position(), 10);
  for (int i = 0; i < 30; ++i) EXPECT_FALSE(choice());
  seat->use()->baseScore = 15;
  EXPECT_EQ(choice(), Ref<AIAction>(seat->use()));
  seat->use()->LockAction({});
  EXPECT_FALSE(choice());
  seat->use()->UnlockAction({});
  HouseAreas::Instance->activeAreaConfinerController->RebuildConfiner({{-20, -5, 0}, {-10, 5, 0}});
  EXPECT_FALSE(choice());  // outside of the area in which creatures may walk
}

TEST_F(BehaviourTest, LooksForWhatItLacksMost) {
  const auto place = bear->transform->position();
  const auto bed = Seat::put(place, 50), meal = Seat::put(place, 50), toy = Seat::put(place, 50);
  bed->use()->objectType = OOI_TYPE::SLEEP;
  meal->use()->objectType = OOI_TYPE::FOOD;
  const struct {
    int energy, hunger;
    bool kitchen;
    Ref<Seat> wanted;
  } cases[] = {{50, 50, true, toy}, {0, 50, true, bed}, {0, 0, true, meal}, {0, 0, false, bed}, {50, 0, true, meal}, {50, 0, false, toy}};
  for (auto& [energy, hunger, kitchen, wanted] : cases) {
    feels(energy, hunger);
    openKitchen(kitchen);
    EXPECT_EQ(choice(), Ref<AIAction>(wanted->use())) << energy << " " << hunger << " " << kitchen;
  }
}

// A story shows the room that it opens. Nobody can walk there before its end, so whoever chose a thing there would choose it again in
// each frame, and stand still.
TEST_F(BehaviourTest, LeavesAloneWhatStandsInAClosedRoom) {
  HouseAreas::Instance->activeAreaConfinerController->RebuildConfiner({{-30, -5, 0}, {10, 5, 0}});
  const auto seat = Seat::put({-15, 0, 0}, 90);
  openKitchen(false);
  EXPECT_FALSE(choice());
  openKitchen(true);
  EXPECT_EQ(choice(), Ref<AIAction>(seat->use()));
}

// Even in a house with few things, no creature stands tired beside a free bed for long.
TEST_F(BehaviourTest, WhoSeeksABedInVainTriesAgainAfterOneOtherThought) {
  const auto bed = Seat::put(bear->transform->position(), 50);
  bed->use()->objectType = OOI_TYPE::SLEEP;
  feels(0, 50);
  free(bear);
  const auto decides = [&] {
    bear->animalAI->DecideNewAction();
    return bear->animalAI->currentAction() == Ref<AIAction>(bed->use());
  };
  ASSERT_TRUE(decides());
  bear->GetInterrupted(true, {});
  bed->isOpen = false;
  EXPECT_FALSE(decides());
  bed->isOpen = true;
  bed->RemoveIntent(bear);
  EXPECT_FALSE(decides());  // the next choice excludes beds, and there is nothing else
  EXPECT_TRUE(decides());
}

TEST_F(BehaviourTest, AnEmptyHouseIsStrolledThrough) {
  free(bear);
  float least = 0, most = 0;
  int moments = 0, idling = 0;
  for (int i = 0; i < 240; ++i) {
    run(0.5);
    least = std::min(least, bear->transform->position().x);
    most = std::max(most, bear->transform->position().x);
    idling += bear->bodyState() == Body::Idle;
    ++moments;
    ASSERT_TRUE(NavMesh::sample(bear->transform->position(), 0.3f));
  }
  EXPECT_GT(most - least, 4);
  EXPECT_GT(idling, 10);
  EXPECT_LT(idling, moments - 10);
}

TEST_F(BehaviourTest, AWalkWithoutAWayIsToldAtOnce) {
  int refused = 0;
  const auto count = [&](bool success) { refused += !success; };
  bear->GrownAnimal::WalkTo({500, 0, 0}, count, true, true, -1);  // there is no floor
  EXPECT_EQ(refused, 1);
  EXPECT_EQ(bear->bodyState(), Body::None);
  EXPECT_NEAR(bear->transform->position().x, -3, 0.5f);
}

TEST_F(BehaviourTest, NobodyWalksBetweenAWalkAndARun) {
  auto& ai = *bear->animalAI;
  const std::pair<float, float> ordered[] = {{0.1f, 2.0f}, {0.5f, 3.0f}, {2.0f, 6.0f}};
  for (auto [order, speed] : ordered) {
    ai.ChangeMovementSpeed(order);
    EXPECT_FLOAT_EQ(ai.navigation_agent->speed, speed);
  }
  for (int i = 0; i < 200; ++i) {
    ai.ChangeMovementSpeed(-1);
    const float speed = ai.navigation_agent->speed;
    EXPECT_TRUE(speed >= 1.8f && speed <= 4 && !(speed > 3 && speed < 3.6f)) << speed;
  }
}

// A creature that is called to a story leaves what it is doing, and is free again when the story is over.
TEST_F(BehaviourTest, AStoryTakesItAwayFromWhateverItDoes) {
  const auto seat = Seat::put({3, 0, 0}, 60);
  free(bear);
  ASSERT_TRUE(runUntil([&] { return static_cast<bool>(seat->sitting); }, 20));
  int ready = 0;
  bear->GetReadyForStoryTime({}, [&] { ++ready; });
  EXPECT_EQ(ready, 1);
  EXPECT_FALSE(seat->sitting);
  EXPECT_EQ(bear->bodyState(), Body::None);
  run(5);
  EXPECT_EQ(bear->bodyState(), Body::None);
  bear->EndStoryTime();
  run(1);
  EXPECT_NE(bear->bodyState(), Body::None);
}
