#include <cstdlib>

#include "engine/physics/Collider2D.h"
#include "engine/physics/Collider3D.h"
#include "engine/ui/Button.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/progression/TutorialManager.h"
#include "tests/game/play/GrownUp.h"
#include "tests/game/play/InSight.h"
#include "tests/game/play/SmallHand.h"
#include "tests/game/progression/FirstMinutes.h"

using namespace nibbets;

namespace {

// Mostly a place where something can be touched, since children tap what looks interesting.
glm::vec2 somewhere() {
  const auto anywhere = Screen::size() * glm::vec2(Random::unit(), Random::unit());
  std::vector<glm::vec2> things;
  const auto add = [&](const auto& found) {
    for (auto& thing : found) things.push_back(InSight::placeOf(*thing));
  };
  switch (Random::range(0, 5)) {
    case 0: add(InSight::all<Button>()); break;
    case 1: add(InSight::all<Collider3D>()); break;
    case 2:
    case 3: add(InSight::all<Collider2D>()); break;
    default: break;
  }
  return things.empty() ? anywhere : Random::choice(things);
}

// What one of three fingers does next: it taps, holds or drags anything on the screen. The first one acts much more often.
std::optional<Gesture> anything(int finger) {
  if (!Random::chance(finger == 0 ? 0.1f : 0.01f)) return {};
  const auto from = somewhere(), to = Random::chance(0.6f) ? from : somewhere();
  if (from == to) return Gesture{"taps", Gesture::at(from), {}, Random::range(0.03f, 0.2f)};
  return Gesture{"drags", Gesture::at(from), Gesture::at(to), Random::range(0.03f, 1.5f)};
}

int numberFrom(const char* variable, int usual) {
  const char* text = std::getenv(variable);
  return text ? std::atoi(text) : usual;
}

}  // namespace

// A small child taps and drags all over the screen during the first minutes, and then a grown-up goes on. That must work:
// nothing is lost or given twice, no hand points at nothing, and no window stays open for ever.
class ClumsyPlayTest : public FirstMinutes {
 protected:
  static bool isInHouse() {
    return Scenes::active() == "House" && HouseController::Instance && !SceneTransitionManager::Instance->IsTransitionActive();
  }

  // All stars that the player ever had: those left, and the price of each reward.
  static int starsEver() {
    auto& purse = *CurrencyManager::Instance;
    const int rewardsEver = purse.GetRewardCurrencyCollected();
    int all = purse.GetCurrencyAmount("star");
    for (int i = 0; i < rewardsEver; ++i) {
      purse.SetRewardCurrencyCollected(i);
      all += purse.GetNeededStarsForNextReward();
    }
    purse.SetRewardCurrencyCollected(rewardsEver);
    return all;
  }

  void sitDown(int seed) {
    begin("House");
    Random::seed(static_cast<std::uint64_t>(seed));
    destroy(Ref<SceneObject>(HiddenRewardsManager::Instance->object));  // hidden rewards would add more stars
    lastBottles = bottles();
  }

  void playWildly(float seconds) {
    SmallHand child(game(), {}, diary, 3, anything);
    for (int frame = 0; frame < static_cast<int>(seconds * 60); ++frame) {
      child.play();
      if (isInHouse() && frame % 6 == 0) look();
    }
    child.lift();
  }

  static std::ptrdiff_t bottles() {
    return machine()->GetActiveBottleCount() + std::ranges::count_if(house().foodItems, [](auto& food) { return static_cast<bool>(food); });
  }

  // Checks what must hold at every moment.
  void look() {
    for (auto& hand : findAll<ActionHint>()) {
      if (!hand->IsShown || hand->HasTarget()) continue;
      game().frame();  // the hand may need a frame to notice that its target is gone
      EXPECT_FALSE(hand && hand->IsShown) << "a hand points at nothing";
    }
    const auto now = bottles(), before = std::exchange(lastBottles, now);
    const auto little = baby();
    if (!little) return;
    const auto& tutorial = *TutorialManager::Instance;
    const auto shows = [](const Ref<ActionHint>& hand) { return hand && hand->IsShown; };
    EXPECT_TRUE(!shows(tutorial.feedBabyKidActionHint) || little->state == BabyAnimal::State::AskingForFood) << "the baby wants no milk";
    EXPECT_TRUE(!shows(tutorial.growAnimalActionHint) || little->readyToGrowUp()) << "the baby is too young";
    // The number of bottles falls only when the baby drinks one, and rises only when all three are gone and new ones come.
    const bool isEaten = now == before - 1 && little->state == BabyAnimal::State::Eating;
    const bool isNew = now == 3 && before == 0;
    EXPECT_TRUE(now == before || isEaten || isNew) << now << " bottles after " << before;
  }

  // ---- A grown-up goes on

  void expectToBeFree() {
    if (HatchingUI::IsOpen() || !waitFor([] { return !ItemManager::Instance->isOpeningItem; }, 30)) return;
    EXPECT_TRUE(waitFor([] { return TouchControls::Instance->touchesEnabled(); }, 10));
    EXPECT_TRUE(CanvasReferences::Instance->graphicRaycaster->receivesHits);
    EXPECT_TRUE(CanvasReferences::Instance->eventSystem->isEnabled());
  }

  bool bringUp() {
    for (int i = 0; i < 600 && stage() == AnimalManager::Baby; ++i) {
      if (baby()->readyToGrowUp())
        letItGrow();
      else if (baby()->state == BabyAnimal::State::AskingForFood && (machine()->GetActiveBottleCount() || !house().foodItems.empty()))
        bringMilk();
      else
        game().run(1);
    }
    return stage() == AnimalManager::Kid;
  }

  bool hatch() {
    if (stage() == AnimalManager::Egg && !HatchingUI::IsOpen()) return false;
    return hatchTheEgg();
  }
  bool findTheMachine() {
    return (house().IsMilkMachineUnlocked() || waitFor([] { return rewards() > 0 || HatchingUI::IsOpen(); })) && openTheBox();
  }

  // Plays wildly, sometimes with a kill of the game in between, and puts things in order afterwards.
  void disturb(float seconds) {
    playWildly(seconds);
    if (Random::chance(0.4f)) {
      const int next = Random::range(1, 1'000'000);
      kill();
      pass(next % 1000);
      sitDown(next);
      playWildly(5);
    }
    GrownUp grownUp(game());
    ASSERT_TRUE(grownUp.putInOrder()) << grownUp.complaint;
    expectToBeFree();
  }

  void playThrough(int seed) {
    std::filesystem::remove_all(disk.path);
    std::filesystem::create_directories(disk.path);
    sitDown(seed);
    const auto boxes = ItemManager::Instance->activeItemBoxList.size();
    constexpr int kGift = 25;  // the stars of an advertisement or of the shop's gift, which the child may have got

    disturb(Random::range(5.0f, 40.0f));
    ASSERT_TRUE(hatch());
    disturb(Random::range(5.0f, 40.0f));
    ASSERT_TRUE(findTheMachine());
    EXPECT_EQ(starsEver() % kGift, 3);
    disturb(Random::range(5.0f, 60.0f));
    ASSERT_TRUE(bringUp());
    disturb(20);
    EXPECT_TRUE(seeItWalk());

    EXPECT_EQ(AnimalManager::Instance->GetUnlockedAnimals(), std::vector<std::string>{"cat"});
    EXPECT_TRUE(openUntil([] { return true; }));
    EXPECT_TRUE(waitFor([] { return house().collectibleRewards.empty(); }, 60));
    game().run(5);
    EXPECT_EQ(starsEver() % kGift, 6);
    const auto opened = static_cast<int>(boxes - ItemManager::Instance->activeItemBoxList.size());
    EXPECT_EQ(rewards() + opened, CurrencyManager::Instance->GetRewardCurrencyCollected());
  }

  std::ptrdiff_t lastBottles = 0;
  Diary diary;
};

TEST_F(ClumsyPlayTest, LeavesTheFirstMinutesToBeFinished) {
  const int first = numberFrom("CLUMSY_SEED", 1), count = numberFrom("CLUMSY_SEEDS", 2);
  for (int seed = first; seed < first + count && !HasFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    playThrough(seed);
    if (HasFailure()) GTEST_FAIL() << diary;
    forget();
  }
}
