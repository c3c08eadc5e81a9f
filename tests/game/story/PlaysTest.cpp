#include <deque>
#include <set>

#include "engine/draw/Camera.h"
#include "engine/flow/FlowMachine.h"
#include "engine/flow/StockUnits.h"
#include "engine/input/Screen.h"
#include "game/backbone/CameraController.h"
#include "game/backbone/CanvasReferences.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/TouchControls.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/ObjectOfInterest.h"
#include "game/house/CollectibleReward.h"
#include "game/house/CurrencyManager.h"
#include "game/house/DoorLoadMinigame.h"
#include "game/house/ItemManager.h"
#include "game/progression/HintManager.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/units/flow/EndStoryTimeUnit.h"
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

  // A grown cat, one reward, and everything before this story.
  void enterBefore(int story, const std::function<void()>& change = {}) {
    begin("House", [&] {
      std::string played;
      for (int i = 1; i < story; ++i) played += played.empty() ? "1" : "|1";
      SavedData::SetInt("Completed_Tutorial", story > 1 ? 6 : 4);
      SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
      SavedData::SetString("Story_Played", played);
      SavedData::SetInt("nursery_milk_machine_unlocked", 1);
      SavedData::SetInt("nursery_lamp_unlocked", 1);
      SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
      SavedData::SetString("Animal_House_Data", "cat;(2, -4);90;90;90;90");
      if (story > 3) {
        SavedData::SetInt("Unlocked_Animal_dog", AnimalManager::Adult);  // some are for friends
        SavedData::SetString("Animal_House_Data", "cat;(2, -4);90;90;90;90|dog;(4, -3);90;90;90;90");
      }
      SavedData::SetInt("Currency_reward", 1);
      if (change) change();
    });
  }
  void press(const std::string& story) {
    game().run(2);
    const auto hint = HintManager::Instance->GetStoryHint(story);
    ASSERT_TRUE(hint) << story << " has no star";
    Hand(game()).tap(*hint->object);
  }
  void pickUpTheStars() {
    for (auto& star : findAll<CollectibleReward>()) star->CollectReward();
    game().run(6);
  }
  bool over() {
    return game().runUntil([] { return !stories().isStoryTimeStarting && !stories().isStoryTimePlaying; }, 90);
  }
  // Nothing is left of the play, and everybody can be picked up.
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
    for (auto& animal : findAll<GrownAnimal>()) {
      const float x = animal->transform->position().x;
      EXPECT_NE(animal->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual) << animal->object->name;
      // Whoever has a hand on a switch finishes that first.
      EXPECT_TRUE(game().runUntil([&] { return animal->IsInterruptible(true); }, 6)) << animal->object->name;
      const auto& rooms = HouseController::Instance->rooms;
      EXPECT_TRUE(std::any_of(rooms.begin(), rooms.end(), [x](auto& room) { return room->isActive && room->Contains(x); })) << animal->object->name << " at " << x;
    }
  }
};

// A fault in a graph is told while it is loaded, which the log of the test would show.
TEST_F(PlaysTest, EveryGraphLeadsFromItsStartAndFromASkipToItsEnd) {
  enterBefore(6);
  for (auto& key : livePlays()) {
    SCOPED_TRACE(key);
    stories().InitTestStoryTime(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    int entrances = 0;
    for (auto& entrance : stories().activeFlowMachine->units()) {
      const auto* event = dynamic_cast<CustomEventUnit*>(entrance.get());
      if (!dynamic_cast<StartUnit*>(entrance.get()) && !(event && event->name == "SkipStoryTime")) continue;
      ++entrances;
      std::set<const FlowUnit*> reached{entrance.get()};
      std::deque<const FlowUnit*> open{entrance.get()};
      for (; !open.empty(); open.pop_front())
        for (auto& output : open.front()->controlOutputs())
          for (auto* input : output->targets)
            if (reached.insert(input->unit).second) open.push_back(input->unit);
      EXPECT_TRUE(std::any_of(reached.begin(), reached.end(), [](auto* unit) { return dynamic_cast<const EndStoryTimeUnit*>(unit); })) << entrance->node;
    }
    EXPECT_EQ(entrances, 2);
    for (auto& unit : stories().activeFlowMachine->units())
      for (auto& input : unit->valueInputs()) {
        const auto* sound = std::any_cast<SoundItem>(&input->written);
        const auto* emoticon = std::any_cast<EmoticonItem>(&input->written);
        EXPECT_TRUE(!sound || SoundItem(*sound).Clip()) << unit->node << " cannot be heard";
        EXPECT_TRUE(!emoticon || emoticon->Sprite()) << unit->node << " cannot be seen";
      }
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
  }
}

TEST_F(PlaysTest, LeadFromTheStarToWhatTheyBring) {
  enterBefore(1);
  press("1TheMoonLamp");
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
  EXPECT_EQ(rewards(), 0);
  EXPECT_FALSE(findObject("MoonLamp"));
  ASSERT_TRUE(over());
  expectHouseIsThePlayers("after the moon lamp");
  EXPECT_TRUE(stories().IsStoryTimeFinished("1TheMoonLamp"));
  EXPECT_TRUE(findObject("MoonLamp"));
  EXPECT_EQ(findAll<CollectibleReward>().size(), 3u);
  EXPECT_TRUE(HintManager::Instance->GetStoryHint("2SmellOfPancakes"));
}

// The lamp and the milk machine took the first two rewards.
TEST_F(PlaysTest, EachPaysForTheNextOne) {
  enterBefore(1, [] { SavedData::SetInt("Reward_Currency_Collected", 3); });
  const auto door = findObject("Jumper door")->get<DoorLoadMinigame>();
  EXPECT_FALSE(door->minigameUnlocked);
  for (auto* key : {"1TheMoonLamp", "2SmellOfPancakes"}) {
    SCOPED_TRACE(key);
    press(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
    ASSERT_TRUE(over());
    game().run(3);
    EXPECT_EQ(rewards(), 0);
    EXPECT_TRUE(door->minigameUnlocked);
    pickUpTheStars();
    EXPECT_EQ(rewards(), 1);
  }
}

// They ask for nobody who could be too old for them.
TEST_F(PlaysTest, APlayerWhoseCreaturesAreAllGrownGetsToTheLastRoom) {
  enterBefore(1, [] {
    for (auto* key : {"dog", "rabbit", "mouse", "hamster", "owl", "parrot", "bear"}) SavedData::SetInt(std::string("Unlocked_Animal_") + key, AnimalManager::Adult);
  });
  for (auto* key : {"1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "5RainyDay"}) {
    SCOPED_TRACE(key);
    stories().DebugRemoveTimers();
    CurrencyManager::Instance->SetCurrency("reward", 1);
    press(key);
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
  }
  for (auto& room : HouseController::Instance->rooms) EXPECT_TRUE(room->isActive) << room->GetRoomKey();
}

// Each by itself, since there are many moments: with NIBBETS_EVERY_SECOND, one in each second.
class EachPlayTest : public PlaysTest, public testing::WithParamInterface<const char*> {
 protected:
  static float between(float usual) { return std::getenv("NIBBETS_EVERY_SECOND") ? 1 : usual; }
};
INSTANTIATE_TEST_SUITE_P(All, EachPlayTest, testing::Values("1TheMoonLamp", "2SmellOfPancakes", "3MuddyPaws", "4ThePicnic", "5RainyDay", "6FirstSnow"));

TEST_P(EachPlayTest, SkippedAtAnyMomentItLeavesTheHouseAsAfterItsEnd) {
  enterBefore(6);
  const std::string key = GetParam();
  bool isCutShort = true;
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
  for (float moment = 0.1f;; moment += between(8.3f)) {
    SCOPED_TRACE(moment);
    enterBefore(key[0] - '0');
    stories().DebugRemoveTimers();
    press(key);
    game().run(moment);
    if (stories().IsStoryTimeFinished(key)) break;
    kill();
    begin("House");
    stories().DebugRemoveTimers();
    game().run(1);
    EXPECT_EQ(rewards(), 1);
    EXPECT_TRUE(HintManager::Instance->GetStoryHint(key));
    expectHouseIsThePlayers("the next day");
    close();
  }
}

TEST_F(PlaysTest, WhatAStoryBringsIsThereOnceWhenTheGameIsKilledRightAfterIt) {
  enterBefore(2);
  for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = true;  // or it goes back to where it was
  press("2SmellOfPancakes");
  ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 15));
  ASSERT_TRUE(over());
  EXPECT_LT(findObject("cat_ADULT")->transform->position().x, -15) << "the cat is no longer in the new room";
  kill();
  begin("House");
  game().run(1);
  EXPECT_EQ(rewards(), 0);
  EXPECT_TRUE(stories().IsStoryTimeFinished("2SmellOfPancakes"));
  EXPECT_FALSE(HintManager::Instance->GetStoryHint("2SmellOfPancakes"));
  EXPECT_EQ(findAll<CollectibleReward>().size(), 3u);
  expectHouseIsThePlayers("the next day");
}

TEST_F(PlaysTest, OneThatCannotBeginGivesItsPriceBack) {
  expectedError = "StoryTimeManager - ";
  enterBefore(1, [] {
    auto play = Content::readJson(Content::find("TheMoonLamp", {".json"}, "templates/Story Flows")).dump();
    const std::string cast = "\"Animal cat 4\"";
    play.replace(play.find(cast), cast.size(), cast + ", \"nobody\"");
    Content::put("templates/Story Flows/TheMoonLamp.json", play);
  });
  press("1TheMoonLamp");
  game().run(10);
  EXPECT_TRUE(std::any_of(told.begin(), told.end(), [](auto& line) { return line.find("\"nobody\"") != std::string::npos; }));
  expectHouseIsThePlayers("afterwards");
  EXPECT_EQ(rewards(), 1);
  EXPECT_TRUE(HintManager::Instance->GetStoryHint("1TheMoonLamp"));
  EXPECT_FALSE(stories().IsStoryTimeFinished("1TheMoonLamp"));
}

// In bed, at the piano, on its way: the cast comes at once, and nothing calls it back in the middle of the play.
TEST_F(PlaysTest, TheCastComesFromWhateverItIsDoing) {
  enterBefore(6);
  for (auto& item : ItemManager::Instance->activeItemDict) item.second->object->setActive(true);
  const auto cat = findObject("cat_ADULT")->get<GrownAnimal>();
  const auto uses = findAll<ObjectOfInterest>();
  ASSERT_GT(uses.size(), 10u);
  for (std::size_t i = 0; i < uses.size(); ++i) {
    if (uses[i]->baseScore < 0) continue;  // nobody goes there by himself
    const auto what = uses[i]->object->name + "." + uses[i]->InteractionName();
    SCOPED_TRACE(what);
    cat->GetInterrupted(true, {});
    cat->transform->setPosition(uses[i]->GetPathingPosition(cat));
    if (uses[i]->CheckAvailability(cat, false)) cat->animalAI->SelectAction(uses[i]);
    game().run(1 + static_cast<double>(i % 4));
    stories().InitTestStoryTime("1TheMoonLamp");
    ASSERT_TRUE(game().runUntil([] { return stories().isStoryTimePlaying; }, 10));
    game().run(4);
    EXPECT_NEAR(cat->transform->position().x, -4.3f, 0.2f);
    EXPECT_EQ(cat->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Manual);
    EXPECT_FALSE(cat->interactingItem);
    stories().activeFlowMachine->triggerCustomEvent("SkipStoryTime");
    ASSERT_TRUE(over());
    expectHouseIsThePlayers("afterwards");
    if (HasFailure()) return;
  }
}

TEST_F(PlaysTest, WildFingersChangeNothing) {
  enterBefore(2);
  press("2SmellOfPancakes");
  Hand hand(game());
  for (int i = 0; i < 400 && !stories().IsStoryTimeFinished("2SmellOfPancakes"); ++i) {
    const auto place = [] { return glm::vec2(Random::range(0, Screen::width()), Random::range(0, Screen::height())); };
    i % 3 ? hand.tap(place()) : hand.drag(place(), place(), 0.2f);
  }
  ASSERT_TRUE(stories().IsStoryTimeFinished("2SmellOfPancakes"));
  expectHouseIsThePlayers("afterwards");
}

// The kitchen was open only as long as its play.
TEST_F(PlaysTest, WhoeverWasLeftInAClosedRoomBeginsInTheNursery) {
  enterBefore(1, [] { SavedData::SetString("Animal_House_Data", "cat;(-24, -4);90;90;90;90"); });
  expectHouseIsThePlayers("on the next day");
}
