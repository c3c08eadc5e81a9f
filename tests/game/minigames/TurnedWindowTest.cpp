/*
 * Checks that a game looks the same after the window was turned from wide to upright and back.
 * Each scene is loaded in the wide window and brought to a point where play is under way. One
 * picture is taken before the two turns and one after them. Both are reduced to mean colours of
 * horizontal bands, and the mean distance between these must stay small.
 */
#include "engine/draw/Window.h"
#include "engine/input/Screen.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/creative/hats/GameController.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/constructor/GameManager.h"
#include "game/minigames/constructor/LevelMapManager.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/racing/GameManager.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

// The device is turned upright and back again in the middle of a game.
class TurnedWindowTest : public PlayingTest, public testing::WithParamInterface<const char*> {
 protected:
  static constexpr glm::ivec2 kWide{640, 360}, kUpright{360, 640};
  static constexpr int kBands = 12;
  using Bands = std::array<glm::vec3, kBands>;  // the mean colours of a picture, from bottom to top

  // The offscreen window and its wide size come before the scene, so that the game starts in the
  // same shape to which it later returns.
  void SetUp() override {
    Window::open(Window::Kind::Offscreen);
    Screen::setSize(kWide.x, kWide.y);
    SavedData::Init();
    SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
    play(GetParam());
    ASSERT_TRUE(runUntil([] { return !SceneTransitionManager::Instance->IsTransitionActive(); }, 10));
    begin(GetParam());
    run(2);
  }
  // JumperV3 has no branch because it needs no step of its own here. A new scene that waits for a
  // choice by the player needs one, or the pictures would show its menu and not its play.
  void begin(const std::string& scene) {
    if (scene == "PetsRacing") {
      ASSERT_TRUE(runUntil([] { return PetsRacing::GameManager::Instance->gameStarted; }, 10));
    } else if (scene == "Golf") {
      ASSERT_TRUE(runUntil([] { return Golf::GameManager::Instance->IsBallInPlay(); }, 30));
    } else if (scene == "Constructor") {
      using namespace ConstructorMinigame;
      LevelMapManager::Instance->levels.front()->onPointerClick({});
      ASSERT_TRUE(runUntil([] { return ConstructorMinigame::GameManager::Instance->minigameState == MinigameState::InProgress; }, 30));
    } else if (scene == "Drawing") {
      find<DrawingUI>()->ClickPicture(0, 0);
    } else if (scene == "HatDecoration") {
      hand.tap(*HatDecoration::HatUI::Instance->hatSelectionContent->transform->child(0)->object);
    }
  }
  void turn(glm::ivec2 window) {
    Screen::setSize(window.x, window.y);
    run(2);
  }
  // The mean colours of whole bands hardly change when creatures breathe and rafts drift.
  static Bands look() {
    const auto picture = Window::screenshot();
    const int width = Screen::width(), height = Screen::height();
    Bands bands{};
    for (int y = 0; y < height; ++y)
      for (int x = 0; x < width; ++x) {
        const auto pixel = picture->pixel(x, y);
        // With a height of 360, rows 0 to 29 fall into band 0 and row 359 into 359 * 12 / 360 =
        // 11, so the index stays below kBands.
        bands[static_cast<std::size_t>(y * kBands / height)] += glm::vec3(pixel.r, pixel.g, pixel.b);
      }
    // A band holds width * height / kBands pixels, 640 * 360 / 12 = 19200 here, and its sum is
    // divided by that number.
    for (auto& band : bands) band *= static_cast<float>(kBands) / static_cast<float>(width * height);
    return bands;
  }
  // The result is in steps of colour: if every band differs by 10 in red alone, it is 10.
  static float difference(const Bands& one, const Bands& other) {
    float sum = 0;
    for (std::size_t i = 0; i < kBands; ++i) sum += glm::length(one[i] - other[i]);
    return sum / kBands;
  }
};

TEST_P(TurnedWindowTest, ShowsTheSameAgain) {
  const auto before = look();
  turn(kUpright);
  turn(kWide);
  EXPECT_LT(difference(before, look()), 25);  // a camera that stayed where the upright window had moved it gave 56
}

INSTANTIATE_TEST_SUITE_P(EachGame, TurnedWindowTest, testing::Values("JumperV3", "PetsRacing", "Golf", "Constructor", "Drawing", "HatDecoration"),
                         [](const auto& info) { return std::string(info.param); });
