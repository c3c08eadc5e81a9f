/*
 * Plays the stories that come with the game in the real house, and checks the way from the star to
 * the end and what is left behind. enterBefore writes a saved game and opens the house. A story
 * then begins with a tap on its star or directly with InitTestStoryTime, and either runs to its
 * end or receives the event "SkipStoryTime". expectHouseIsThePlayers checks what a story borrows
 * and has to give back, such as touches, time, camera, cover, hints and creatures. PlaysTest holds
 * single cases, while EachPlayTest repeats its tests for each of the listed stories.
 */
#include <deque>
#include <set>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/flow/FlowMachine.h"
#include "engine/flow/StockUnits.h"
#include "engine/input/Screen.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/creatures/talking/DialogController.h"
#include "game/creatures/talking/DialogItem.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/SlotHint.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/flow/EndStoryTimeUnit.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// The plays that the game comes with, in the real house.
class PlaysTest : public Sittings {
 protected:
  static StoryTimeManager& stories() { return *StoryTimeManager::Instance; }
  static int rewards() { return CurrencyManager::Instance->GetCurrencyAmount("reward"); }
  static std::vector<std::string> livePlays() {
    std::vector<std::string> keys;
    for (auto& row : StoryTimeManagerData::Instance->storyTimeDict)
      if (row.Value->isLive) keys.push_back(row.Key);
    return keys;
  }

  // Enters the house with an adult cat, one reward, and all stories before this one played.
  void enterBefore(int story, const std::function<void()>& change = {}) {
    begin("House", [&] {
      std::string played;
      // One "1" for each story before this one: 3 gives "1|1", and 1 gives an empty text.
      for (int i = 1; i < story; ++i) played += played.empty() ? "1" : "|1";
      SavedData::SetInt("Completed_Tutorial", story > 1 ? 6 : 4);
      // With the current version the conversion of old games leaves this progress as it is
      // written.
      SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
      SavedData::SetString("Story_Played", played);
      SavedData::SetInt("nursery_milk_machine_unlocked", 1);
      SavedData::SetInt("nursery_lamp_unlocked", 1);
      SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
      SavedData::SetString("Animal_House_Data", "cat;(2, -4);90;90;90;90");
      if (story > 3) {
        SavedData::SetInt("Unlocked_Animal_dog", AnimalManager::Adult);  // some stories need two creatures
        SavedData::SetString("Animal_House_Data", "cat;(2, -4);90;90;90;90|dog;(4, -3);90;90;90;90");
      }
      SavedData::SetInt("Currency_reward", 1);
      // Runs last, so that a test can replace any of the values above before the house reads them.
      if (change) change();
    });
  }
  // The star needs a moment to appear, hence the wait before the search. A failed ASSERT leaves
  // only this helper, and the calling test goes on.
  void press(const std::string& story) {
    game().run(2);
    const auto hint = HintManager::Instance->GetStoryHint(story);
    ASSERT_TRUE(hint) << story << " has no star";
    Hand(game()).tap(*hint->object);
  }
  // Collects without touching, so it also works for stars that are out of view or covered.
  // LeavesWhatItBringsWithinReach is the test that uses real taps.
  void pickUpTheStars() {
    for (auto& star : findAll<CollectibleReward>()) star->CollectReward();
    game().run(6);
  }
  // True at once when no story is starting or playing. Wait until the story plays before calling
  // this, or it says nothing about that story.
  bool over() {
    return game().runUntil([] { return !stories().isStoryTimeStarting && !stories().isStoryTimePlaying; }, 90);
  }
  // The event goes to the flow machine of the running story, so the story has to be playing before
  // it can be sent.
  void skip(const std::string& story) {
    stories().InitTestStoryTime(story);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
  }
  // Counts the things that creatures may not use at the moment, those on inactive objects
  // included. It is above zero during a story and has to be back at zero after it.
  static std::size_t lockedUses() {
    const auto uses = findAll<ObjectOfInterest>(Inactive::Include);
    return static_cast<std::size_t>(std::count_if(uses.begin(), uses.end(), [](auto& use) { return use->manualDisable; }));
  }
  // Counts only stars that are drawn. A story hides the stars without removing them, so comparing
  // this with the number of all stars shows whether they came back.
  static std::size_t starsInSight() {
    const auto stars = findAll<CollectibleReward>();
    return static_cast<std::size_t>(std::count_if(stars.begin(), stars.end(), [](auto& star) { return star->spriteRenderer->isEnabled(); }));
  }
  // Nothing is left of the story, and all creatures can be picked up.
  void expectHouseIsThePlayers(const std::string& when) {
    SCOPED_TRACE(when);
    game().run(2.5);
    EXPECT_FALSE(stories().isStoryTimeStarting || stories().isStoryTimePlaying);
    EXPECT_FALSE(stories().activeFlowMachine);
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
    EXPECT_EQ(Time::scale(), 1);
    EXPECT_EQ(SceneTransitionManager::Instance->State(), TransitionState::AnimateInDone);
    EXPECT_LE(CanvasReferences::Instance->letterboxTop->colour().a, 0);
    EXPECT_TRUE(HintManager::Instance->CanShowHints());
    EXPECT_TRUE(findObject("Standard view"));
    EXPECT_FLOAT_EQ(Camera::main()->size, CameraController::Instance->maxZoomOut);
    EXPECT_EQ(lockedUses(), 0u);
    EXPECT_EQ(starsInSight(), findAll<CollectibleReward>().size());
    for (auto& box : ItemManager::Instance->activeHatchableBoxList) EXPECT_TRUE(box->object->isActiveItself()) << box->object->name;
    for (auto& animal : findAll<GrownAnimal>()) {
      // Read before the wait below, in which the creature may walk on. The check of the rooms is
      // thus about the place where the creature was found.
      const float x = animal->transform->position().x;
      EXPECT_NE(animal->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual) << animal->object->name;
      // A creature that is using a switch finishes that first.
      EXPECT_TRUE(game().runUntil([&] { return animal->IsInterruptible(true); }, 6)) << animal->object->name;
      const auto& rooms = HouseAreas::Instance->rooms;
      EXPECT_TRUE(std::any_of(rooms.begin(), rooms.end(), [x](auto& room) { return room->isActive && room->Contains(x); }))
          << animal->object->name << " at " << x;
    }
  }
};

// Faults in a graph are logged while it is loaded, and an unexpected line in the log fails the test.
TEST_F(PlaysTest, EveryGraphLeadsFromItsStartAndFromASkipToItsEnd) {
  enterBefore(6);
  for (auto& key : livePlays()) {
    SCOPED_TRACE(key);
    stories().InitTestStoryTime(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    int entrances = 0;
    for (auto& entrance : stories().activeFlowMachine->units()) {
      // A story can be entered in two ways, by its start and by the skip event. Both are followed,
      // and the count of 2 below fails if a graph lacks one of them or has one twice.
      const auto* event = dynamic_cast<CustomEventUnit*>(entrance.get());
      if (!dynamic_cast<StartUnit*>(entrance.get()) && !(event && event->name == "SkipStoryTime")) continue;
      ++entrances;
      // Searches the graph in breadth along the control connections. A unit is queued only when it
      // is new in the set, so the search also ends in graphs with loops.
      std::set<const FlowUnit*> reached{entrance.get()};
      std::deque<const FlowUnit*> open{entrance.get()};
      for (; !open.empty(); open.pop_front())
        for (auto& output : open.front()->controlOutputs())
          for (auto* input : output->targets)
            if (reached.insert(input->unit).second) open.push_back(input->unit);
      EXPECT_TRUE(std::any_of(reached.begin(), reached.end(), [](auto* unit) { return dynamic_cast<const EndStoryTimeUnit*>(unit); }))
          << entrance->node;
    }
    EXPECT_EQ(entrances, 2);
    for (auto& unit : stories().activeFlowMachine->units())
      for (auto& input : unit->valueInputs()) {
        // Each cast gives null when the written value has another type, so inputs that hold
        // something else pass both checks. A spoken line counts by its emoticon, and a line in any
        // state but Talk is passed over.
        const auto* sound = std::any_cast<SoundItem>(&input->written);
        const auto* line = std::any_cast<DialogItem>(&input->written);
        const auto* emoticon = line && line->state == DialogState::Talk ? &line->emoticon : std::any_cast<EmoticonItem>(&input->written);
        EXPECT_TRUE(!sound || SoundItem(*sound).Clip()) << unit->node << " cannot be heard";
        EXPECT_TRUE(!emoticon || emoticon->Sprite()) << unit->node << " cannot be seen";
      }
    // The story has to be over before the next round starts another one in the same house.
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
  }
}

TEST_F(PlaysTest, LeadFromTheStarToWhatTheyBring) {
  enterBefore(1);
  press("1TheMoonLamp");
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
  // The one reward from enterBefore has been spent on the star by the time the story plays, and
  // the lamp must not be there before the end.
  EXPECT_EQ(rewards(), 0);
  EXPECT_FALSE(findObject("MoonLamp"));
  ASSERT_TRUE(over());
  expectHouseIsThePlayers("after the moon lamp");
  EXPECT_TRUE(stories().IsStoryTimeFinished("1TheMoonLamp"));
  EXPECT_TRUE(findObject("MoonLamp"));
  EXPECT_EQ(findAll<CollectibleReward>().size(), 3u);
  EXPECT_TRUE(HintManager::Instance->GetStoryHint("2SmellOfPancakes"));
}

// The milk machine and the lamp took the first two rewards, so each story has to bring the price of the next.
TEST_F(PlaysTest, EachPaysForTheNextOne) {
  enterBefore(1, [] { SavedData::SetInt("Reward_Currency_Collected", 3); });
  // Locked at first and open after the first story, while 3 rewards were already counted as
  // collected. The check in the loop makes sure that it stays open after the second.
  const auto door = findObject("Jumper door")->get<DoorLoadMinigame>();
  EXPECT_FALSE(door->minigameUnlocked);
  for (auto* key : {"1TheMoonLamp", "2SmellOfPancakes"}) {
    SCOPED_TRACE(key);
    press(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
    ASSERT_TRUE(over());
    game().run(3);
    // The price is gone and the new reward still lies in the house as a star, so the purse is
    // empty until the stars are picked up.
    EXPECT_EQ(rewards(), 0);
    EXPECT_TRUE(door->minigameUnlocked);
    pickUpTheStars();
    EXPECT_EQ(rewards(), 1);
  }
}

// No story that opens a room may need a baby or a kid, since all creatures may have grown up.
TEST_F(PlaysTest, APlayerWhoseCreaturesAreAllGrownGetsToTheLastRoom) {
  enterBefore(1, [] {
    // Together with the cat from enterBefore no creature is left that is still small.
    for (auto* key : {"dog", "rabbit", "mouse", "hamster", "owl", "parrot", "bear"})
      SavedData::SetInt(std::string("Unlocked_Animal_") + key, AnimalManager::Adult);
  });
  for (auto* key : {"1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "5RainyDay"}) {
    SCOPED_TRACE(key);
    pickUpTheStars();  // one may lie before the star of the story
    // Some stories are offered only a while after the last one. Without the timers the star is
    // there when press looks for it, and the purse is set to 1 so that the price does not depend
    // on what was picked up.
    stories().DebugRemoveTimers();
    CurrencyManager::Instance->SetCurrency("reward", 1);
    press(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
  }
  for (auto& room : HouseAreas::Instance->rooms) EXPECT_TRUE(room->isActive) << room->GetRoomKey();
}

// Tests that try many moments of a story, one story each. With NIBBETS_EVERY_SECOND they try each second.
class EachPlayTest : public PlaysTest, public testing::WithParamInterface<const char*> {
 protected:
  // Only the presence of the variable counts, not its value. The tests add the result to the
  // moment in each round, so a smaller step means more rounds.
  static float between(float usual) { return std::getenv("NIBBETS_EVERY_SECOND") ? 1 : usual; }
};
// Each key begins with the number of its story, which KilledAtAnyMomentItCanBeToldAnew uses to
// choose the saved game. A story with two digits would not work there.
INSTANTIATE_TEST_SUITE_P(All, EachPlayTest,
                         testing::Values("1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "4ThePicnic", "5RainyDay", "6FirstSnow"));

// The house looks unchanged until the cover is shut. When the cover opens, the actors are in view, and no star of the house is
// seen.
TEST_P(EachPlayTest, SetsItsStageBehindTheCover) {
  enterBefore(6);
  // Puts a star into the house, so that the check for hidden stars has something to find.
  HouseCollectables::Instance->SpawnCollectableReward({0, 0, -5}, "star", 1, false, {}, false, "", true, false);
  game().run(1);
  const float view = Camera::main()->transform->position().x;
  stories().InitTestStoryTime(GetParam());
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
  const auto play = stories().activeFlowMachine->object;
  // Looks at each single frame while the cover is closing. Nothing of the stage may be drawn and
  // the view may not move by more than 0.1, or the player would see the scene being built.
  for (; SceneTransitionManager::Instance->State() == TransitionState::AnimateOutStart; game().frame()) {
    for (auto& renderer : play->getAllInChildren<SpriteRenderer>()) ADD_FAILURE() << renderer->object->name << " can be seen already";
    ASSERT_NEAR(Camera::main()->transform->position().x, view, 0.1f);
    // Leaves at the first bad frame, as otherwise each further frame would add the same failure.
    if (HasFailure()) return;
  }
  EXPECT_GT(lockedUses(), 0u);
  EXPECT_EQ(starsInSight(), 0u);
  ASSERT_TRUE(game().runUntil([] { return SceneTransitionManager::Instance->State() == TransitionState::AnimateInDone; }, 5));
  for (auto& animal : findAll<GrownAnimal>()) {
    // In the viewport 0 is the left edge and 1 the right one. Actors have to stand between 0.1 and
    // 0.9, while creatures that are not in the story may be anywhere.
    const float place = Camera::main()->worldToViewport(animal->transform->position()).x;
    EXPECT_TRUE(animal->behaviourState != GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual || (place > 0.1f && place < 0.9f))
        << animal->object->name << " at " << place;
  }
}

// This includes the music and the sounds at the end of the story.
TEST_P(EachPlayTest, LetsEachSoundOfItsStageBeHeard) {
  enterBefore(6);
  stories().InitTestStoryTime(GetParam());
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
  // Gathers the names of all clips on the sources of the stage, even on inactive objects, and of
  // all sounds written into the units. Whatever is heard is taken out, so the names that remain
  // were never played loudly enough.
  std::set<std::string> unheard;
  for (auto& source : stories().activeFlowMachine->object->getAllInChildren<AudioSource>(Inactive::Include)) unheard.insert(source->clip->name());
  for (auto& unit : stories().activeFlowMachine->units())
    for (auto& input : unit->valueInputs())
      if (const auto* sound = std::any_cast<SoundItem>(&input->written)) unheard.insert(sound->name);
  // Without this the test would also pass for a stage where no sound was found at all.
  EXPECT_GE(unheard.size(), 2u);
  // Listens 20 times a second, so a short sound is not missed between two looks. The limit of 90
  // seconds ends the loop if the story hangs.
  for (double passed = 0; stories().isStoryTimePlaying && passed < 90; passed += 0.05) {
    game().run(0.05);
    for (auto& [voice, sound] : Ear::heard())
      if (sound.volume > 0.3f) unheard.erase(sound.clip->name());
  }
  for (auto& name : unheard) ADD_FAILURE() << name << " is never heard";
}

// No star lies below a button or behind a present, so that a finger reaches all of them.
TEST_P(EachPlayTest, LeavesWhatItBringsWithinReach) {
  enterBefore(6);
  skip(GetParam());
  game().run(4);
  for (auto& animal : findAll<GrownAnimal>()) animal->object->setActive(false);  // creatures in front of a star walk away by themselves
  Hand hand(game());
  // The list is made before the taps, and a tap may collect a star that comes later in it, so each
  // one is checked again before its turn.
  for (int round = 0; round < 3; ++round)  // two stars may lie on top of each other
    for (auto& star : findAll<CollectibleReward>())
      if (star) hand.tap(*star->spriteRenderer->object);
  game().run(0.5);
  EXPECT_TRUE(findAll<CollectibleReward>().empty());
  const auto gift = findAll<StickerBox>();
  ASSERT_EQ(gift.size(), 1u);
  hand.tap(Hand::pointOf(*gift[0]->object) + glm::vec2(0, 50));
  EXPECT_TRUE(game().runUntil([] { return HatchingUI::IsOpen(); }, 5));
}

TEST_P(EachPlayTest, SkippedAtAnyMomentItLeavesTheHouseAsAfterItsEnd) {
  enterBefore(6);
  const std::string key = GetParam();
  bool isCutShort = true;
  // The moments are 0, 1.9, 3.8 and so on. The loop goes on as long as a skip cut the story short.
  // In the last round the story has ended by itself, and the house has to pass the same checks.
  for (float moment = 0; isCutShort; moment += between(1.9f)) {
    stories().InitTestStoryTime(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    game().run(moment);
    isCutShort = stories().isStoryTimePlaying;
    if (isCutShort) stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(game().runUntil([] { return !stories().isStoryTimePlaying; }, 3)) << "skipped after " << moment;
    expectHouseIsThePlayers("skipped after " + std::to_string(moment));
    if (HasFailure()) return;
  }
}

TEST_P(EachPlayTest, KilledAtAnyMomentItCanBeToldAnew) {
  const std::string key = GetParam();
  // There is no upper limit: the loop ends with the first moment at which the story is already
  // finished. The steps are wide, since each round opens the house twice.
  for (float moment = 0.1f;; moment += between(8.3f)) {
    SCOPED_TRACE(moment);
    // Turns the first character into its number, so "5RainyDay" opens the house before story 5.
    enterBefore(key[0] - '0');
    stories().DebugRemoveTimers();
    press(key);
    game().run(moment);
    if (stories().IsStoryTimeFinished(key)) break;
    kill();
    begin("House");
    stories().DebugRemoveTimers();
    game().run(1);
    // The price was paid before the game was killed. The next start has to find the reward in the
    // purse and the star in its place, as if the story had never begun.
    EXPECT_EQ(rewards(), 1);
    EXPECT_TRUE(HintManager::Instance->GetStoryHint(key));
    expectHouseIsThePlayers("the next day");
    // The next round writes a new saved game and opens the house again, so this one has to be
    // closed first.
    close();
  }
}

TEST_F(PlaysTest, WhatAStoryBringsIsThereOnceWhenTheGameIsKilledRightAfterIt) {
  enterBefore(2);
  for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = true;  // otherwise the cat may walk back to where it was
  press("2SmellOfPancakes");
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
  ASSERT_TRUE(over());
  EXPECT_LT(findObject("cat_ADULT")->transform->position().x, -15) << "the cat is no longer in the new room";
  kill();
  begin("House");
  game().run(1);
  // Here the story was finished, so the price stays paid. The three stars are expected once: none
  // would mean that they were not saved, and six that they were handed out again.
  EXPECT_EQ(rewards(), 0);
  EXPECT_TRUE(stories().IsStoryTimeFinished("2SmellOfPancakes"));
  EXPECT_FALSE(HintManager::Instance->GetStoryHint("2SmellOfPancakes"));
  EXPECT_EQ(findAll<CollectibleReward>().size(), 3u);
  expectHouseIsThePlayers("the next day");
}

TEST_F(PlaysTest, OneThatCannotBeginGivesItsPriceBack) {
  expectedError = "StoryTimeManager - ";
  enterBefore(1, [] {
    // Changes the story before the house opens, so that the game loads a cast with one more actor,
    // "nobody", who does not exist. If the text of the cast is no longer in the file, find returns
    // npos and replace throws, so a renamed actor has to be changed here too.
    auto play = Content::readJson(Content::find("TheMoonLamp", {".json"}, "templates/Story Flows")).dump();
    const std::string cast = "\"Animal cat 4\"";
    play.replace(play.find(cast), cast.size(), cast + ", \"nobody\"");
    Content::put("templates/Story Flows/TheMoonLamp.json", play);
  });
  press("1TheMoonLamp");
  game().run(10);
  // The message has to name the actor that was not found, and not just say that the story failed.
  EXPECT_TRUE(std::any_of(told.begin(), told.end(), [](auto& line) { return line.find("\"nobody\"") != std::string::npos; }));
  expectHouseIsThePlayers("afterwards");
  EXPECT_EQ(rewards(), 1);
  EXPECT_TRUE(HintManager::Instance->GetStoryHint("1TheMoonLamp"));
  EXPECT_FALSE(stories().IsStoryTimeFinished("1TheMoonLamp"));
}

// The actors may be in bed, at the piano or on their way. They come at once, and nothing calls them back during the story.
TEST_F(PlaysTest, TheCastComesFromWhateverItIsDoing) {
  enterBefore(6);
  // findAll without Inactive::Include sees only active objects. The items are switched on first,
  // so that their uses are tried as well.
  for (auto& item : ItemManager::Instance->activeItemDict) item.second->object->setActive(true);
  const auto cat = findObject("cat_ADULT")->get<GrownAnimal>();
  const auto uses = findAll<ObjectOfInterest>();
  ASSERT_GT(uses.size(), 10u);
  for (std::size_t i = 0; i < uses.size(); ++i) {
    if (uses[i]->baseScore < 0) continue;  // no creature chooses this by itself
    const auto what = uses[i]->object->name + "." + uses[i]->InteractionName();
    SCOPED_TRACE(what);
    // Frees the cat from the round before and puts it where this use begins. If the use is not
    // available to it, the story simply finds the cat standing there.
    cat->GetInterrupted(true, {});
    cat->transform->setPosition(uses[i]->GetPathingPosition(cat));
    if (uses[i]->CheckAvailability(cat, false)) cat->animalAI->SelectAction(uses[i]);
    // The wait goes from 1 to 4 seconds in turn, so stories interrupt the cat on its way as well
    // as in the middle of an action.
    game().run(1 + static_cast<double>(i % 4));
    stories().InitTestStoryTime("1TheMoonLamp");
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    game().run(4);
    // This is where the cat stands in the story of the moon lamp. Another story here, or a changed
    // place in its graph, needs another number.
    EXPECT_NEAR(cat->transform->position().x, -4.3f, 0.2f);
    EXPECT_EQ(cat->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual);
    EXPECT_FALSE(cat->interactingItem);
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
    expectHouseIsThePlayers("afterwards");
    if (HasFailure()) return;
  }
}

// An upright window shows more of the house's height and moves the camera up for that.
TEST_F(PlaysTest, TurningTheWindowAndBackLeavesTheViewAsItWas) {
  for (auto* key : {"1TheMoonLamp", "4ThePicnic"}) {
    SCOPED_TRACE(key);
    enterBefore(6);
    stories().InitTestStoryTime(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    game().run(6);
    const auto place = Camera::main()->transform->position();
    const float size = Camera::main()->size;
    // To keep the same width in view, the height would have to grow by the ratio of the two
    // shapes: 1.78 / 0.46 is about 3.8. The check asks only for more than twice the size.
    Screen::setSize(390, 844);
    game().run(1);
    EXPECT_GT(Camera::main()->size, 2 * size);
    // This has to be the size that the window had at the start, or the view could not be compared
    // with the one from before.
    Screen::setSize(1280, 720);
    game().run(1);
    EXPECT_NEAR(Camera::main()->size, size, 0.01f);
    EXPECT_NEAR(glm::distance(Camera::main()->transform->position(), place), 0, 0.05f);
    close();
  }
}

TEST_F(PlaysTest, ASkippedLineStaysInItsStory) {
  for (auto* key : {"4ThePicnic", "6FirstSnow"}) {
    SCOPED_TRACE(key);
    enterBefore(6);
    stories().InitTestStoryTime(key);
    // Kept beyond the skip, so that the same speaker can be asked whether it fell silent and its
    // bubble closed.
    Ref<DialogController> speaker;
    ASSERT_TRUE(game().runUntil(
        [&] {
          for (auto& controller : findAll<DialogController>())
            if (controller->IsPlaying && controller->GetBubble()->isShowing) speaker = controller;
          return static_cast<bool>(speaker);
        },
        40));
    // Sent only after a bubble is showing, because a skip between two lines would not touch any
    // running dialogue.
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
    EXPECT_FALSE(speaker->IsPlaying);
    EXPECT_FALSE(speaker->GetBubble()->isShowing);
    close();
  }
}

TEST_F(PlaysTest, WildFingersChangeNothing) {
  enterBefore(2);
  press("2SmellOfPancakes");
  Hand hand(game());
  // Every third gesture is a drag and the others are taps, each at new random places. The loop
  // ends when the story is finished, and the limit of 400 keeps a story that got stuck from
  // running forever.
  for (int i = 0; i < 400 && !stories().IsStoryTimeFinished("2SmellOfPancakes"); ++i) {
    const auto place = [] { return glm::vec2(Random::range(0, Screen::width()), Random::range(0, Screen::height())); };
    if (i % 3)
      hand.tap(place());
    else
      hand.drag(place(), place(), 0.2f);
  }
  ASSERT_TRUE(stories().IsStoryTimeFinished("2SmellOfPancakes"));
  expectHouseIsThePlayers("afterwards");
}

// The drawing hangs in the room that the story opens. It stays there when the story is played again, and after a restart.
TEST_F(PlaysTest, ThePlayersDrawingStaysUnderTheRainbow) {
  constexpr int kUnderTheRainbow = 9;
  const auto hangs = [] { return HouseDrawingsController::Instance->GetSlotByIndex(kUnderTheRainbow)->GetData()->craftedItemID; };
  enterBefore(5);
  // The story takes the drawing from the list of the manager, so it has to be added before the
  // story is played.
  const int drawing = CraftedItemsManager::Instance->CreateDefaultDrawing();
  stories().AddDrawing(drawing);
  skip("5RainyDay");
  EXPECT_EQ(hangs(), drawing);
  // Playing it again must neither empty the place nor hang something else there.
  skip("5RainyDay");
  EXPECT_EQ(hangs(), drawing);
  // Reads the place from the saved game, which shows that the drawing was stored and not just put
  // up in the open house.
  close();
  begin("House");
  game().run(1);
  EXPECT_EQ(hangs(), drawing);
}

// The arrows on the new door disappear after a moment. Later they only help while a creature is carried.
TEST_F(PlaysTest, ADoorThatAPlayOpensPointsAtItselfForAMoment) {
  // Counts only the hints that are showing, since the doors keep their hint objects when the
  // arrows are gone.
  const auto arrows = [] {
    const auto hints = findAll<SlotHint>();
    return std::count_if(hints.begin(), hints.end(), [](auto& hint) { return hint->IsHintActive(); });
  };
  enterBefore(2);
  skip("2SmellOfPancakes");
  game().run(1);
  EXPECT_GT(arrows(), 0);
  game().run(6);
  EXPECT_EQ(arrows(), 0);
}

// An egg that is ready to hatch calls again as soon as the story is over.
TEST_F(PlaysTest, AnEggThatCannotWaitIsQuietMeanwhile) {
  enterBefore(6, [] { SavedData::SetInt("Unlocked_Animal_rabbit", AnimalManager::Egg); });
  const auto egg = findAll<Egg>().at(0);
  egg->SkipTimer(std::chrono::hours(-24));
  // Returns true as soon as a call of the egg is sounding, and false if none came within the given
  // seconds. A sound object may have no clip, so that is asked first.
  const auto calls = [this](double seconds) {
    return game().runUntil(
        [] {
          const auto sounds = findAll<SoundObject>();
          return std::any_of(sounds.begin(), sounds.end(),
                             [](auto& sound) { return sound->source->clip && sound->source->clip->name().starts_with("egg-ready"); });
        },
        seconds);
  };
  EXPECT_TRUE(calls(5));
  stories().InitTestStoryTime("6FirstSnow");
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
  // A call that began just before the story may still be sounding, and it gets this second to end.
  game().run(1);
  // The silence is checked for longer than the 5 seconds in which the egg had to call before, so a
  // quiet egg is no mere gap between two calls.
  EXPECT_FALSE(calls(12));
  stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
  ASSERT_TRUE(over());
  EXPECT_TRUE(calls(8));
}

// The cat was saved in the kitchen, which had been open only during its story.
TEST_F(PlaysTest, WhoeverWasLeftInAClosedRoomBeginsInTheNursery) {
  // The change replaces the place of the cat that enterBefore wrote. No story has been played, so
  // the room at -24 is closed, and the check that each creature stands in an active room shows
  // whether the cat was moved.
  enterBefore(1, [] { SavedData::SetString("Animal_House_Data", "cat;(-24, -4);90;90;90;90"); });
  expectHouseIsThePlayers("on the next day");
}
