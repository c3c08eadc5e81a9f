#pragma once

#include <cstdlib>
#include <map>
#include <random>
#include <set>

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"
#include "engine/ui/Selectable.h"
#include "game/backbone/touches/IClickable.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// Three careless fingers on whatever the game shows: buttons, creatures, things and nothing, while the window changes its
// shape and loses the player's attention.
class CarelessFingers {
 public:
  CarelessFingers(SteppedGame& game, int seed) : game(game), chance(static_cast<unsigned>(seed)) {}

  // Set NIBBETS_STORMS to run more rounds than every test run does.
  static int rounds(int usually) {
    const char* wanted = std::getenv("NIBBETS_STORMS");
    return wanted ? std::atoi(wanted) : usually;
  }

  void storm(int frames) {
    for (int i = 0; i < frames; ++i) {
      for (int finger : {0, 1, 2}) touch(finger);
      disturb();
      game.frame(number(10) ? 1.0 / 60 : 0.1);
    }
    while (!down.empty()) lift(*down.begin());
  }

 private:
  int number(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }
  glm::vec2 anywhere() { return Screen::size() * glm::vec2(number(1000), number(1000)) / 1000.0f; }

  // In three of four cases a button, a creature or a thing; otherwise any place on the screen.
  glm::vec2 target() {
    std::vector<Ref<SceneObject>> things;
    if (number(4))
      for (auto& part : findAll<Component>())
        if (part.as<Selectable>() || part.as<IClickable>() || part.as<IDraggable>()) things.push_back(part->object);
    return things.empty() ? anywhere() : Hand::pointOf(*things[static_cast<std::size_t>(number(static_cast<int>(things.size())))]);
  }

  void touch(int finger) {
    auto& place = places[finger];
    if (!down.contains(finger)) {
      if (number(12)) return;
      down.insert(finger);
      return Input::fingerDown(finger, place = target());
    }
    const int what = number(100);
    if (what < 50) return Input::fingerMove(finger, place += glm::vec2(number(41) - 20, number(21) - 10));
    if (what < 53) return Input::fingerMove(finger, place = anywhere());
    if (what > (finger == 2 ? 98 : 91)) lift(finger);  // the third finger mostly rests on the screen
  }
  void lift(int finger) {
    down.erase(finger);
    if (number(8))
      Input::fingerUp(finger, places[finger]);
    else
      Input::fingerCancel(finger);
  }
  void disturb() {
    static constexpr glm::ivec2 shapes[] = {{1480, 680}, {1024, 768}, {800, 800}, {1280, 720}};
    const auto shape = shapes[number(4)];
    if (!number(200)) Screen::setSize(shape.x, shape.y);
    if (!number(400)) Input::cancelFingers(), down.clear();
  }

  SteppedGame& game;
  std::mt19937 chance;
  std::set<int> down;
  std::map<int, glm::vec2> places;
};

}  // namespace nibbets
