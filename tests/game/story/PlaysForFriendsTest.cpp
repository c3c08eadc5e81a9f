/*
 * Plays the stories for two with different pairs of adults and checks that the house is free again
 * afterwards. begin puts the pair into the house and starts the story given by the test parameter.
 * One test lets it run to its end, the other skips it at growing moments.
 */
#include "engine/flow/FlowMachine.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePopUp.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;

// The stories for two adults work with any two creatures.
class PlaysForFriendsTest : public CreatureHouse, public testing::WithParamInterface<const char*> {
 protected:
  static StoryTimeManager& stories() { return *StoryTimeManager::Instance; }
  bool begin(const char* first, const char* second) {
    friends = {adult(first, {3, 0, -3}), adult(second, {5, 0, -4})};
    run(0.5);
    stories().InitTestStoryTime(GetParam());
    return runUntil([] { return stories().isStoryTimePlaying; }, 10);
  }
  // Both creatures hold nothing any more and choose again what they do.
  void expectHouseIsFree() {
    run(1);
    EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
    EXPECT_EQ(Time::scale(), 1);
    for (auto& animal : friends) {
      EXPECT_EQ(animal->behaviourState, GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI) << animal->GetAnimalKey();
      EXPECT_TRUE(animal->skinController->activeAttachments.empty()) << animal->GetAnimalKey();
    }
  }

  std::vector<Ref<Adult>> friends;
};

INSTANTIATE_TEST_SUITE_P(Stories, PlaysForFriendsTest, testing::Values("4ThePicnic", "6FirstSnow"));

TEST_P(PlaysForFriendsTest, EndsWithinAMinuteWithAnyCast) {
  ASSERT_TRUE(begin("owl", "bear"));
  const double start = Time::game();
  ASSERT_TRUE(runUntil([] { return !stories().isStoryTimePlaying; }, 60));
  // A story that breaks off early stops playing as well, so only this lower limit tells it from a
  // full run.
  EXPECT_GT(Time::game() - start, 20);
  expectHouseIsFree();
}

TEST_P(PlaysForFriendsTest, CanBeLeftAtAnyMoment) {
  ASSERT_TRUE(begin("cat", "parrot"));
  // Tries 13 moments, from 0.2 to 27.8 seconds. The first round uses the story that begin started,
  // and each later one starts it anew.
  for (double moment = 0.2; moment < 30; moment += 2.3) {
    if (!stories().isStoryTimePlaying) stories().InitTestStoryTime(GetParam());
    ASSERT_TRUE(runUntil([] { return stories().isStoryTimePlaying; }, 10)) << moment;
    run(moment);
    // The story ended by itself before this moment, so the later moments would find nothing to
    // skip either.
    if (!stories().isStoryTimePlaying) break;
    stories().activeFlowMachine->triggerCustomEvent(StoryTimePopUp::SKIP_EVENT);
    ASSERT_TRUE(runUntil([] { return !stories().isStoryTimePlaying; }, 5)) << moment;
    expectHouseIsFree();
    run(2);
  }
}
