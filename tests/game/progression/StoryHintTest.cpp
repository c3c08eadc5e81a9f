#include "engine/data/Content.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The stars in the house that offer stories, a few at a time.
class StoryHintTest : public PlayingTest {
 protected:
  // Adds so many stories that can be played at once, next to each other.
  void playWithStories(int count) {
    auto table = Json::array();
    auto rows = Json::array();
    for (int i = 1; i <= count; ++i) {
      const auto key = std::to_string(i) + "Tale";
      rows.add(Json::object().set("Key", key).set("Value", key).set("Guid", key));
      table.add(Json::object()
                    .set("type", "StoryTimeScriptableObject")
                    .set("name", key)
                    .set("isLive", true)
                    .set("hintPos", Json::array().add(i * 2 - 6).add(-1).add(0))
                    .set("price", Json::array().add(Json::object().set("type", "Currency").set("value", "reward/1"))));
    }
    table.add(Json::object().set("type", "StoryTimeManagerData").set("name", "stories").set("storyTimeDict", rows));
    Content::put("assets/stories.json", table.dump());
    play("House");
  }
  static HintManager& hints() { return *HintManager::Instance; }
  static StoryTimeManager& stories() { return *StoryTimeManager::Instance; }
  std::string offered() {
    run(0.1);
    std::string keys;
    for (auto& hint : findAll<StorytimeHint>(Inactive::Include)) keys += hint->StKey.substr(0, 1);
    return keys;
  }
};

TEST_F(StoryHintTest, AsManyNewOnesAsThereAreRooms) {
  playWithStories(6);
  EXPECT_EQ(offered(), "12");
  StoryTimeManager::OnStoryTimeUnlocked("6Tale");
  EXPECT_EQ(offered(), "12");
  stories().SetStoryTimeAsInactive("1Tale");
  EXPECT_EQ(offered(), "23");
  stories().SetStoryTimeAsActive("1Tale");  // this story was offered before, but there is no room for a third one
  EXPECT_EQ(offered(), "23");

  // A hand points at a story while the player can pay for it, and stays where it is when another story is offered.
  CurrencyManager::Instance->ChangeCurrency("reward", 1, false);
  const auto hand = TutorialManager::Instance->clickStoryActionHint;
  EXPECT_TRUE(hand);
  stories().SetStoryTimeAsInactive("3Tale");
  EXPECT_EQ(offered(), "21");
  EXPECT_TRUE(hand);
  CurrencyManager::Instance->ChangeCurrency("reward", -1, false);
  EXPECT_EQ(offered(), "21");
  EXPECT_FALSE(hand);
  stories().SetStoryTimeAsActive("3Tale");

  changeTo("_StartScene");  // leaving the house must not offer a story
  changeTo("House");
  EXPECT_EQ(offered(), "123");
}

TEST_F(StoryHintTest, AStarOpensTheStory) {
  playWithStories(2);
  const auto hint = hints().GetStoryHint("1Tale");
  ASSERT_TRUE(hint);
  EXPECT_FALSE(hint->GetEvaluatePrice());
  hand.tap(*hint->child);
  run(1);
  EXPECT_TRUE(hint->IsShown);

  CurrencyManager::Instance->ChangeCurrency("reward", 1, false);
  EXPECT_TRUE(hint->GetEvaluatePrice());
  EXPECT_TRUE(TutorialManager::Instance->clickStoryActionHint);
  hand.tap(*hint->child);
  EXPECT_TRUE(stories().isStoryTimeStarting);
  EXPECT_FALSE(TouchControls::Instance->touchesEnabled());
  hints().OpenStoryInstantly("2Tale", {});    // ignored, since another story is opening
  stories().SetStoryTimeAsInactive("1Tale");  // removes the hint of the story that is opening
  expectError("the story 1Tale");             // the story has no flow
  run(6);
  EXPECT_FALSE(stories().isStoryTimeStarting);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
  EXPECT_EQ(CurrencyManager::Instance->GetCurrencyAmount("reward"), 1);  // the price has been returned
  EXPECT_EQ(CurrencyManager::Instance->GetLostCurrencyString(), "");
}
