/*
 * Tests the fridge as a store of food and as a machine that an adult drives by running in it.
 * visit() writes the saved shelves between two scenes and enters the house, and seen() and
 * stored() read what then stands there. A runner adds one food about every 13 seconds until all
 * six places are full, also while the game is closed or a story has borrowed it. The other tests
 * take food out by finger and check that each piece is in one place only, even when touches stop,
 * the scene changes or the game is killed.
 */
#include "game/backbone/TimerManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/furniture/food/FoodItemSlot.h"
#include "game/furniture/food/Fridge.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/things/FoodItemManagerData.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/creatures/CreatureHouse.h"
#include "tests/game/furniture/MilkHand.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

namespace {

// Looks the fridge up at each call. visit() changes the scene, and a reference that was kept would
// point into the house that was left.
Fridge& fridge() { return *find<Fridge>(); }

// Saves that the fridge has come out of its box, with this food on its shelves.
void unpack(const std::string& shelves) {
  SavedData::SetString("kitchen_fridge_unlocked", "1");
  // An empty text leaves the saved shelves as they are. That is why visit("") comes back to what
  // the game itself saved last.
  if (!shelves.empty()) SavedData::SetString(Fridge::KEY_SAVEDATA, shelves);
}
void openKitchen() {
  HouseAreas::Instance->EnableRoom("Kitchen");
  HouseAreas::Instance->SetRoomActive("Kitchen");
}
// onShelf() turns places into pixels with the current camera, so this has to come first when a
// finger is to reach the shelves.
void lookAtFridge() { CameraController::Instance->GetActiveCam()->transform->setPosition({fridge().transform->position().x, 1.4f, -10}); }

// Writes two letters for each food and a dash for each empty place: an apple alone in the first of
// six places gives "Ap-----". Carrot and Cake both read "Ca". On the way it checks that a place
// has a picture exactly when it has food.
std::string seen() {
  std::string text;
  for (auto& place : fridge().foodItemSlots) {
    EXPECT_EQ(place->spawnedItem, static_cast<bool>(place->spriteRenderer->sprite));
    text += place->spawnedItem ? place->foodKey.substr(0, 2) : "-";
  }
  return text;
}
int stored() { return static_cast<int>(std::ranges::count(fridge().foodItemSlots, true, &FoodItemSlot::spawnedItem)); }
glm::vec2 onShelf(std::size_t place) { return Camera::main()->worldToScreen(fridge().foodItemSlots[place]->transform->toWorld({0, 0.3f, 0})); }

}  // namespace

class FridgeTest : public WithMilkHand<CreatureHouse> {
 protected:
  // Enters the house with this food in the fridge, and opens the kitchen.
  void visit(const std::string& shelves) {
    // The save is changed while the start scene is open, so that the fridge finds it when the
    // house loads and the old house cannot write over it.
    changeTo("_StartScene");
    unpack(shelves);
    changeTo("House");
    openKitchen();
    lookAtFridge();
    run(0.5);
    // only the fridge attracts creatures
    for (auto& other : findAll<ObjectOfInterest>(Inactive::Include)) other->manualDisable = other->object != fridge().object;
  }
  // Fills the shelves with so many apples and nothing else.
  static void stock(int apples) {
    const auto apple = FoodItemManager::Instance->data->GetValue("Apple").sprite;
    for (auto& place : fridge().foodItemSlots) {
      // The number is lowered at each place and may go below zero: stock(2) fills the first two
      // places and empties all the others.
      place->spawnedItem = apples-- > 0;
      place->ChangeSprite(place->spawnedItem ? apple : nullptr);
    }
    fridge().UpdateSaveData();
  }
  void tapDoor() { hand.tap(*findObject("Fridge/Door")); }
  void openDoor() {
    tapDoor();
    run(0.6);
    ASSERT_TRUE(fridge().doorOpen);
  }
  static glm::vec3 before(float x) {
    // The height of the fridge is subtracted because it was already added with the position, so
    // the result lies at the height of the floor for z = -2.
    return fridge().transform->position() + glm::vec3(x, HouseFloor::GetFloorYFromZStatic(-2) - fridge().transform->position().y, -4);
  }
  // There are two ways into the fridge. A dropped runner is first freed from whatever it does and
  // then dragged there by a finger, while the other one chooses the fridge through its AI. The
  // tests need both, since they differ in what is recorded.
  Ref<Adult> runner(bool isDropped) {
    const auto bear = adult("bear", before(-1.35f));
    if (isDropped) {
      bear->GetInterrupted(true, {});
      bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
      const auto from = onScreen(bear->transform->position() + glm::vec3(0, 0.6f, 0));
      hand.drag(from, onScreen(fridge().transform->position() + glm::vec3(-1.35f, 2, 0)), 0.6);
    } else {
      bear->animalAI->SelectAction(fridge().object->get<ObjectOfInterest>());
    }
    return bear;
  }
  bool runs(const Ref<Adult>& animal) {
    // The slot is taken before the running starts, so the visible timer text is awaited as well.
    return runUntil([&] { return fridge().QPMSlot.activeAnimal == Ref<GrownAnimal>(animal) && fridge().textTransform->isActiveItself(); }, 15);
  }
  static bool isRecorded(const std::string& key) { return QPMManager::Instance->recordedInteractions.contains(key); }
};

TEST_F(FridgeTest, AnAdultFillsTheShelves) {
  visit("Apple;;Carrot;Cake;;");
  const auto bear = runner(false);
  ASSERT_TRUE(runs(bear));
  EXPECT_FALSE(isRecorded("bear"));  // only a runner that the player put into the fridge is recorded
  EXPECT_EQ(fridge().timerTextSec->text(), "13");
  // After 12 of the 13 seconds nothing may have been added. The fourth food then has to come
  // within the next 2 seconds.
  run(12);
  EXPECT_EQ(stored(), 3);
  ASSERT_TRUE(runUntil([] { return stored() == 4; }, 2));
  // New food goes to the first gap, between the apple and the carrot, and not to the end.
  EXPECT_TRUE(fridge().foodItemSlots[1]->spawnedItem);
  EXPECT_FALSE(fridge().CheckAvailability(adult("dog", before(3)), "ActivateQPM", false));  // another creature runs in it already
  ASSERT_TRUE(runUntil([&] { return stored() == 6 && !bear->interactingItem; }, 35));
  // With six foods stored there is no room for another, so even a free fridge turns the bear away.
  EXPECT_FALSE(fridge().CheckAvailability(bear, "ActivateQPM", false));
  const auto all = seen();
  visit("");
  EXPECT_EQ(seen(), all);
}

// The moments: jumping in, running, just as food arrives on the shelf, and jumping out of the full fridge.
TEST_F(FridgeTest, TheRunnerMayBeCalledAwayAtAnyMoment) {
  visit("");
  for (const bool instant : {true, false})
    for (const double moment : {0.2, 6.0, 14.02, 14.5}) {
      SCOPED_TRACE(testing::Message() << moment << (instant ? " at once" : ""));
      // Five foods leave one gap, so the next food fills the fridge and the runner jumps out. The
      // last two moments depend on that.
      stock(5);
      const auto bear = runner(false);
      ASSERT_TRUE(runUntil([&] { return static_cast<bool>(fridge().QPMSlot.activeAnimal); }, 15));
      run(moment);
      bear->GetInterrupted(instant, {});
      ASSERT_TRUE(runUntil([&] { return !fridge().QPMSlot.activeAnimal && !bear->interactingItem; }, 5));
      if (!instant) {
        EXPECT_NEAR(bear->transform->position().y, HouseFloor::GetFloorYFromZStatic(bear->transform->position().z), 0.01f);
      }
      const int made = stored();
      run(16);
      // The 16 seconds are longer than one food takes. A timer that went on without a runner could
      // be noticed here, and one food that was already under way is allowed.
      EXPECT_LE(stored(), made + 1);
      EXPECT_FALSE(fridge().QPMSlot.activeAnimal && fridge().QPMSlot.activeAnimal->interactingItem != Ref<ItemBase>(&fridge()));
      bear->GetInterrupted(true, {});
      destroy(Ref<SceneObject>(bear->object));
      run(2);
      EXPECT_FALSE(fridge().textTransform->isActiveItself());
    }
}

TEST_F(FridgeTest, ThePlayerFeedsAnAdultFromIt) {
  visit("Apple;Carrot");
  EXPECT_FALSE(pull(onShelf(0), before(0)));  // the shut door covers the food
  letGo();
  lookAtFridge();
  run(0.5);
  tapDoor();
  EXPECT_TRUE(fridge().doorOpen);
  tapDoor();  // a tap on a moving door is ignored
  EXPECT_TRUE(fridge().doorOpen);
  run(0.6);

  const auto bear = adult("bear", before(4));
  bear->GetInterrupted(true, {});
  bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI;
  bear->SetNeedValue(HUNGER, 10);
  bear->IdleInPlace(true, 60, {}, false);
  const auto place = fridge().foodItemSlots[1]->transform->position();
  const auto carrot = pull(onShelf(1), bear->transform->position() + glm::vec3(0, 0.6f, 0));
  ASSERT_TRUE(carrot);
  EXPECT_EQ(carrot->foodSlot.foodKey, "Carrot");
  EXPECT_EQ(seen(), "Ap-----");
  // The save is written as soon as the food leaves the shelf. Each of the six places ends with a
  // semicolon, so an apple alone gives one name and six semicolons.
  EXPECT_EQ(SavedData::GetString(Fridge::KEY_SAVEDATA), "Apple;;;;;;");
  // The place on the shelf stays where it was, although the finger has pulled its food away to the
  // bear.
  EXPECT_LT(glm::distance(fridge().foodItemSlots[1]->transform->position(), place), 0.001f);
  letGo();
  EXPECT_EQ(bear->bodyState(), Body::Eating);
  ASSERT_TRUE(runUntil([&] { return !carrot; }, 10));
  EXPECT_GT(bear->GetNeedValue(HUNGER), 90);

  ASSERT_TRUE(runUntil([] { return !fridge().doorOpen; }, 11));
  // The door has shut by itself and may still be moving, and a tap would be ignored until it
  // stands still.
  run(0.6);
  tapDoor();
  EXPECT_TRUE(fridge().doorOpen);
}

TEST_F(FridgeTest, WhatWasSavedStandsInItsPlace) {
  struct Case {
    const char* text;
    const char* shelves;
  };
  // A short text leaves the remaining places empty. Stone and MilkBottle are not shown but still
  // use up their places, so the apple stays third. Of eight names the last two have no place.
  for (auto& [text, shelves] : {Case{"Apple;;Cake;", "Ap-Ca---"}, Case{";Melon;;;;Cheese", "-Me---Ch"}, Case{"Stone;MilkBottle;Apple", "--Ap---"},
                                Case{"Cake;Cake;Cake;Cake;Cake;Cake;Cake;Apple", "CaCaCaCaCaCa"}}) {
    visit(text);
    EXPECT_EQ(seen(), shelves) << text;
  }
}

// A runner that the player has put into the fridge goes on working while the game is closed.
TEST_F(FridgeTest, WhatWasMadeWhileNobodyLooked) {
  struct Case {
    int before;
    int late;  // seconds since the next food was due
    int stored;
  };
  visit("");
  const auto bear = adult("bear", {-20, 0, -2});
  bear->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::None;
  // Food is due every 13 seconds, the first at 0. At -5 none is ready and at 1 there is one. At 20
  // there are two (0 and 13), so 3 becomes 5. At 40 there would be four (0, 13, 26 and 39), but
  // the six places allow just three.
  for (auto& [before, late, now] : {Case{3, -5, 3}, Case{3, 1, 4}, Case{3, 20, 5}, Case{3, 40, 6}, Case{0, 9999, 6}}) {
    SCOPED_TRACE(late);
    stock(before);
    if (before == 0) SavedData::DeleteKey(Fridge::KEY_SAVEDATA);  // a new fridge, in which no food has ever been saved
    QPMManager::Instance->RecordEntry(&fridge(), bear);
    bool wasCompleted;
    const auto timer = TimerManager::Instance->AddTimer(Fridge::_TIMER_KEY, std::chrono::seconds(13), TimerAddRule::OverrideTime, wasCompleted);
    timer->StartTimer();
    // Moves the end of the timer into the past, or 5 seconds ahead for -5, as if the game had been
    // closed for that long.
    timer->SetTargetTime(Time::unixSeconds() - late);
    // The second call must add nothing, since the time that has passed was already turned into
    // food by the first one.
    for (int twice = 0; twice < 2; ++twice) {
      QPMManager::Instance->OnSpawnAnimalCallback("bear", Stage::Adult);
      EXPECT_EQ(stored(), now);
      // The bear goes back into the fridge only while there is room. Once it is full, the record
      // is dropped too.
      EXPECT_EQ(static_cast<bool>(fridge().QPMSlot.activeAnimal), now < 6);
      EXPECT_EQ(isRecorded("bear"), now < 6);
    }
    bear->GetInterrupted(true, {});
    frame();
  }
}

// The story lasts longer than the next food would have taken.
TEST_F(FridgeTest, AStoryBorrowsTheRunnerAndBringsItBack) {
  visit("Apple");
  const auto bear = runner(true);
  ASSERT_TRUE(runs(bear));
  ASSERT_TRUE(isRecorded("bear"));
  // This stops just before the 13 seconds are over, so the next food becomes due while the bear is
  // away.
  run(12.9);
  bool isReady = false;
  bear->GetReadyForStoryTime({}, [&] { isReady = true; });
  ASSERT_TRUE(runUntil([&] { return isReady; }, 5));
  EXPECT_FALSE(fridge().QPMSlot.activeAnimal);
  run(20);
  const int before = stored();
  // The bear is released first, and the end of the story is announced after that. The food for the
  // time away must be there right after the announcement, and the bear then returns without the
  // player.
  bear->EndStoryTime();
  StoryTimeManager::OnStoryTimeFinished("");
  EXPECT_GT(stored(), before);
  EXPECT_TRUE(runs(bear));
  const auto all = seen();
  visit("");
  EXPECT_EQ(seen(), all);
}

TEST_F(FridgeTest, NothingIsLostWhenTheHandIsStopped) {
  visit("Apple;Carrot;Cake");
  openDoor();
  const auto apple = pull(onShelf(0), before(-3) + glm::vec3(0, 2, 0));
  ASSERT_TRUE(apple);
  TouchControls::Instance->EnableTouches(false);
  ASSERT_TRUE(runUntil([&] { return apple->transform->position().y < HouseFloor::GetFloorYFromZStatic(apple->transform->position().z) + 0.01f; }, 3));
  TouchControls::Instance->EnableTouches(true);
  letGo();
  lookAtFridge();
  run(0.5);
  // The door may have shut by itself in the meantime, and a tap on an open one would close it.
  if (!fridge().doorOpen) openDoor();
  ASSERT_TRUE(pull(onShelf(2), before(-3) + glm::vec3(0, 2, 0)));
  visit("");  // leaves the house with the cake in the player's hand
  letGo();
  // The apple and the cake have left their places, and the carrot keeps the second one. The floor
  // is compared as a multiset, so a piece of food that came back twice would be noticed.
  EXPECT_EQ(seen(), "-Ca----");
  std::multiset<std::string> floor;
  for (auto& food : HouseCollectables::Instance->foodItems) floor.insert(food->foodSlot.foodKey);
  EXPECT_EQ(floor, (std::multiset<std::string>{"Apple", "Cake"}));
}

// Two fingers pull at the same food in the same frame.
TEST_F(FridgeTest, OnlyOneFingerGetsIt) {
  visit("Apple");
  openDoor();
  const auto place = fridge().foodItemSlots[0]->transform;
  const auto where = place->position();
  const auto at = onShelf(0);
  for (int finger : {1, 2}) Input::fingerDown(finger, at);
  frame();
  for (int step = 1; step < 20; ++step) {
    // Both fingers start at the same pixel and then part: in each step the first goes 12 pixels to
    // the left and the second 24, while both go up by 10.
    for (int finger : {1, 2}) Input::fingerMove(finger, at + glm::vec2(-12 * step * finger, 10 * step));
    frame();
  }
  EXPECT_EQ(HouseCollectables::Instance->foodItems.size(), 1u);
  for (int finger : {1, 2}) Input::fingerUp(finger, at);
  run(2);
  // The finger that got nothing must not leave the place hanging in the air, so its parent and its
  // position are checked after both have let go.
  EXPECT_EQ(place->parent()->object->name, "Shelves");
  EXPECT_LT(glm::distance(place->position(), where), 0.001f);
}

class FridgeRestartTest : public Sittings {};

// The game is killed while a finger takes the apple out. The apple is then in the fridge or on the floor, and never in both.
TEST_F(FridgeRestartTest, AKilledGameNeitherLosesNorDoublesFood) {
  // With 2 or 3 frames the game dies while the drag is just beginning, and with 90 long after the
  // apple has been taken out.
  for (const int frames : {2, 3, 90}) {
    SCOPED_TRACE(frames);
    begin("House", [] {
      unpack("Apple;Carrot");
      // The floor starts empty, so each food that lies there later must have come from the fridge.
      SavedData::SetString(HouseManager::collectableString, "");
    });
    lookAtFridge();
    game().run(0.5);
    ASSERT_TRUE(fridge().OpenFridgeDoor());
    game().run(1.5);
    const auto at = onShelf(0);
    Input::fingerDown(4, at);
    game().frame();
    for (int step = 1; step <= frames; ++step) {
      // The finger stops after 12 steps, 168 pixels to the left and 48 up. In the long case it
      // just holds the apple there until the game is killed.
      Input::fingerMove(4, at + glm::vec2(-14, 4) * static_cast<float>(std::min(step, 12)));
      game().frame();
    }
    kill();
    // No setup is passed this time, so the house loads only what the killed game had saved.
    begin("House");
    // The carrot and the apple make 2, wherever the apple is. A sum of 1 means that it was lost,
    // and 3 that it is on the shelf and on the floor.
    EXPECT_EQ(static_cast<std::size_t>(stored()) + HouseCollectables::Instance->foodItems.size(), 2u) << seen();
    forget();
  }
}
