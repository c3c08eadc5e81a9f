/*
 * Checks when `HiddenRewardsManager` puts rewards on its spots: by a timer in the house, after
 * time in other scenes, after a pause and after a quit. Each test fills the list of spots itself,
 * then goes in and out of a nearly empty house. Two clocks matter: `pass` moves the device's clock
 * without running a frame, while `stay` plays the game. `rewards` counts what lies in the open
 * scene.
 */
#include "tests/game/house/EconomyHouse.h"

#include "engine/scene/Templates.h"
#include "game/house/HouseController.h"
#include "game/house/places/ItemBase.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/house/things/ItemManager.h"

using namespace nibbets;

// The `HouseController` is switched off here, so the test itself reports that the saved things lie on the floor again.
class HiddenRewardsTest : public EconomyHouse {
 protected:
  HiddenRewardsTest() {
    play("Golf");
    // Goes through a copy, since removing from the list would upset a loop over it. The emptied
    // list makes the counts depend on the test's own spots alone.
    for (auto& spot : std::vector(manager().GetHiddenRewards())) manager().RemoveHiddenRewardFromList(spot);
  }
  static HiddenRewardsManager& manager() { return *HiddenRewardsManager::Instance; }
  // `more` is pasted in right after the name, so it has to begin with a comma.
  static void addSpot(const std::string& name, const std::string& more = "") {
    DataAssets::add(
        Json::parse(R"({"type": "HiddenRewardAsset", "RewardItem": {"name": "star"}, "RewardPos": [1, 2, 3], "name": ")" + name + "\"" + more + "}"));
    manager().AddHiddenRewardToList(DataAssets::find<HiddenRewardAsset>(name));
  }
  static void addSpots(int count) {
    for (int i = 0; i < count; ++i) addSpot("spot " + std::to_string(i));
  }
  void enterHouse() {
    Scenes::open("House");
    const auto house = SceneObject::create("Controller");
    // The object stays inactive until the template is set and the controller is disabled, so the
    // controller does not start up by itself.
    house->setActive(false);
    const auto controller = house->add<HouseController>();
    controller->collectableTemplate = Templates::get("house/Collectable");
    controller->setEnabled(false);
    house->setActive(true);
    HouseController::OnCollectiblesSpawned();
    frame();
  }
  void leaveHouse() { Scenes::open("Golf"); }
  void pass(double minutes) { deviceMilliseconds += static_cast<std::int64_t>(minutes * 60'000); }
  // Takes the longest steps that the game allows, to get through minutes quickly.
  void stay(int seconds) { run(seconds, Time::maximumDelta()); }
  static int rewards() { return static_cast<int>(findAll<CollectibleReward>().size()); }
};

TEST_F(HiddenRewardsTest, OneComesEveryFiveMinutesInTheHouse) {
  addSpots(3);
  enterHouse();
  stay(299);
  EXPECT_EQ(rewards(), 0);
  stay(2);
  EXPECT_EQ(rewards(), 1);
  // This makes 591 seconds in all, just short of the second reward at about 600.
  stay(290);
  EXPECT_EQ(rewards(), 1);
}

TEST_F(HiddenRewardsTest, TimeAwayIsWorthRewards) {
  addSpots(20);
  // Minutes away and the rewards expected. A map is sorted by its keys, so -10, a clock that was
  // set back, is tried first and must give nothing.
  const std::map<double, int> inOtherScenes{{0.5, 0}, {1.5, 1}, {3, 2}, {4.9, 2}, {10, 5}, {-10, 0}};
  for (auto [minutes, expected] : inOtherScenes) {
    enterHouse();
    manager().SpawnAllAvailableRewards();  // restarts the timer of the next reward
    leaveHouse();
    pass(minutes);
    enterHouse();
    EXPECT_EQ(rewards(), expected) << minutes << " minutes in another scene";
  }
  const std::map<double, int> paused{{0.7, 0}, {1, 1}, {12, 2}, {27, 3}, {60, 4}, {480, 13}, {-60, 0}};
  for (auto [minutes, expected] : paused) {
    leaveHouse();
    enterHouse();
    manager().SpawnAllAvailableRewards();
    // Clears the floor, so that only what the pause brings is counted.
    for (auto& reward : findAll<CollectibleReward>()) destroyNow(reward->object);
    manager().onPaused(true);
    pass(minutes);
    manager().onPaused(false);
    frame();
    EXPECT_EQ(rewards(), expected) << minutes << " minutes in the background";
  }
}

TEST_F(HiddenRewardsTest, ShortAbsencesCountTowardsTheNextOne) {
  addSpots(3);
  enterHouse();
  stay(10);
  leaveHouse();
  pass(40.0 / 60);
  enterHouse();
  // 10 seconds here, 40 away and 245 here make 295, just under five minutes. The next 10 bring it
  // to 305, and the reward comes.
  stay(245);
  EXPECT_EQ(rewards(), 0);
  stay(10);
  EXPECT_EQ(rewards(), 1);
}

TEST_F(HiddenRewardsTest, TheTimeSinceTheLastQuitCountsOnce) {
  // A time that cannot be read and a missing one give nothing. An hour ago gives 4, the same as an
  // hour in the background above.
  for (auto& [saved, expected] : std::map<std::string, int>{{"yesterday", 0}, {(DateTime::now() + -3600).write(Culture::device()), 4}, {"", 0}}) {
    SavedData::SetString("HiddenRewardsAppCloseTime", saved);
    destroyNow(manager().object);
    SceneObject::create("Rewards")->add<HiddenRewardsManager>();
    // `enterHouse` opens another scene, which would otherwise take the new manager with it.
    manager().object->surviveSceneChanges();
    // The assets outlast the manager, so later rounds only put them on the new list again.
    if (!DataAssets::find("spot 0"))
      addSpots(9);
    else
      for (int i = 0; i < 9; ++i) manager().AddHiddenRewardToList(DataAssets::find<HiddenRewardAsset>("spot " + std::to_string(i)));
    enterHouse();
    EXPECT_EQ(rewards(), expected) << saved;
    run(0.1);
    // The second look shows that the same absence is not paid again a moment later.
    EXPECT_EQ(rewards(), expected) << saved;
    leaveHouse();
  }
  manager().onQuit();
  EXPECT_EQ(SavedData::GetString("HiddenRewardsAppCloseTime"), DateTime::now().write(Culture::device()));
}

TEST_F(HiddenRewardsTest, EachSpotHoldsOne) {
  addSpot("slides", R"(, "SelectedSlideInLocation": "left")");
  addSpot("fades", R"(, "SelectedAnimation": "FadeIn")");
  enterHouse();
  leaveHouse();
  // Ten minutes were worth 5 rewards with twenty spots, but here there are only two spots to fill.
  pass(10);
  enterHouse();
  ASSERT_EQ(rewards(), 2);
  manager().SpawnAllAvailableRewards();
  EXPECT_EQ(rewards(), 2);
  EXPECT_EQ(logged(LogType::Log, "Available rewards spawned: 0"), 1);
  for (auto& reward : findAll<CollectibleReward>()) {
    const bool slides = reward->GetData()->id == "slides";
    // The sliding reward starts 0.9 to the left of its spot, and the fading one starts in place
    // but invisible.
    EXPECT_LT(glm::length(reward->transform->position() - glm::vec3(slides ? 0.1f : 1, 2, 3)), 0.02f);
    EXPECT_NEAR(reward->spriteRenderer->opacity(), slides ? 1 : 0, 0.02f);
  }
  HouseController::Instance->UpdateCollectablesData();  // saves the floor, as the end of the game does
  // The saved place is the spot itself, even in the middle of a slide. Otherwise the reward would
  // come back beside it.
  for (auto& reward : findAll<CollectibleReward>()) EXPECT_EQ(reward->GetData()->position, glm::vec3(1, 2, 3));
  run(3.1);
  for (auto& reward : findAll<CollectibleReward>()) {
    EXPECT_EQ(reward->transform->position(), glm::vec3(1, 2, 3));
    EXPECT_EQ(reward->spriteRenderer->opacity(), 1);
  }
}

TEST_F(HiddenRewardsTest, SomeSpotsWaitForAThingOfTheHouse) {
  addSpot("behind the lamp", R"(, "UseItemTagAsConstraint": true, "ItemTag": "lamp")");
  enterHouse();
  const auto items = SceneObject::create("Items")->add<ItemManager>();
  manager().SpawnAllAvailableRewards();
  EXPECT_EQ(rewards(), 0);
  const auto lamp = SceneObject::create("Lamp");
  // Being listed is not enough: the lamp also has to be active, as the next two attempts show.
  items->activeItemDict["lamp"] = lamp->add<ItemBase>();
  lamp->setActive(false);
  manager().SpawnAllAvailableRewards();
  EXPECT_EQ(rewards(), 0);
  lamp->setActive(true);
  manager().SpawnAllAvailableRewards();
  EXPECT_EQ(rewards(), 1);
}
