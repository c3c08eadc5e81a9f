#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/golf/GolfButton.h"
#include "game/minigames/golf/InteractablesHandler.h"
#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/PlayerNibbet.h"
#include "services/ads_analytics/AdServices.h"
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
// home is open. Each game has another tablet, which also depends on NIBBETS_SEED.
class GamesPlayTest : public Sittings, public testing::WithParamInterface<Minigame> {
 protected:
  using Sizes = std::map<std::uint64_t, float>;

  GamesPlayTest() {
    isFirst = false;
    begin("House", [] { FullHouse::save(); });
    FullHouse::decorate();
    tablet = Tablet::number(Random::range(0, 12));
  }

  void enterGame() {
    game().runUntil([] { return MinigameManager::Instance->LoadMinigame(GetParam(), "", false); });
    settle();
  }
  static bool isInGame() { return Scenes::active() != "House"; }

  void playWildly(float seconds) {
    WildChild child(game(), tablet, diary);
    child.play(seconds, [] {});
    child.lift();
    settle();
  }
  // What was pressed last may lead into another game a moment later.
  void settle() {
    const auto isCalm = [] { return !AdServices::IsShowing() && !SceneTransitionManager::Instance->IsTransitionActive(); };
    for (int changes = 0; changes < 3; ++changes) {
      game().runUntil(isCalm);
      game().run(1);
      if (isCalm()) return;
    }
  }

  // What players press, with all that is below.
  static std::vector<Ref<UiRect>> parts() {
    std::vector<Ref<UiRect>> all;
    for (auto& button : findAll<PointerDownHandler>()) button.as<Component>()->object->collectBelow(all, Inactive::Skip);
    return all;
  }
  static Sizes sizes() {
    Sizes all;
    for (auto& part : parts()) all[part.id()] = part->transform->localScale().x;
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
        hand.make({"", Gesture::at(place), {}});
        hand.rest(0.05f);
        const bool isCovered = !button || !isOnTop(*button);  // by a window that has opened meanwhile
        EXPECT_TRUE(ClickCounter::clicks > 0 || isCovered) << name << " does not answer";
      }
      settle();
    }
    hand.lift();
  }

  // ---- What a child expects of single games

  // The direction of a swipe counts, not where it is on the picture, and also when it begins in the air.
  void expectHops() {
    SmallHand hand(game(), tablet, 1);
    constexpr int kSwipes = 6;
    constexpr float kFlight = 0.45f;
    ASSERT_TRUE(game().runUntil([] { return PetsRacing::GameManager::Instance->gameStarted; }, 20));
    const auto& player = *PetsRacing::GameManager::Instance->GetPlayerNibbet();
    const auto height = [&] { return player.transform->position().y; };
    for (int swipe = 0; swipe < kSwipes && !player.IsOut(); ++swipe) {
      const float side = Random::chance(0.5f) ? 1 : -1;
      const auto from = Screen::size() * glm::vec2(0.4f, 0.5f - 0.3f * side), to = from + Screen::size() * glm::vec2(0, 0.15f * side);
      const float before = height();
      hand.make({"", Gesture::at(from), Gesture::at(to), Random::range(0.05f, 0.3f)});
      if (player.IsJumping()) {
        hand.rest(kFlight);
        EXPECT_GT((height() - before) * side, 0) << "The creature does not hop where the finger goes";
      }
      hand.rest(Random::range(0.0f, 0.5f));
    }
    hand.lift();
  }
  void expectStrokes() {
    SmallHand hand(game(), tablet, 1);
    if (!ColoringController::Instance->isGamePlay) find<DrawingUI>()->ClickPicture(0, 0);
    hand.rest(0.5f);
    const auto from = InSight::placeOf(*find<Picture>()->object), to = from + Screen::size().y * glm::vec2(0.1f, 0.15f);
    const glm::vec2 end = ColoringController::Instance->gameCamera->screenToWorld({to, 0});
    hand.make({"", Gesture::at(from), Gesture::at(to), Random::range(0.03f, 0.2f)});
    const auto dabs = findAll<DrawRect>();
    EXPECT_TRUE(std::ranges::any_of(dabs, [&](auto& dab) { return glm::distance(glm::vec2(dab->transform->position()), end) < 0.1f; }))
        << "The end of a stroke is missing";
    hand.lift();
  }
  void expectColoursToAnswer() {
    SmallHand hand(game(), tablet, 1);
    int presses = 0;
    const auto listener = Golf::InteractablesHandler::OnButtonDown.add([&](auto&) { ++presses; });
    for (auto& button : findAll<Golf::GolfButton>()) {
      const int before = presses;
      hand.make({"", Gesture::at(InSight::placeOf(*button->object)), {}});
      EXPECT_GT(presses, before) << button->object->name << " does not answer";
    }
    Golf::InteractablesHandler::OnButtonDown.remove(listener);
    hand.lift();
  }

  Tablet tablet;
  Diary diary;
};

TEST_P(GamesPlayTest, TheGameAnswersAfterAWildPlay) {
  constexpr int kRounds = 2;
  for (int round = 1; round <= kRounds && !HasFailure(); ++round) {
    enterGame();
    if (GetParam() == Minigame::PetsRacing) expectHops();
    if (GetParam() == Minigame::Drawing) expectStrokes();
    const auto before = sizes();
    playWildly(6);
    EXPECT_TRUE(TouchControls::Instance->activeTouches.empty());
    for (auto& part : parts())
      EXPECT_TRUE(!before.contains(part.id()) || part->transform->localScale().x > 0.87f * before.at(part.id()))
          << part->object->path() << " is too small";
    expectColoursToAnswer();
    expectButtonsToAnswer();
  }
  GrownUp grownUp(game());
  EXPECT_TRUE(grownUp.putInOrder()) << grownUp.complaint;
  if (HasFailure()) GTEST_FAIL() << diary;
}

INSTANTIATE_TEST_SUITE_P(Games, GamesPlayTest, testing::ValuesIn(ALL_MINIGAMES), [](auto& info) { return NameOf(info.param); });
