#include "engine/physics/Physics2D.h"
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

struct Line {
  glm::vec2 from, to;

  float length() const { return glm::distance(from, to); }
  float distance(glm::vec2 place) const {
    if (from == to) return glm::distance(place, from);
    const auto way = to - from;
    return glm::distance(place, from + way * glm::clamp(glm::dot(place - from, way) / glm::dot(way, way), 0.0f, 1.0f));
  }
};

// What the player paints on the sheet below a picture. The stamps of the brush are remembered, since they soon disappear below the paint.
class Paint {
 public:
  glm::vec2 anyPlace() const {
    const auto place =
        glm::vec2(sheet->transform->position()) + picture->Size() * glm::vec2(Random::range(-0.45f, 0.45f), Random::range(-0.45f, 0.45f));
    const bool isFree = Physics2D::point(place, Layers::kAllButIgnored, 1).front().object == sheet;
    return isFree ? place : anyPlace();
  }

  void look() {
    for (auto& stamp : findAll<DrawRect>()) {
      const bool isLine = stamp->spriteRenderer->sprite == ColoringController::Instance->drawRectangleSprite;
      const auto half = isLine ? stamp->transform->toWorld({kStamp / 2, 0, 0}) - stamp->transform->position() : glm::vec3(0);
      lines.push_back({stamp->transform->position() - half, stamp->transform->position() + half});
    }
  }
  bool isAt(glm::vec2 place) const {
    return std::ranges::any_of(lines, [&](auto& line) { return line.distance(place) < kBrush; });
  }
  bool hasLineBeside(const Line& stroke) const {
    return std::ranges::any_of(
        lines, [&](auto& line) { return line.length() > kBrush && std::max(stroke.distance(line.from), stroke.distance(line.to)) > kBrush; });
  }

 private:
  static constexpr float kStamp = 1.28f;  // the length of a stamp, before it is stretched to a line
  static constexpr float kBrush = 0.24f;  // the width of the small one

  const Ref<Picture> picture = find<Picture>();
  const Ref<SceneObject> sheet = picture->pictureCanvas;
  std::vector<Line> lines;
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
  // What was pressed last may lead into another game a moment later. While a window opens, nothing can be pressed.
  void settle() {
    const auto isCalm = [] {
      return !AdServices::IsShowing() && !SceneTransitionManager::Instance->IsTransitionActive() && find<EventSystem>()->isEnabled();
    };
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
    SmallHand hand(game(), tablet, diary, 1);
    for (int tap = 0; tap < kTaps && isInGame(); ++tap) {
      if (const auto button = anyButton()) {
        const auto name = button->path();
        const auto place = InSight::placeOf(*button);
        button->add<ClickCounter>();
        ClickCounter::clicks = 0;
        hand.make({"taps " + name, Gesture::at(place), {}});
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
    SmallHand hand(game(), tablet, diary, 1);
    constexpr int kSwipes = 6;
    constexpr float kFlight = 0.45f;
    ASSERT_TRUE(game().runUntil([] { return PetsRacing::GameManager::Instance->gameStarted; }, 20));
    const auto& player = *PetsRacing::GameManager::Instance->GetPlayerNibbet();
    const auto height = [&] { return player.transform->position().y; };
    for (int swipe = 0; swipe < kSwipes && !player.IsOut(); ++swipe) {
      const float side = Random::chance(0.5f) ? 1 : -1;
      const auto from = Screen::size() * glm::vec2(0.4f, 0.5f - 0.3f * side), to = from + Screen::size() * glm::vec2(0, 0.15f * side);
      const float before = height();
      const bool isFirst = !PetsRacing::GameManager::Instance->playerHasHopped;  // waits for a raft, also while the finger swipes anew
      hand.make({"swipes", Gesture::at(from), Gesture::at(to), Random::range(0.05f, 0.3f)});
      if (player.IsJumping()) {
        hand.rest(kFlight);
        EXPECT_TRUE(isFirst || (height() - before) * side > 0) << "The creature does not hop where the finger goes";
      }
      hand.rest(Random::range(0.0f, 0.5f));
    }
    hand.lift();
  }
  // Each stroke is painted to its end, and no line leads to the heel of the hand.
  void expectStrokes() {
    constexpr int kStrokes = 5;
    auto& drawing = *ColoringController::Instance;
    std::optional<Gesture> next;
    SmallHand hand(game(), tablet, diary, 1, [&](int) { return std::exchange(next, std::nullopt); });
    if (!drawing.isGamePlay) find<DrawingUI>()->ClickPicture(0, 0);
    drawing.SetBrush(ColoringController::Small);
    hand.rest(0.5f);
    const auto onScreen = [&](glm::vec2 place) { return Gesture::at(drawing.gameCamera->worldToScreen({place, 0})); };
    for (int i = 0; i < kStrokes; ++i) {
      Paint paint;
      const Line stroke{paint.anyPlace(), paint.anyPlace()};
      next = {"paints", onScreen(stroke.from), onScreen(stroke.to), Random::range(0.03f, 0.4f)};
      for (float seconds = 0; seconds < 1.2f; paint.look()) seconds += hand.play();
      for (float share = 0; share <= 1; share += 0.25f)
        EXPECT_TRUE(paint.isAt(glm::mix(stroke.from, stroke.to, share))) << share << " of the stroke is missing";
      EXPECT_FALSE(paint.hasLineBeside(stroke)) << "There is more than the stroke";
    }
    hand.lift();
  }
  void expectColoursToAnswer() {
    SmallHand hand(game(), tablet, diary, 1);
    int presses = 0;
    const auto listener = Golf::InteractablesHandler::OnButtonDown.add([&](auto&) { ++presses; });
    for (auto& button : findAll<Golf::GolfButton>()) {
      const int before = presses;
      hand.make({"taps " + button->object->name, Gesture::at(InSight::placeOf(*button->object)), {}});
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
