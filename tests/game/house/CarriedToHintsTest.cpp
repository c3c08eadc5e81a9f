/*
 * Carries creatures through the house with a simulated finger and checks that letting go on a hint
 * starts the use that the hint stands for. `pickUp()` clears the surroundings and lifts a
 * creature, `hintsOn()` lists the hints that a thing shows, `letGoOn()` or a fling ends the drag,
 * and `expectUse()` compares the result with the tables `forKids` and `forAdults`. `finger` holds
 * the last place on the screen and links these steps, so it must match what `Input` was told.
 * `hinted` gathers names during the lifts, and shows at the end whether the tables leave out a
 * thing.
 */
#include "engine/input/Screen.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/house/HouseController.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/hints/SlotHint.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// A finger that carries creatures to the hints on free places.
class CarriedToHintsTest : public FurnishedHouse {
 protected:
  // The length of `uses` is also the exact number of hints that the thing has to show while its
  // places are free.
  struct Place {
    const char* thing;
    std::vector<const char*> uses;  // one for each hint, from left to right
  };
  // Opens two members of `SlotItem` to this test. A pointer taken through `ToPlaces` still belongs
  // to `SlotItem`, so it works on any such item, and no `ToPlaces` is ever created.
  struct ToPlaces : SlotItem {
    using SlotItem::PlaceOf;
    using SlotItem::PointOf;
  };
  // Down, move and up have to carry the same number to count as one finger.
  static constexpr std::int64_t kFinger = 9;
  // The name of each door in the house, and the scene it leads to.
  static constexpr std::pair<const char*, const char*> doors[] = {{"Racing door", "PetsRacing"}, {"Jumper door", "JumperV3"},
                                                                  {"Golf door", "Golf"},         {"Constructor door", "Constructor"},
                                                                  {"Hat door", "HatDecoration"}, {"Easel", "Drawing"}};

  // What kids and grown-ups who are carried find a hint on.
  const std::vector<Place> forKids{{"Nursery bed", {"ActivateSleep", "ActivateSleep", "ActivateSleep"}},
                                   {"Bed", {"ActivateSleep", "ActivateSleep"}},
                                   {"Bench", {"ActivateSleep", "ActivateSleep"}},
                                   {"Bear", {"ActivateSleep"}},
                                   {"Play mat", {"ActivateKidInteraction"}},
                                   {"Armchair", {"ActivateSleep"}},
                                   {"Bookshelf", {"ActivateHanging"}},
                                   {"Stroller", {"ActivateSleep"}},
                                   {"Baby gym", {"ActivateKidInteraction"}},
                                   {"Airplane", {"ActivateAirplane", "ActivateAirplane"}},
                                   {"Whiteboard", {"ActivateDrawing"}}};
  // The order matters most for the massage chair, whose two hints lead to different methods. The
  // play mat shows its hint to adults only while a kid plays there.
  const std::vector<Place> forAdults{{"Bed", {"ActivateSleep", "ActivateSleep"}},
                                     {"Bench", {"ActivateSleep", "ActivateSleep"}},
                                     {"Play mat", {"ActivateAdultInteraction"}},
                                     {"Plant", {"ActivateWatering"}},
                                     {"Armchair", {"ActivateSleep"}},
                                     {"Piano", {"ActivatePiano"}},
                                     {"Piggy bank", {"ActivateQPM"}},
                                     {"Milk machine", {"ActivateQPM"}},
                                     {"Fridge", {"ActivateQPM"}},
                                     {"Cushion", {"ActivateSleep"}},
                                     {"Washing machine", {"ActivateQPM"}},
                                     {"Toilet", {"ActivateQPM"}},
                                     {"Bath", {"ActivateBath"}},
                                     {"Bubble machine", {"ActivateQPM"}},
                                     {"Massage chair", {"ActivateChair", "ActivateQPM"}},
                                     {"Sink", {"ActivateSink"}},
                                     {"Ball pit", {"ActivateBallpit"}},
                                     {"Whiteboard", {"ActivateDrawing"}}};

  // Puts a scene with little more than a camera under the name of each minigame, so that going
  // through a door loads quickly and starts no game.
  CarriedToHintsTest() {
    for (auto& [door, scene] : doors)
      Content::put(std::string("scenes/") + scene + ".json",
                   R"({"objects": [{"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]}]})");
    open();
  }
  // Changes objects of the loaded scene, so it has to be called again each time the house has been
  // loaded anew. Inactive uses are included, since they may be switched on later.
  static void open() {
    for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = false;
    for (auto& door : HouseAreas::Instance->minigameDoors) door->minigameUnlocked = true;
  }
  // Pictures on the walls have the same names as some things.
  template <class Thing>
  static SceneObject& named(const std::string& name) {
    // `Thing` sorts out objects that share the name but lack this component. The first match wins.
    for (auto& one : findAll<Thing>())
      if (one->object->name == name) return *one->object;
    // A reference cannot be empty, so a missing thing ends the test here.
    throw std::runtime_error("no " + name);
  }
  static glm::vec2 onScreen(glm::vec3 place) { return Camera::main()->worldToScreen(place); }
  // Keeps `finger` in step with `Input`, and passes one frame so that the creature can follow.
  void moveTo(glm::vec2 place) {
    Input::fingerMove(kFinger, finger = place);
    frame();
  }

  static constexpr float kBeside = 3, kInTheNextRoom = 12;
  // Stands the animal beside the thing, so many units away, and lifts it.
  void pickUp(const Ref<GrownAnimal>& animal, const SceneObject& thing, float depth = -6, float away = kBeside) {
    constexpr float kFarAway = 50;
    const float x = thing.transform->position().x;
    for (auto& other : findAll<GrownAnimal>()) {
      // A kid that already uses this very thing stays, because an adult gets a hint on the play
      // mat only beside one.
      const bool mayPlay = other->IsKid() && other->interactingItem && other->interactingItem->object == thing.transform->object;
      if (other == animal || mayPlay) continue;
      // The others leave their places and go far to the opposite side, so they neither take up a
      // hint nor get under the finger. For a thing at x = 8 they stand at -50.
      other->GetInterrupted(true, {});
      other->transform->setPosition({x > 0 ? -kFarAway : kFarAway, 0, 0});
    }
    // Ends what the creature did in the round before, which could otherwise pass for the result of
    // this one.
    animal->GetInterrupted(true, {});
    animal->animalAI->SetCurrentAction({});
    // At 50 a creature is tired enough to be offered a bed. The test for rested ones raises ENERGY
    // after this call.
    for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) animal->SetNeedValue(need, 50);
    // Stands on the side towards the middle of the house: with `away` 3, a thing at 8 puts the
    // creature at 5, and one at -8 puts it at -5. The height comes from the floor at that depth.
    animal->transform->setPosition({x > 0 ? x - away : x + away, HouseFloor::GetFloorYFromZStatic(depth), depth});
    animal->IdleInPlace(false, 5, {}, false);
    auto& view = *findObject("Standard view")->transform;
    // From nearby the view centres on the thing. From further away it takes the middle: a thing at
    // 20 and a creature at 8 give 14, so that both are in the picture.
    const float seen = away == kBeside ? x : (x + animal->transform->position().x) / 2;
    view.setPosition({seen, view.position().y, view.position().z});
    // The camera has to arrive before places in the house are turned into points on the screen.
    run(0.1);
    finger = onScreen(animal->skeletonAnimation->bounds().center());
    Input::fingerDown(kFinger, finger);
    frame();
    // A few short moves, scaled to the screen, turn the touch into a drag.
    for (int i = 0; i < 5; ++i) moveTo(finger + glm::vec2(0, 10) / Screen::fingerWay(1));
    ASSERT_EQ(animal->bodyState(), Body::Dragging);
    // Notes each thing that shows a hint now, not just the one this lift is about. Hints without a
    // `SlotItem` above them, such as those on doors, are passed over.
    for (auto& hint : HouseController::Instance->slotHints)
      if (const auto item = hint->active ? hint->object->getInParents<SlotItem>() : Ref<SlotItem>()) hinted.insert(item->object->name);
  }
  static std::vector<Ref<SlotHint>> hintsOn(const SceneObject& thing) {
    std::vector<Ref<SlotHint>> found;
    for (auto& hint : HouseController::Instance->slotHints)
      if (hint->active && hint->transform->isBelow(thing.transform)) found.push_back(hint);
    // From left to right, to match the order of `uses`: hints at 4.1 and 2.3 come out as 2.3 and
    // 4.1.
    std::ranges::sort(found, {}, [](auto& hint) { return hint->transform->position().x; });
    return found;
  }
  // Moves the finger to the hint, so many halves of the animal's width beside its middle, and lets go.
  void letGoOn(const SlotHint& hint, const GrownAnimal& animal, float halves) {
    // Spread wings would put the finger far beside the hint. A creature 3 units wide has a half of
    // 1.5, which is cut to 0.95, so `halves` of -1 lets go 0.95 to the left.
    constexpr float kHalfWithoutWings = 0.95f;
    const float aside = halves * std::min(animal.skeletonAnimation->bounds().size().x / 2, kHalfWithoutWings);
    // The point is worked out anew for each move, as the view may shift during the drag, and the
    // repeats let the creature catch up with the finger.
    for (int i = 0; i < 15; ++i) moveTo(onScreen(hint.transform->position() + glm::vec3(aside, 0, 0)));
    Input::fingerUp(kFinger, finger);
    frame();
  }
  // Carries the animal to each hint on the thing, and lets it go in the middle and at both sides.
  void carryTo(const Ref<GrownAnimal>& animal, const Place& place) {
    auto& thing = named<SlotItem>(place.thing);
    for (std::size_t i = 0; i < place.uses.size(); ++i)
      for (const float halves : {0.0f, -1.0f, 1.0f}) {
        SCOPED_TRACE(animal->animalKey + " to " + place.thing + ", hint " + std::to_string(i) + ", beside its middle by " + std::to_string(halves));
        // Lifts the creature anew for each attempt, which also takes it off the place it got in
        // the last one.
        pickUp(animal, thing);
        const auto hints = hintsOn(thing);
        // Has to hold before `hints[i]` is read.
        ASSERT_EQ(hints.size(), place.uses.size());
        letGoOn(*hints[i], *animal, halves);
        expectUse(animal, thing, place.uses[i], place.uses.size() > 1);
        run(0.1);
      }
  }
  // Goes through the door, and comes back.
  void carryToDoor(const std::string& name, const std::string& scene) {
    for (const float halves : {0.0f, -1.0f, 1.0f}) {
      SCOPED_TRACE(name + ", beside its middle by " + std::to_string(halves));
      // Each round ends with a freshly loaded house, so creature and door are looked up inside the
      // loop. Those from the round before belong to a scene that is gone.
      const auto owl = adult("owl");
      auto& door = named<DoorLoadMinigame>(name);
      pickUp(owl, door);
      const auto hints = hintsOn(door);
      ASSERT_EQ(hints.size(), 1u);
      letGoOn(*hints[0], *owl, halves);
      ASSERT_TRUE(runUntil([] { return Scenes::active() != "House"; }, 3));
      EXPECT_EQ(Scenes::active(), scene);
      // The owl alone travels, since it was the one carried to the door.
      EXPECT_EQ(MinigameManager::Instance->GetTravellingNibbets(), std::vector<std::string>{"owl"});
      // The way back may begin only when the way in is finished.
      ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 30));
      changeTo("House");
      // The new house has to be furnished before `open()` can free the uses of its things.
      furnish();
      open();
    }
  }
  void expectUse(const Ref<GrownAnimal>& animal, const SceneObject& thing, const std::string& name, bool hasOthers) {
    constexpr float kOwnPlace = 1;
    const auto item = thing.get<SlotItem>();
    // Stops before the lines below read through an empty reference.
    ASSERT_TRUE(animal->interactingItem) << "on the floor";
    ASSERT_EQ(animal->interactingItem->object->name, thing.name);
    EXPECT_EQ(animal->animalAI->currentAction().as<ObjectOfInterest>()->InteractionName(), name);
    // Finds the place on the thing that is held for this animal.
    const auto* slot = ((*item).*&ToPlaces::PlaceOf)(animal);
    ASSERT_TRUE(slot);
    if (hasOthers) {
      // The hints of a bed all lead to the same method, so only the position tells which place was
      // taken. With the finger let go at x = 4.2, a place at 4.9 passes and its neighbour at 6.5
      // does not.
      EXPECT_NEAR(((*item).*&ToPlaces::PointOf)(*slot).x, Camera::main()->screenToWorld({finger, 0}).x, kOwnPlace);
    }
  }
  // In screen coordinates, as last sent to `Input`.
  glm::vec2 finger{0};
  std::set<std::string> hinted;  // all things that have shown a hint
};

TEST_F(CarriedToHintsTest, WhoeverIsLetGoOnAHintGetsWhatItPromises) {
  // One wide window and one tall one, since the same hint lies elsewhere on each screen.
  for (const glm::ivec2 window : {glm::ivec2(1280, 720), glm::ivec2(390, 844)}) {
    SCOPED_TRACE(window.x);
    Screen::setSize(window.x, window.y);
    run(0.5);
    // Looked up for each window, because the doors at the end of a round load a new house.
    const auto dog = kid("dog");
    const auto cat = adult("cat"), owl = adult("owl");
    for (auto& place : forKids) carryTo(dog, place);
    for (auto& place : forAdults)
      for (auto& animal : {cat, owl}) {
        // Leaves the dog playing on the mat, where `pickUp()` then lets it stay while the adult is
        // carried. Without a kid the adult would find no hint.
        if (place.thing == std::string("Play mat")) carryTo(dog, {place.thing, {"ActivateKidInteraction"}});  // adults only join a kid
        carryTo(animal, place);
      }
    // Comes last, because the creatures above do not outlive the change of scene.
    for (auto& [door, scene] : doors) carryToDoor(door, scene);
  }
  // What remains are things that have shown a hint but are in neither table.
  for (auto* places : {&forKids, &forAdults})
    for (auto& place : *places) hinted.erase(place.thing);
  EXPECT_EQ(hinted, std::set<std::string>{}) << "These things show hints, and are not tried. Add each to `forKids` or `forAdults` above, or to both, "
                                                "with the methods that its hints lead to, from left to right.";
}

// The arrow hops, and the creature hangs behind a quick finger, sometimes before the hint of another place.
TEST_F(CarriedToHintsTest, WhoeverIsFlungOntoAnArrowGetsWhatItPromises) {
  constexpr double kUntilTheArrowIsHigh = 0.55;
  const auto dog = kid("dog");
  const auto cat = adult("cat");
  // `pictures` is the number of frames in a second, so each frame lasts 1 / `pictures`.
  const auto fling = [&](const Ref<GrownAnimal>& animal, const Place& place, std::size_t hint, float away, double seconds, double pictures) {
    auto& thing = named<SlotItem>(place.thing);
    pickUp(animal, thing, -6, away);
    run(kUntilTheArrowIsHigh, 1 / pictures);
    const auto hints = hintsOn(thing);
    ASSERT_EQ(hints.size(), place.uses.size());
    // Both points are fixed before the swipe. Unlike in `letGoOn()`, the finger does not correct
    // its aim when the view or the arrow moves.
    const auto start = finger, arrow = onScreen(hints[hint]->arrow->bounds().center());
    // A swipe of 0.1 seconds at 20 pictures makes two moves, at the start and halfway, and the
    // finger is lifted on the arrow. With 0 seconds the loop is skipped, so nothing is divided by
    // zero and the finger jumps straight there.
    for (double passed = 0; passed < seconds; passed += 1 / pictures) {
      Input::fingerMove(kFinger, glm::mix(start, arrow, static_cast<float>(passed / seconds)));
      frame(1 / pictures);
    }
    // `finger` is set along with the lift, because `expectUse()` compares the place taken with it.
    Input::fingerUp(kFinger, finger = arrow);
    frame(1 / pictures);
    expectUse(animal, thing, place.uses[hint], place.uses.size() > 1);
    run(0.1);
  };
  const std::pair<const std::vector<Place>&, Ref<GrownAnimal>> visits[] = {{forKids, dog}, {forAdults, cat}};
  // Eight ways to fling for each hint: quick and slow pictures, with and without moves between,
  // from near and from far.
  for (const double pictures : {60, 20})
    for (const double seconds : {0.0, 0.1})  // 0: the whole swipe lies within one picture
      for (const float away : {kBeside, kInTheNextRoom})
        for (auto& [places, animal] : visits)
          for (auto& place : places) {
            if (animal == cat && place.thing == std::string("Play mat")) continue;  // adults only join a kid
            for (std::size_t hint = 0; hint < place.uses.size(); ++hint) {
              SCOPED_TRACE(animal->animalKey + " to " + place.thing + ", hint " + std::to_string(hint) + ", from " + std::to_string(away) +
                           " units away, in " + std::to_string(seconds) + " seconds with " + std::to_string(pictures) + " pictures each");
              fling(animal, place, hint, away, seconds, pictures);
            }
          }
}

TEST_F(CarriedToHintsTest, HintsShowWhichPlacesAreFreeNow) {
  // Holds one creature in the air while others take the places of the thing one by one, then frees
  // them all. `others` needs at least as many creatures as the thing has places.
  const auto standIn = [&](const std::vector<Ref<GrownAnimal>>& others, const Ref<GrownAnimal>& carried, const Place& place) {
    SCOPED_TRACE(carried->animalKey + " to " + place.thing);
    auto& thing = named<SlotItem>(place.thing);
    pickUp(carried, thing);
    ASSERT_EQ(hintsOn(thing).size(), place.uses.size());
    for (std::size_t taken = 0; taken < place.uses.size(); ++taken) {
      others[taken]->transform->setPosition(before(*thing.transform));
      others[taken]->ChangeBodyState(Body::Dragging);  // some things only take creatures that are dropped in
      // Starts the use directly, without the creature's own choice of action. The callback clears
      // `interactingItem` when the use ends.
      for (auto& use : thing.getAllInChildren<ObjectOfInterest>())
        if (use->InteractionName() == place.uses[taken]) use->action.invoke(others[taken], [](auto who, bool) { who->interactingItem = {}; });
      ASSERT_TRUE(others[taken]->interactingItem);
      // The hints follow what is free at the next frame.
      frame();
      // With three places, 2, 1 and then 0 hints are left.
      EXPECT_EQ(hintsOn(thing).size(), place.uses.size() - taken - 1);
    }
    // The hints have to come back during the same drag, without a second lift.
    for (auto& other : others) other->GetInterrupted(true, {});
    frame();
    EXPECT_EQ(hintsOn(thing).size(), place.uses.size());
    Input::fingerUp(kFinger, finger);
    run(0.1);
  };
  const auto dog = kid("dog");
  const auto cat = adult("cat");
  // Three kids, as the nursery bed has three places. No thing for adults has more than two.
  const std::vector<Ref<GrownAnimal>> kids{kid("mouse"), kid("hamster"), kid("rabbit")}, adults{adult("owl"), adult("bear")};
  for (auto& place : forKids) standIn(kids, dog, place);
  for (auto& place : forAdults)
    if (place.thing != std::string("Play mat")) standIn(adults, cat, place);
}

TEST_F(CarriedToHintsTest, WhoeverIsNotTiredGetsWhatAHintPromisesToo) {
  const auto dog = kid("dog");
  const auto cat = adult("cat");
  const std::pair<const std::vector<Place>&, Ref<GrownAnimal>> visits[] = {{forKids, dog}, {forAdults, cat}};
  for (auto& [places, animal] : visits)
    for (auto& place : places) {
      SCOPED_TRACE(animal->animalKey + " to " + place.thing);
      auto& thing = named<SlotItem>(place.thing);
      pickUp(animal, thing);
      // Has to come after `pickUp()`, which sets all needs to 50. The frame then lets the hints
      // react during the drag.
      animal->SetNeedValue(ENERGY, 100);
      frame();
      // A rested creature may be offered nothing, and that is fine. But a hint that does show has
      // to keep its word.
      if (const auto hints = hintsOn(thing); !hints.empty()) {
        letGoOn(*hints.front(), *animal, 0);
        // With `false` just the thing and the method are compared, not the place on it.
        expectUse(animal, thing, place.uses.front(), false);
      }
      // Ends the drag where there was no hint to let go on.
      Input::fingerUp(kFinger, finger);
      run(0.1);
    }
}

// Creatures that were lifted at the back of a room would land behind the furniture, out of the player's sight.
TEST_F(CarriedToHintsTest, WhoeverNoThingTakesStandsBeforeIt) {
  // Greater z lies further back, and the other tests lift at -6.
  constexpr float kBack = 4;
  const auto dog = kid("dog");
  const auto cat = adult("cat");
  // Each thing is paired with a creature that its table does not list for it.
  const std::pair<const char*, Ref<GrownAnimal>> cases[] = {{"Milk machine", dog}, {"Nursery lamp", cat}, {"Stroller", cat},
                                                            {"Baby gym", cat},     {"Airplane", cat},     {"Bear", cat}};
  for (auto& [name, animal] : cases) {
    SCOPED_TRACE(name);
    // Looks for `ItemBase`, so that things without hints can be found as well.
    const auto thing = named<ItemBase>(name).transform;
    pickUp(animal, *thing->object, kBack);
    // Holds the finger above the thing long enough for the creature to arrive there.
    for (int i = 0; i < 30; ++i) moveTo(onScreen(thing->position() + glm::vec3(0, 2.5f, 0)));
    // The creature has to be behind the thing when it is let go, or the last check would prove
    // nothing.
    EXPECT_GT(animal->transform->position().z, thing->position().z);
    Input::fingerUp(kFinger, finger);
    ASSERT_TRUE(runUntil([&] { return animal->bodyState() == Body::Idle; }, 5));
    EXPECT_NEAR(animal->transform->position().x, thing->position().x, 1);
    // It has landed near the thing, but on the side towards the player.
    EXPECT_LT(animal->transform->position().z, thing->position().z);
  }
}
