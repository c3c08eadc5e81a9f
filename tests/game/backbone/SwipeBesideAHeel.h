#pragma once

#include <numbers>

#include <gtest/gtest.h>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/testkit/SteppedGame.h"

namespace nibbets {

// A finger that swipes over the house, and the heel of the same hand beside it.
struct SwipeBesideAHeel {
  const char* heel;
  double later = 0;       // seconds from the finger to the heel
  float trembles = 0;     // pixels
  float movesAlong = 0;   // the share of the finger's way
  double isLifted = 0.4;  // seconds after the finger came down

  static const std::vector<SwipeBesideAHeel>& all() {
    static const std::vector<SwipeBesideAHeel> cases{{"was there before", -0.6},
                                                     {"comes down at the same time"},
                                                     {"comes down after the finger", 0.1},
                                                     {"comes down late", 0.2},
                                                     {"only brushes the house", 0.1, 0, 0, 0.2},
                                                     {"trembles", 0.05, 2},
                                                     {"was there before, and trembles", -0.6, 2},
                                                     {"moves along a little", 0.05, 1, 0.3f},
                                                     {"was there before, and moves along a little", -0.6, 1, 0.3f}};
    return cases;
  }

  // Swipes with each heel, on quick and slow devices, and expects that the house follows the finger.
  static void tryAll(SteppedGame& game, glm::vec2 from) {
    constexpr float kWay = 0.25f, kAlmostAll = 0.1f;
    const auto view = [] { return Camera::main()->transform->position().x; };
    for (const glm::ivec2 size : {glm::ivec2(1280, 720), glm::ivec2(2560, 1600)}) {
      Screen::setSize(size.x, size.y);
      game.run(0.5);
      for (const double pictures : {60, 20})
        for (auto& hand : all())
          for (const float way : {-kWay, kWay}) {
            const float before = view();
            hand.swipe(game, from, way, pictures);
            const float width = 2 * Camera::main()->size * Camera::main()->aspect();
            EXPECT_NEAR((before - view()) / (way * width), 1, kAlmostAll)
                << "The heel " << hand.heel << ", at " << pictures << " pictures a second, " << size.x << " pixels wide, by " << way;
          }
    }
  }

  // Places are shares of the screen's size. The hand is still at first and at the end, as hands are.
  void swipe(SteppedGame& game, glm::vec2 from, float way, double pictures) const {
    constexpr double kSwipe = 0.3;
    constexpr int kFinger = 1, kHeel = 2;
    const auto onScreen = [](glm::vec2 place) { return place * glm::vec2(Screen::size()); };
    const glm::vec2 heelPlace = from + glm::vec2(0.15f, -0.1f);
    const double frameTime = 1 / pictures;
    for (double time = std::min(later, 0.0); time < std::max(kSwipe, isLifted) + frameTime; time += frameTime) {
      const auto touch = [time](int source, glm::vec2 place, double start, double end) {
        if (time >= start && time < end) Input::fingerDown(source, place);
        Input::fingerMove(source, place);
        if (time >= end) Input::fingerUp(source, place);
      };
      const auto done = static_cast<float>((1 - std::cos(std::numbers::pi * std::clamp(time / kSwipe, 0.0, 1.0))) / 2);
      const glm::vec2 finger = onScreen(from + glm::vec2(way * done, 0));
      const float shiver = trembles * static_cast<float>(std::sin(70 * time)) / Screen::fingerWay(1);
      const glm::vec2 palm = onScreen(heelPlace + glm::vec2(movesAlong * way * done, 0)) + shiver;
      touch(kHeel, palm, later, isLifted);
      touch(kFinger, finger, 0, kSwipe);
      game.frame(frameTime);
    }
    game.run(0.1);
  }
};

}  // namespace nibbets
