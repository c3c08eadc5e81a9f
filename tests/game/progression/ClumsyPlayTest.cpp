#include <cstdlib>

#include "engine/physics/Collider2D.h"
#include "engine/physics/Collider3D.h"
#include "engine/ui/Button.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/progression/TutorialManager.h"
#include "services/ads_analytics/AdServices.h"
#include "tests/game/progression/FirstMinutes.h"

using namespace nibbets;

namespace {

// The hand of a small child: up to three fingers that tap, hold and drag anything on the screen.
class SmallHand {
 public:
  void frame() {
    for (int i = 0; i < kFingers; ++i) move(i, fingers[i]);
  }
  void lift() {
    for (int i = 0; i < kFingers; ++i) {
      if (fingers[i].frames > 0) Input::fingerUp(kFirst + i, fingers[i].at);
      fingers[i].frames = 0;
    }
  }

 private:
  static constexpr int kFingers = 3, kFirst = 20;
  struct Finger {
    glm::vec2 at{0}, to{0};
    int frames = 0;  // until the finger is lifted
  };

  static void move(int number, Finger& finger) {
    if (finger.frames == 0) {
      if (!Random::chance(number == 0 ? 0.1f : 0.01f)) return;
      finger.at = somewhere();
      finger.to = Random::chance(0.6f) ? finger.at : somewhere();
      finger.frames = Random::range(2, finger.at == finger.to ? 12 : 90);
      return Input::fingerDown(kFirst + number, finger.at);
    }
    finger.at += (finger.to - finger.at) / static_cast<float>(finger.frames);
    --finger.frames;
    if (finger.frames > 0)
      Input::fingerMove(kFirst + number, finger.at);
    else
      Input::fingerUp(kFirst + number, finger.at);
  }

  // Mostly a place where something can be touched, since children tap what looks interesting.
  static glm::vec2 somewhere() {
    const auto screen = Screen::size();
    const glm::vec2 anywhere(Random::range(0.0f, screen.x), Random::range(0.0f, screen.y));
    std::vector<glm::vec2> things;
    const auto add = [&](const auto& parts) {
      for (auto& part : parts) {
        const auto place = Hand::pointOf(*part->object);
        if (part->object->isActiveInHierarchy() && place.x > 0 && place.y > 0 && place.x < screen.x && place.y < screen.y) things.push_back(place);
      }
    };
    switch (Random::range(0, 5)) {
      case 0: add(findAll<Button>()); break;
      case 1: add(findAll<Collider3D>()); break;
      case 2:
      case 3: add(findAll<Collider2D>()); break;
      default: break;
    }
    return things.empty() ? anywhere : Random::choice(things);
  }

  Finger fingers[kFingers];
};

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
    SmallHand child;
    for (int frame = 0; frame < static_cast<int>(seconds * 60); ++frame) {
      child.frame();
      game().frame();
      if (isInHouse() && frame % 6 == 0) look();
    }
    child.lift();
    game().frame();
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

  // ---- A grown-up puts things in order

  static Ref<UserInterfaceBase> openWindow() {
    for (auto& window : findAll<UserInterfaceBase>())
      if ((window->isOpen() || window->isMoving()) && !window.as<HatchingUI>()) return window;
    return {};
  }
  static Ref<SceneObject> closeButton(const Ref<UserInterfaceBase>& window) {
    Ref<SceneObject> last;  // the last one belongs to the question for grown-ups, which covers the window's own close button
    for (auto& button : window->object->getAllInChildren<Button>())
      if (button->object->name.starts_with("Close")) last = button->object;
    return last;
  }
  bool putInOrder() {
    waitFor([] { return !SceneTransitionManager::Instance->IsTransitionActive() && AdServices::state() != AdServices::STATE_SHOWING_AD; }, 70);
    if (Scenes::active() != "House") {
      GameManager::Instance->ChangeScene("House");
      if (!waitFor(isInHouse, 30)) return false;
    }
    game().run(3);
    if (!openUntil([] { return true; })) return false;
    for (int i = 0; i < 12 && openWindow(); ++i) {
      const auto window = openWindow();
      const auto close = closeButton(window);
      tap(close ? Hand::pointOf(*close) : Screen::size() * glm::vec2(0.5f, 0.7f));
      game().run(1);
    }
    if (const auto window = openWindow()) ADD_FAILURE() << "stays open: " << window->object->name;
    return !openWindow();
  }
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
    ASSERT_TRUE(putInOrder());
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
};

TEST_F(ClumsyPlayTest, LeavesTheFirstMinutesToBeFinished) {
  const int first = numberFrom("CLUMSY_SEED", 1), count = numberFrom("CLUMSY_SEEDS", 2);
  for (int seed = first; seed < first + count && !HasFailure(); ++seed) {
    SCOPED_TRACE("seed " + std::to_string(seed));
    playThrough(seed);
    forget();
  }
}
