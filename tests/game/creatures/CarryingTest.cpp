/*
 * Lifts a bear, carries it and lets it go, and checks where it lands and what it does there. Some
 * tests move a real finger over the screen with `pickUp`, `move` and `letGo`, which share the
 * position in `finger`; others call the drag handlers directly when only the outcome of the drop
 * matters. A drop leads to a fall to the floor, into a thing below or through an open door, after
 * which the creature decides for itself again, unless a story has claimed it.
 */
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "engine/scene/Layers.h"
#include "game/creatures/Adult.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/creatures/CreatureHouse.h"
#include "tests/game/creatures/Seat.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// Creatures in the player's hand.
class CarryingTest : public CreatureHouse {
 protected:
  CarryingTest() : bear(adult("bear", {0, -1, -3})) {
    // Switches off the things of the house, hidden ones included, so that a dropped bear can only
    // choose what a test has put there.
    for (auto& thing : findAll<ObjectOfInterest>(Inactive::Include)) thing->manualDisable = true;
    run(0.1);
  }
  // The floor's height depends on the depth z, so it is computed from where the creature is now
  // instead of being a constant.
  static float floorUnder(const Ref<Adult>& animal) { return HouseFloor::GetFloorYFromZStatic(animal->transform->position().z); }
  glm::vec2 belly() { return Camera::main()->worldToScreen(bear->skeletonAnimation->bounds().center()); }
  void press(glm::vec2 point) {
    Input::fingerDown(1, point);
    frame();
  }
  // Spreads the way over frames of a sixtieth of a second, so distance and time together set the
  // finger's speed. A move of 0.2 seconds covers a twelfth of the way in each frame; the limit of
  // 1 keeps the last step from passing the target.
  void move(glm::vec2 to, double seconds) {
    const auto from = finger;
    for (double t = 0; t < seconds; t += 1.0 / 60) {
      finger = glm::mix(from, to, static_cast<float>(std::min(1.0, (t + 1.0 / 60) / seconds)));
      Input::fingerMove(1, finger);
      frame();
    }
  }
  void pickUp() {
    // `press` does not remember its point, so the position is stored first; `move` starts from it.
    // A drag begins only once the finger has moved.
    finger = belly();
    press(finger);
    move(finger + glm::vec2(0, 80), 0.2);
    ASSERT_EQ(bear->bodyState(), Body::Dragging);
  }
  void letGo() {
    Input::fingerUp(1, finger);
    frame();
  }
  bool landed() {
    // Dragging counts as not landed as well, so this may be called right after the release, before
    // the fall has begun.
    return runUntil([&] { return bear->bodyState() != Body::Falling && bear->bodyState() != Body::Dragging; }, 5);
  }
  // Picks the bear up, lets it go, and returns what it was given to do there.
  Ref<AIAction> drop() {
    // No finger and no frame is involved, so the bear drops from exactly where the test has placed
    // it.
    bear->OnDragStart({});
    bear->OnDragEnd({});
    return bear->animalAI->lastAction;
  }
  glm::vec2 finger{0};
  Ref<Adult> bear;
};

TEST_F(CarryingTest, HangsInTheHandAndFallsToTheFloor) {
  pickUp();
  EXPECT_EQ(bear->behaviourState, Behaviour::Manual);
  EXPECT_TRUE(house().isAdultBeingDragged);
  move(finger + glm::vec2(100, 60), 0.5);
  run(0.5);
  EXPECT_GT(bear->transform->position().y, floorUnder(bear) + 0.5f);
  EXPECT_LT(glm::distance(glm::vec2(belly()), finger), 130);
  letGo();
  ASSERT_EQ(bear->bodyState(), Body::Falling);
  ASSERT_TRUE(landed());
  EXPECT_EQ(bear->bodyState(), Body::Idle);
  EXPECT_EQ(bear->behaviourState, Behaviour::AI);
  EXPECT_NEAR(bear->transform->position().y, floorUnder(bear), 0.02f);
  EXPECT_FALSE(house().isAdultBeingDragged);
  EXPECT_TRUE(house().draggedAnimals.empty());
  EXPECT_TRUE(runUntil([&] { return bear->bodyState() == Body::Moving; }, 60));  // the bear walks about again
}

TEST_F(CarryingTest, StaysUpOnNothing) {
  const auto shelf = SceneObject::create("shelf");
  // The shelf lies at height 2 right below the bear at 3 and is far too wide to miss. Ending at
  // the floor's height means that the bear fell through it.
  shelf->transform->setPosition({0, 2, -3});
  shelf->add<BoxCollider3D>()->setSize({30, 0.5f, 20});
  bear->transform->setPosition({0, 3, -3});
  bear->OnDragStart({});
  bear->OnDragCanceled({});
  ASSERT_TRUE(landed());
  EXPECT_NEAR(bear->transform->position().y, floorUnder(bear), 0.02f);
}

TEST_F(CarryingTest, IsThrownAsFastAsTheFingerWas) {
  pickUp();
  move(finger + glm::vec2(0, 100), 0.4);
  // The throw comes from this last quick stretch of 200 pixels in 0.15 seconds, not from the
  // slower lift before it. However fast the finger is, the speed stays within 10.
  move(finger + glm::vec2(200, 0), 0.15);
  const float before = bear->transform->position().x;
  letGo();
  EXPECT_GT(bear->animalMotor->rb->velocity.x, 3);
  EXPECT_LE(bear->animalMotor->rb->velocity.x, 10);
  ASSERT_TRUE(landed());
  EXPECT_GT(bear->transform->position().x, before + 0.8f);
}

// At the edge of the picture the house scrolls on below the finger. That is no throw.
TEST_F(CarryingTest, FallsBelowTheFingerWhileTheHouseScrolls) {
  for (const char* room : {"LivingRoom", "LivingRoomPlay"}) HouseAreas::Instance->SetRoomActive(room);
  pickUp();
  move({1200, 400}, 0.3);
  const float view = Camera::main()->transform->position().x;
  // The finger rests while the view moves, and the bear moves along with it. Its speed through the
  // house must not be taken for a throw, so it has to land within 1 of where it was released.
  run(1);
  ASSERT_GT(Camera::main()->transform->position().x, view + 1);
  const float before = bear->transform->position().x;
  letGo();
  ASSERT_TRUE(landed());
  EXPECT_NEAR(bear->transform->position().x, before, 1);
}

TEST_F(CarryingTest, FallsBelowTheFingerWhileAnotherFingerScrollsTheHouse) {
  for (const char* room : {"LivingRoom", "LivingRoomPlay"}) HouseAreas::Instance->SetRoomActive(room);
  constexpr int kOther = 2;
  glm::vec2 other(1000, 250);
  const auto scroll = [&] {
    other.x -= 30;
    Input::fingerMove(kOther, other);
  };
  Input::fingerDown(kOther, other);  // first, so that the view has moved on already when the house hears that the bear is let go
  frame();
  pickUp();
  move({640, 450}, 0.3);
  const float view = Camera::main()->transform->position().x;
  for (int i = 0; i < 12; ++i) {
    scroll();
    frame();
  }
  ASSERT_GT(Camera::main()->transform->position().x, view + 1);
  const float before = bear->transform->position().x;
  // One more step of the scroll falls into the same frame as the release, so the view also moves
  // while the drop is being handled.
  scroll();
  letGo();
  ASSERT_TRUE(landed());
  EXPECT_NEAR(bear->transform->position().x, before, 1);
}

TEST_F(CarryingTest, StaysInsideTheHouse) {
  const auto area = HouseAreas::Instance->activeAreaConfinerController->Bounds();
  pickUp();
  move({3000, 500}, 0.5);
  // The finger is far beyond the right edge, so the house scrolls for as long as it can. Even then
  // the bear stays 2.2 inside the area's border.
  run(6);
  const auto place = bear->transform->position();
  EXPECT_LE(place.x, area.upper.x - 2.2f);
  letGo();
  ASSERT_TRUE(landed());
  EXPECT_NEAR(bear->transform->position().y, floorUnder(bear), 0.02f);
}

TEST_F(CarryingTest, GoesToWhatItWantsMostWhereItIsDropped) {
  const auto bed = Seat::put({0, 0, 2}, 20);
  // Four uses share one place. The locked one has the highest score, 90, but is disabled and must
  // be passed over. Sleep with 50 beats the jump with 20 only when the bear is tired enough: at an
  // energy of 91 it still jumps, at 90 it sleeps.
  const auto jump = bed->use(), sleep = bed->offer(50, OOI_TYPE::SLEEP), locked = bed->offer(90);
  bed->object->get<BoxCollider2D>()->setSize({20, 20});
  locked->manualDisable = true;
  bed->offer(20);  // offers no more than the first use, so the first one stays the best
  const auto drop = [&] {
    bear->OnDragStart({});
    bear->OnDragEnd({});
    const auto chosen = bear->animalAI->lastAction;
    EXPECT_TRUE(bed->sitting);
    // Frees the place again; otherwise the second drop would find it taken.
    bed->Leave(true);
    return chosen;
  };
  bear->SetNeedValue(ENERGY, 91);
  EXPECT_EQ(drop(), Ref<AIAction>(jump));
  bear->SetNeedValue(ENERGY, 90);
  EXPECT_EQ(drop(), Ref<AIAction>(sleep));
}

// A creature gets into the thing below it, however near to the camera it was carried, and whatever hangs on the wall behind.
TEST_F(CarryingTest, GetsIntoWhatItIsLetGoAbove) {
  const auto bed = Seat::put({6, 0, 2}, 20);
  const auto picture = Seat::put({6, 4, 19}, 90);
  // By score alone the picture would win with 90 against 20, so this flag has to keep the bear out
  // of it.
  picture->use()->canDropIn = false;
  picture->object->get<BoxCollider2D>()->setSize({6, 6});
  bear->transform->setPosition({6, 4, -7});
  EXPECT_EQ(drop(), Ref<AIAction>(bed->use()));
  bed->Leave(true);
  // A creature whose place on the floor lies behind the thing is not above it.
  bed->transform->setPosition({6, -3, -7});
  bear->transform->setPosition({6, 0, 0});
  drop();
  EXPECT_FALSE(bed->sitting);
}

TEST_F(CarryingTest, ADropThatComesTooLateSetsItFree) {
  bear->OnDragStart({});
  bear->ChangeBodyState(Body::Idle);  // another part of the game has taken the bear over
  // The late end of the drag must not start a fall. It only gives the bear back its own will and
  // leaves the body state as the other part has set it.
  bear->OnDragEnd({});
  EXPECT_EQ(bear->behaviourState, Behaviour::AI);
  EXPECT_EQ(bear->bodyState(), Body::Idle);
}

TEST_F(CarryingTest, OnlyAnOpenDoorTakesItAlong) {
  // A scene with nothing but a camera is enough for the journey through the door to have somewhere
  // to arrive.
  Content::put("scenes/JumperV3.json",
               R"({"objects": [{"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]}]})");
  const auto door = SceneObject::create("door");
  door->layer = Layers::number("BackgroundRaycastable");
  door->transform->setPosition({0, 0, 5});
  door->add<BoxCollider3D>()->setSize({4, 8, 0.5f});
  const auto game = door->add<DoorLoadMinigame>();
  game->minigame = Minigame::Jumper;
  bear->OnDragStart({});
  bear->OnDragEnd({});
  EXPECT_EQ(bear->bodyState(), Body::Falling);
  EXPECT_TRUE(MinigameManager::Instance->GetTravellingNibbets().empty());
  ASSERT_TRUE(landed());
  // The same drop is repeated with the door unlocked. The bear is listed as a traveller at once,
  // while the scene changes some time later.
  game->minigameUnlocked = true;
  bear->OnDragStart({});
  bear->OnDragEnd({});
  EXPECT_EQ(MinigameManager::Instance->GetTravellingNibbets(), std::vector<std::string>{"bear"});
  EXPECT_TRUE(runUntil([] { return Scenes::active() == "JumperV3"; }, 5));
}

// A story calls the bear while the player holds it, or while it flies into a place.
TEST_F(CarryingTest, AStoryTakesItOutOfTheHand) {
  for (const bool flies : {false, true}) {
    int ready = 0, arrived = 0, missed = 0;
    bear->OnDragStart({});
    if (flies)
      bear->DropInto(
          {5, 3, 0},
          [&](bool success) {
            arrived += success;
            missed += !success;
          },
          50);
    bear->GetReadyForStoryTime({}, [&] { ++ready; });
    EXPECT_EQ(ready, 1);
    // The flight's callback must report failure exactly once, so `missed` is 1 in the second pass
    // and 0 in the first, where nothing was flying.
    EXPECT_EQ(missed, flies);
    bear->OnDragEnd({});  // the finger still reports its end
    EXPECT_EQ(bear->behaviourState, Behaviour::Manual);
    run(1);
    EXPECT_EQ(bear->bodyState(), Body::None);
    EXPECT_EQ(arrived, 0);
    EXPECT_TRUE(house().draggedAnimals.empty());
    // Ending the story puts the bear on the floor at once, without a fall, so the next pass starts
    // from there.
    bear->EndStoryTime();
    EXPECT_NEAR(bear->transform->position().y, floorUnder(bear), 0.02f);
  }
}

// A request to stop that is not urgent is answered when the creature has landed.
TEST_F(CarryingTest, WhoeverWaitsForItIsToldOnceItHasLanded) {
  int told = 0;
  bear->OnDragStart({});
  run(0.2);
  bear->GetInterrupted(false, [&] { ++told; });
  run(0.2);
  // The bear still hangs in the hand, so the request stays open. It is answered once, after the
  // landing, and the bear is then free to walk again.
  EXPECT_EQ(told, 0);
  bear->OnDragEnd({});
  run(2);
  EXPECT_EQ(told, 1);
  EXPECT_TRUE(runUntil([&] { return bear->bodyState() == Body::Moving; }, 60));
}
