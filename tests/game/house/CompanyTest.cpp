/*
 * Measures how much of the time the only adult cat is inside the camera's view in the House scene
 * while nobody touches anything. Each test starts from a save written by `enterAfter`, then either
 * samples ten simulated minutes or plays one story and watches the half minute after it. The cat's
 * choices differ from run to run, so the checks compare shares and counts of tries.
 */
#include "engine/draw/Camera.h"
#include "engine/flow/FlowMachine.h"
#include "engine/input/Screen.h"
#include "game/creatures/Adult.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/story/StoryTimeDataConverter.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/house/Sittings.h"

using namespace nibbets;

// A small child who opens the game should see a creature: the only adult does what it likes, but mostly within the first view.
class CompanyTest : public Sittings {
 protected:
  void enterAfter(const char* stories, int tutorialStage = 6) {
    isFirst = true;
    begin("House", [&] {
      SavedData::SetInt("Completed_Tutorial", tutorialStage);
      SavedData::SetInt("ST_con", StoryTimeDataConverter::CURRENT_VERSION);
      SavedData::SetString("Story_Played", stories);
      for (const char* thing : {"nursery_milk_machine_unlocked", "nursery_lamp_unlocked"}) SavedData::SetInt(thing, 1);
      SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    });
  }
  static bool isSeen() {
    const auto cat = findObject("cat_ADULT")->get<Adult>();
    // The middle of the skeleton decides, so a cat that is half outside can still count. Height is
    // ignored.
    const float x = Camera::main()->worldToScreen(cat->skeletonAnimation->bounds().center()).x;
    return x > 0 && x < static_cast<float>(Screen::width());
  }
  // The share of the next ten minutes in which the cat is seen, while nobody touches anything.
  float shareSeen() {
    // 1200 moments of half a second are 600 seconds. Seen in 900 of them, the share is 0.75, which
    // passes.
    constexpr int kMoments = 1200;
    int seen = 0;
    for (int i = 0; i < kMoments; ++i) {
      game().run(0.5, 0.1);
      seen += isSeen();
    }
    return static_cast<float>(seen) / kMoments;
  }
  bool staysAfter(const std::string& story) {
    auto& stories = *StoryTimeManager::Instance;
    stories.InitTestStoryTime(story);
    EXPECT_TRUE(game().runUntil([&] { return stories.isStoryTimePlaying; }, 10));
    EXPECT_TRUE(game().runUntil([&] { return !stories.isStoryTimePlaying; }, 90));
    game().run(1);
    // The wait ends early once the cat is out of view, so true means that it never left within 30
    // seconds.
    return !game().runUntil([] { return !isSeen(); }, 30);
  }
};

class AtHomeTest : public CompanyTest, public testing::WithParamInterface<const char*> {};

TEST_P(AtHomeTest, TheOnlyGrownUpIsMostlyInTheFirstPicture) {
  constexpr float kMostly = 0.7f;  // the average is four fifths
  enterAfter(GetParam());
  EXPECT_GT(shareSeen(), kMostly);
  close();
  pass(86400);
  // No save is written this time, so the cat is met again a day (86400 seconds) later.
  begin("House");
  EXPECT_GT(shareSeen(), kMostly) << "on the next day";
}

INSTANTIATE_TEST_SUITE_P(BeforeAndAfterTheKitchenOpens, AtHomeTest, testing::Values("1", "1|1"));

TEST_F(CompanyTest, TheHeroStaysForAWhileAfterTheFirstStories) {
  constexpr int kTries = 5;
  const struct {
    const char *before, *story;
    int tutorialStage;
  } cases[] = {{"", "1TheMoonLamp", 4}, {"1", "2SmellOfPancakes", 6}};
  for (auto& [before, story, tutorialStage] : cases) {
    int stays = 0;
    for (int i = 0; i < kTries; ++i) {
      enterAfter(before, tutorialStage);
      stays += staysAfter(story);
      forget();
    }
    // One try of the five may fail.
    EXPECT_GE(stays, kTries - 1) << story;
  }
}
