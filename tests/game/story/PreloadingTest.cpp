/*
 * Checks the order in which queued stories load and what taking a story back does to the queue.
 * The constructor gives four stories a flow graph and notes each loaded key. All ask for an item
 * that is not in the house, so they stay locked and the tests queue them by hand.
 */
#include "engine/data/Content.h"
#include "tests/game/story/StoryHouse.h"

using namespace nibbets;

class PreloadingTest : public StoryHouse {
 protected:
  PreloadingTest() {
    for (auto* key : {"1Ball", "2Bath", "3Sea", "4Moon"}) {
      story(key, {{Ask::Item, "none"}})->flowGraphName = key;
      Content::put("templates/Story Flows/" + std::string(key) + ".json", R"({"name": "flow"})");
    }
    enterHouse();
    manager->storyTimePrefabs->OnLoad.add([this](const std::string& key) { note(key); });
  }
};

TEST_F(PreloadingTest, StoriesLoadOneByOneAndWhatIsOpenedGoesFirst) {
  for (auto* key : {"1Ball", "2Bath", "3Sea"}) manager->AddStoryTimeToPreloader(key, LoadPriority::Low);
  manager->AddStoryTimeToPreloader("4Moon", LoadPriority::High);
  manager->AddStoryTimeToPreloader("2Bath", LoadPriority::High);  // this story is in the queue already and keeps its place
  EXPECT_EQ(manager->storyTimePrefabs->Get("2Bath")->State(), PreloadableState::NotStarted);
  run(0.5);
  // 4Moon overtakes 2Bath and 3Sea, but not 1Ball, which was queued first.
  EXPECT_EQ(notes, (Keys{"1Ball", "4Moon", "2Bath", "3Sea"}));
  EXPECT_FALSE(manager->storyTimePrefabs->IsLoading);
  manager->storyTimePrefabs->Get("3Sea")->GetStoryTime([this](Ref<SceneObject> flow) { note(flow->name); });
  EXPECT_EQ(notes.back(), "flow");
}

TEST_F(PreloadingTest, AStoryThatIsLockedAgainLeavesTheQueue) {
  for (auto* key : {"1Ball", "2Bath", "3Sea"}) manager->AddStoryTimeToPreloader(key, LoadPriority::Low);
  manager->SetStoryTimeAsInactive("1Ball");
  manager->SetStoryTimeAsInactive("2Bath");
  run(0.5);
  // 1Ball still reports its load, while 2Bath drops out before its turn.
  EXPECT_EQ(notes, (Keys{"1Ball", "3Sea"}));
  EXPECT_FALSE(manager->storyTimePrefabs->Get("1Ball"));

  manager->AddStoryTimeToPreloader("1Ball", LoadPriority::Low);
  destroyNow(Ref<SceneObject>(manager->object));  // the player leaves the house while the story loads
  // Nothing is expected afterwards: the run has to get through without the manager.
  run(0.5);
}
