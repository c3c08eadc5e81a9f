#pragma once

#include <random>

#include "engine/input/Input.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/golf/GolfButton.h"
#include "game/minigames/golf/GolfLoseUI.h"
#include "game/minigames/golf/GolfWinUI.h"

namespace nibbets {

// Plays golf as children of four do: taps one button after another and never holds one, whatever the ball does.
class TappingChild {
 public:
  TappingChild(SteppedGame& game, unsigned seed, double secondsOfATap = 0.2) : game(game), chance(seed), secondsOfATap(secondsOfATap) {}

  int lostBalls = 0;

  bool wins(double limit = 180) {
    const auto end = Time::game() + limit;
    while (Time::game() < end && !site().winUI->isOpen()) {
      if (site().loseUI->isOpen()) TakeAnotherBall();
      Tap();
      game.run(0.5 + 0.1 * static_cast<double>(chance() % 20));
    }
    return site().winUI->isOpen();
  }

 private:
  static Golf::GameManager& site() { return *Golf::GameManager::Instance; }

  void Tap() {
    const auto buttons = findAll<Golf::GolfButton>();
    if (buttons.empty()) return;  // a window that is about to open has switched the buttons off
    const auto place = Hand::pointOf(*buttons[chance() % buttons.size()]->object);
    Input::fingerDown(1, place);
    game.run(secondsOfATap);
    Input::fingerUp(1, place);
  }
  void TakeAnotherBall() {
    ++lostBalls;
    site().loseUI->OnClickWatchAd();
    game.runUntil([] { return site().IsBallInPlay() && !site().loseUI->isOpen(); }, 90);
  }

  SteppedGame& game;
  std::mt19937 chance;
  const double secondsOfATap;
};

}  // namespace nibbets
