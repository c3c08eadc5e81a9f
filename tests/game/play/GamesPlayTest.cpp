#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/MinigameManager.h"
#include "tests/game/house/Sittings.h"
#include "tests/game/play/FullHouse.h"
#include "tests/game/play/GrownUp.h"
#include "tests/game/play/WildChild.h"

using namespace nibbets;

namespace {

// Listens to the clicks of a button.
class ClickCounter : public Component, public ClickHandler {
 public:
  static inline int clicks = 0;
  void onPointerClick(const PointerEvent&) override { ++clicks; }
  static void describe(Type<ClickCounter>&) {}
};

}  // namespace

// A child plays wildly in each mini-game. After that all buttons have their size and answer also a finger that slides, and the way
// home is open.
class GamesPlayTest : public Sittings, public testing::WithParamInterface<Minigame> {
 protected:
  using Sizes = std::map<std::uint64_t, float>;

  GamesPlayTest() {
    isFirst = false;
    begin("House", [] { FullHouse::save(); });
    FullHouse::decorate();
  }

  void enterGame() {
    game().runUntil([] { return MinigameManager::Instance->LoadMinigame(GetParam(), "", false); });
    game().runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); });
  }
  static bool isInGame() { return Scenes::active() != "House" && !SceneTransitionManager::Instance->IsTransitionActive(); }

  void playWildly(float seconds) {
    WildChild child(game(), tablet, diary);
    child.play(seconds, [] {});
    child.lift();
    game().run(1);
  }

  // The objects that players press, with all that is below them.
  static Sizes sizes() {
    Sizes all;
    for (auto& button : findAll<PointerDownHandler>())
      for (auto& part : button.as<Component>()->object->getAllInChildren<UiRect>()) all[part.id()] = part->transform->localScale().x;
    return all;
  }

  static bool isOnTop(const SceneObject& button) {
    const auto elements = find<EventSystem>()->elementsUnder(InSight::placeOf(button));
    const auto touched = elements.empty() ? Ref<ClickHandler>() : elements.front()->getInParents<ClickHandler>();
    return touched && touched == button.get<ClickHandler>();
  }
  static Ref<SceneObject> anyButton() {
    const auto buttons = InSight::all<Component>([](auto& part) { return dynamic_cast<ClickHandler*>(&part) && isOnTop(*part.object); });
    return buttons.empty() ? Ref<SceneObject>() : Random::choice(buttons);
  }

  void expectButtonsToAnswer() {
    constexpr int kTaps = 3;
    SmallHand hand(game(), tablet, 1);
    for (int tap = 0; tap < kTaps && isInGame(); ++tap) {
      if (const auto button = anyButton()) {
        const auto name = button->path();
        const auto place = InSight::placeOf(*button);
        diary.note("taps " + name);
        button->add<ClickCounter>();
        ClickCounter::clicks = 0;
        hand.make({"", [place] { return place; }, {}});
        hand.rest(0.05f);
        EXPECT_GT(ClickCounter::clicks, 0) << name << " does not answer";
      }
      hand.rest(1);
    }
    hand.lift();
  }

  const Tablet tablet = Tablet::number(static_cast<int>(GetParam()));
  Diary diary;
};

TEST_P(GamesPlayTest, TheGameAnswersAfterAWildPlay) {
  constexpr int kRounds = 2;
  for (int round = 1; round <= kRounds && !HasFailure(); ++round) {
    enterGame();
    const auto before = sizes();
    playWildly(6);
    EXPECT_TRUE(TouchControls::Instance->activeTouches.empty());
    for (auto& [id, size] : sizes()) EXPECT_TRUE(!before.contains(id) || size > 0.87f * before.at(id)) << "a button stays small";
    expectButtonsToAnswer();
  }
  GrownUp grownUp(game());
  EXPECT_TRUE(grownUp.putInOrder()) << grownUp.complaint;
  if (HasFailure()) GTEST_FAIL() << diary;
}

INSTANTIATE_TEST_SUITE_P(Games, GamesPlayTest, testing::ValuesIn(ALL_MINIGAMES), [](auto& info) { return NameOf(info.param); });
