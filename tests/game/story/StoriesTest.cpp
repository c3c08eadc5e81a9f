#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManagerData.h"
#include "game/story/CraftedItemPrice.h"
#include "tests/game/story/StoryHouse.h"

using namespace nibbets;
using Stage = AnimalManager::AnimalStage;

class StoriesTest : public StoryHouse {
 protected:
  // Notes all later changes of the lists of stories.
  void listen() {
    StoryTimeManager::OnStoryTimeUnlocked.add([this](const std::string& key) { note("+" + key); });
    StoryTimeManager::OnStoryTimeLocked.add([this](const std::string& key) { note("-" + key); });
    StoryTimeManager::OnStoryTimeManagerLoad.add([this] { note("loaded"); });
  }
};

TEST_F(StoriesTest, NumbersAndKeysFindEachOther) {
  // A number counts only at the start of a key and with text behind it: "10Sea" gives 10, but "7"
  // alone gives 0, like a key without digits.
  const std::pair<const char*, int> numbers[] = {{"9Sea", 9}, {"10Sea", 10}, {"1Sea", 1}, {"START", 0}, {"7", 0}, {"", 0}};
  for (auto& [key, number] : numbers) EXPECT_EQ(StoryTimeManager::ParseStoryNumberFromKey(key), number) << key;

  story("1Ball", {});
  story("2Bath", {}, false);
  story("13Sea", {});
  // 2Bath was added with false: it is missing here and has no index, yet can still be fetched by
  // its key. Indexes count "START", so 13Sea is at 2.
  EXPECT_EQ(stories->Keys(), (Keys{"START", "1Ball", "13Sea", "END"}));
  EXPECT_EQ(stories->GetIndex("13Sea"), 2);
  EXPECT_EQ(stories->GetIndex("2Bath"), -1);
  EXPECT_TRUE(stories->GetStoryTime("2Bath"));
  // The number is one less than the one in the key: 12 finds 13Sea. 1 would mean 2Bath, which is
  // not listed, and gives the text "NULL".
  EXPECT_EQ(StoryTimeManager::GetStoryFromNumber(12), "13Sea");
  EXPECT_EQ(StoryTimeManager::GetStoryFromNumber(1), "NULL");

  expectError("Can't have multiple storyTime managers!");
  // A second data asset is refused with an error, and the first goes on answering.
  EXPECT_FALSE(asset<StoryTimeManagerData>("StoryTimeManagerData", "others"));
  EXPECT_TRUE(stories->StoryTimeExists("1Ball"));
}

TEST_F(StoriesTest, PricesAreReadFromTheirTexts) {
  // The currency has to be known before a price names it; "gold" below fails for that reason.
  asset<CurrencyManagerData>("CurrencyManagerData", "currencies")->AddItem("reward", {});
  EXPECT_EQ(StoryTimePrice("reward/3").currency.name, "reward");
  EXPECT_EQ(StoryTimePrice("reward/3").amount, 3);
  expectError("is no price");
  // An unknown currency, an amount that is no number, a missing amount and an empty text each give
  // 0 and one error, four in all.
  for (auto* text : {"gold/3", "reward/x", "reward", ""}) EXPECT_EQ(StoryTimePrice(text).amount, 0) << text;
  EXPECT_EQ(logged(LogType::Error, "is no price"), 4);

  // The parts are type, template and whether the item is used up. Either the type stands alone or
  // all three are given; two parts, or "yes" for "True", give no price.
  const auto drawing = CraftedItemPrice::Parse("0|2|True");
  EXPECT_TRUE(drawing && drawing->type == ItemType::Drawing && drawing->drawingTemplate == TemplateType::Canvas && drawing->consumed);
  const auto hat = CraftedItemPrice::Parse("1");
  EXPECT_TRUE(hat && hat->type == ItemType::Hat && !hat->consumed);
  for (auto* text : {"0|2|yes", "0|2", "hat"}) EXPECT_FALSE(CraftedItemPrice::Parse(text)) << text;
}

TEST_F(StoriesTest, KnowHowManyDrawingsTheyCost) {
  using P = StoryTimePriceRequirementType;
  // The first two are drawings, the next two hats. The last has the text "0" as well but is a
  // currency, so the answer is 2.
  story("1Ball", {})->price = {
      {P::CraftedItem, "0"}, {P::CraftedItem, "0|2|True"}, {P::CraftedItem, "1"}, {P::CraftedItem, "1|0|False"}, {P::Currency, "0"}};
  enterHouse();
  EXPECT_EQ(manager->GetRequiredDrawingsAmount("1Ball"), 2);
  EXPECT_EQ(manager->GetRequiredDrawingsAmount("none"), 0);
}

TEST_F(StoriesTest, AskForCreaturesThingsAndOtherStories) {
  // The first entry belongs to the first story, and 1 marks it as finished, so 1Ball can satisfy a
  // requirement below.
  SavedData::SetString("Story_Played", "1");
  story("1Ball", {});
  enterHouse();
  unlock("cat", Stage::Kid);
  unlock("dog", Stage::Kid);
  unlock("owl", Stage::Baby);
  unlock("bear", Stage::Baby);
  layInBed(1, "owl");  // the owl lies in a bed, while the bear found no place
  for (auto* tag : {"lamp", "boxed"}) {
    const auto item = add<ItemBase>([&](ItemBase& thing) { thing.itemTag = tag; });
    items->AddItemReference(item);
    // Comparing with a std::string compares the text; two char pointers would compare addresses.
    item->object->setActive(tag != std::string("boxed"));
  }

  using R = StoryTimeRequirement;
  const auto locked = StoryTimeState::Locked, unlocked = StoryTimeState::Unlocked, waits = StoryTimeState::TimeOut;
  // The digit before a creature's name is its stage, 3 for kids and 2 for babies, and must match
  // exactly. One creature serves one requirement: "3any" with "3cat" works because the dog is left
  // for "3any", but a third one finds nobody. Two "2any" fail because the bear has no bed. Of
  // several waits the longest counts, 90 and not 150. A wait is reported even when something else
  // is missing, but the state is then locked.
  const struct {
    std::vector<R> requirements;
    StoryTimeState state;
    int seconds;
  } cases[] = {
      {{}, unlocked, 0},
      {{{Ask::Animal, "3cat"}}, unlocked, 0},
      {{{Ask::Animal, "2cat"}}, locked, 0},
      {{{Ask::Animal, "4cat"}}, locked, 0},
      {{{Ask::Animal, "3any"}, {Ask::Animal, "3cat"}}, unlocked, 0},
      {{{Ask::Animal, "3any"}, {Ask::Animal, "3cat"}, {Ask::Animal, "3any"}}, locked, 0},
      {{{Ask::Animal, "2any"}}, unlocked, 0},
      {{{Ask::Animal, "2any"}, {Ask::Animal, "2any"}}, locked, 0},
      {{{Ask::StoryTime, "1Ball"}}, unlocked, 0},
      {{{Ask::StoryTime, "2Bath"}}, locked, 0},
      {{{Ask::Item, "lamp"}}, unlocked, 0},
      {{{Ask::Item, "boxed"}}, locked, 0},
      {{{Ask::Item, "none"}}, locked, 0},
      {{{Ask::TimeOut, "60"}, {Ask::TimeOut, "90"}}, waits, 90},
      {{{Ask::TimeOut, "60"}, {Ask::Animal, "4any"}}, locked, 60},
  };
  for (auto& c : cases) {
    int seconds = 0;
    EXPECT_EQ(manager->EvaluateAllRequirements(c.requirements, "x", seconds), c.state) << "case " << &c - cases;
    EXPECT_EQ(seconds, c.seconds) << "case " << &c - cases;
  }
}

TEST_F(StoriesTest, OpenAndCloseAsCreaturesGrow) {
  story("1Ball", {{Ask::Animal, "3cat"}});
  story("2Bath", {{Ask::Animal, "3any"}});
  story("3Sea", {});
  enterHouse();
  unlock("cat", Stage::Baby);
  unlock("dog", Stage::Baby);
  // The letters follow the order of the keys, and 3Sea is open from the start because it asks for
  // nothing.
  EXPECT_EQ(place("1Ball") + place("2Bath") + place("3Sea"), "IIA");
  grow("cat", Stage::Kid);
  EXPECT_EQ(place("1Ball") + place("2Bath"), "AA");
  grow("dog", Stage::Kid);
  grow("cat", Stage::Adult);
  EXPECT_EQ(place("1Ball") + place("2Bath"), "IA");  // the dog still is a kid
  grow("dog", Stage::Adult);
  EXPECT_EQ(place("2Bath"), "I");
  // Logged once, when the dog grew up. The cat's growth before that left 2Bath open and must not
  // be reported as closing it.
  EXPECT_EQ(logged(LogType::Log, "Setting story 2Bath as inactive cause of Animal growth"), 1);
}

TEST_F(StoriesTest, OpenWhenABoxIsOpened) {
  story("1Ball", {{Ask::Item, "lamp"}});
  story("2Bath", {{Ask::Item, "lamp"}});
  enterHouse();
  const auto lamp = add<NurseryBed>([](NurseryBed& thing) { thing.itemTag = "lamp"; });
  items->AddItemReference(lamp);
  const auto box = add<ItemBox>([&](ItemBox& made) { made.item = lamp; });
  items->AddItemBoxReference(box, false);
  // Registering the lamp and its box opens nothing yet. SetUnlocked() then opens both stories at
  // once and saves that the lamp is unlocked.
  EXPECT_EQ(place("1Ball") + place("2Bath"), "II");
  box->SetUnlocked();
  EXPECT_EQ(place("1Ball") + place("2Bath"), "AA");
  EXPECT_TRUE(SavedData::HasKey("lamp_unlocked"));
}

TEST_F(StoriesTest, WhoeverWaitsForTheStoriesHearsOfAllOfThem) {
  story("1Ball", {});
  story("2Bath", {{Ask::StoryTime, "1Ball"}});
  // Comes before enterHouse(), or the changes of the first loading would be missed.
  listen();
  enterHouse();
  // Both lists are told again after "loaded", so a listener that starts at that moment still hears
  // of all stories.
  EXPECT_EQ(takeNotes(), (Keys{"+1Ball", "-2Bath", "loaded", "+1Ball", "-2Bath"}));
  // A second manager neither replaces the first nor reports any story.
  add<StoryTimeManager>();
  frame();
  EXPECT_EQ(StoryTimeManager::Instance.get(), manager.get());
  EXPECT_TRUE(takeNotes().empty());
}

TEST_F(StoriesTest, AFinishedStoryStaysFinished) {
  story("1Ball", {});
  // A finished story is not used up by a requirement as a creature is, so asking for it twice is
  // no obstacle.
  story("2Bath", {{Ask::StoryTime, "1Ball"}, {Ask::StoryTime, "1Ball"}});
  enterHouse();
  manager->FinishStoryTime("1Ball");
  EXPECT_EQ(place("1Ball") + place("2Bath"), "FA");
  manager->SetStoryTimeAsActive("1Ball");
  EXPECT_EQ(place("1Ball"), "F");
}

TEST_F(StoriesTest, AWaitBeginsWhenAllElseIsThereAndRunsOnWhileTheGameIsClosed) {
  story("1Ball", {});
  story("2Bath", {{Ask::StoryTime, "1Ball"}, {Ask::TimeOut, "600"}});
  enterHouse();
  run(5);
  // Without 1Ball the wait must not have begun. The full 600 seconds below show that these five
  // were not counted.
  EXPECT_FALSE(TimerManager::Instance->GetTimer("2Bath"));
  manager->FinishStoryTime("1Ball");
  EXPECT_EQ(TimerManager::Instance->GetTimer("2Bath")->GetTimeLeft(), 600);
  // Two seconds are left after this run, and the four that follow go past the end.
  run(598, 0.1);
  EXPECT_EQ(place("2Bath"), "I");
  run(4, 0.1);
  EXPECT_EQ(place("2Bath"), "A");

  story("3Sea", {{Ask::TimeOut, "600"}});
  // The story was added after the house was entered, so the manager has to load again to see it.
  manager->LoadStoryTimes();
  EXPECT_EQ(place("3Sea"), "-");
  // The clock of the device moves on by 300 seconds while no frame runs, and coming back from the
  // pause counts them. With 299 more, one of the 600 is left.
  deviceMilliseconds += 300'000;
  manager->onPaused(false);
  run(299, 0.1);
  EXPECT_EQ(place("3Sea"), "-");
  run(4, 0.1);
  EXPECT_EQ(place("3Sea"), "A");
}

// Otherwise nothing could open the story before the player enters the house again.
TEST_F(StoriesTest, WhatIsNoLongerPossibleAfterItsWaitCanBecomePossibleAgain) {
  story("1Ball", {{Ask::Animal, "3any"}, {Ask::TimeOut, "60"}});
  enterHouse();
  unlock("cat", Stage::Kid);
  manager->LoadStoryTimes();
  EXPECT_EQ(place("1Ball"), "-");
  // The cat satisfied "3any" when the wait began but no longer does when it ends, so the story
  // goes to the inactive ones instead of opening.
  grow("cat", Stage::Adult);
  run(63, 0.1);
  EXPECT_EQ(place("1Ball"), "I");
  unlock("dog", Stage::Baby);
  grow("dog", Stage::Kid);
  EXPECT_EQ(place("1Ball"), "A");  // the story has waited once and does not wait again
}

TEST_F(StoriesTest, TestersNeedNotWait) {
  story("1Ball", {});
  story("2Bath", {{Ask::StoryTime, "1Ball"}, {Ask::TimeOut, "600"}});
  story("3Sea", {{Ask::TimeOut, "600"}});
  enterHouse();
  // Ends the waits that are running: 3Sea opens, while 2Bath still lacks 1Ball.
  manager->DebugRemoveTimers();
  EXPECT_EQ(place("2Bath") + place("3Sea"), "IA");
  // From here on a wait does not begin at all, so 2Bath opens as soon as 1Ball is finished.
  SavedData::SetInt("NO_WAIT", 1);
  manager->FinishStoryTime("1Ball");
  EXPECT_EQ(place("2Bath"), "A");
}

TEST_F(StoriesTest, RememberWhichHintsWereSeen) {
  SavedData::SetString("Story_Played", "1");
  for (auto* key : {"1Ball", "2Bath", "3Sea"}) story(key, {});
  enterHouse();
  manager->StoryTimeGotShown("3Sea");
  // There is one entry for each story in order: 1 finished, 0 not seen, 2 shown. The saved text
  // had a single entry, and the missing ones are filled in.
  EXPECT_EQ(SavedData::GetString("Story_Played"), "1|0|2");
  Keys shown, notShown;
  manager->GetShownAndNotShownStoryTimes(shown, notShown);
  EXPECT_EQ(shown, Keys{"3Sea"});
  // 1Ball is in neither list, since a finished story needs no hint.
  EXPECT_EQ(notShown, Keys{"2Bath"});
  EXPECT_EQ(manager->GetFinishedStoryTimes(), Keys{"1Ball"});
  EXPECT_FALSE(manager->IsStoryTimeFinished("3Sea"));
}
