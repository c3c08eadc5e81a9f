#pragma once

#include <algorithm>

#include "engine/crypto/Crypto.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/Hand.h"
#include "engine/testkit/SteppedGame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"

namespace nibbets {

// Plays a tester: opens the console with its code, scrolls its lists and presses its buttons.
class Tester {
 public:
  explicit Tester(engine::SteppedGame& game) : game(game), hand(game) {}

  static void chooseCode() { engine::settings().unlockDigest = engine::Crypto::sha512(kCode); }

  void openConsole() {
    for (int tap = 0; tap < 7; ++tap) hand.tap({20, engine::Screen::height() - 20});
    type(kCode);
  }

  // Presses buttons on a page of the game's own tab, and returns to the game. "Baby" presses that button for all
  // creatures, "cat/Baby" for the cat only, and "Level=40" writes into a field.
  void cheat(const std::string& page, const std::vector<std::string>& buttons) {
    openConsole();
    if (!engine::findObject("Button-Nibbets")) hand.tap(*engine::findObject("Tabs"));
    find(*engine::findObject("Button-Nibbets"));
    find(*engine::findObject("Open " + page));
    for (auto& name : buttons) press(name);
    type("close");
  }

 private:
  static constexpr const char* kCode = "open sesame";
  static constexpr float kMargin = 20;  // pixels

  void press(const std::string& order) {
    const auto name = order.substr(0, order.find('='));
    std::vector<engine::Ref<engine::Selectable>> buttons;
    engine::findObject("Tab-Nibbets")->collectBelow(buttons, engine::Inactive::Skip);
    std::erase_if(buttons, [&](auto& button) { return !button->object->path().ends_with("/" + name); });
    if (buttons.empty()) throw std::runtime_error("no button is called \"" + name + "\"");
    for (auto& button : buttons) find(*button->object);
    if (name != order) engine::Input::type(order.substr(name.size() + 1));
    game.frame();
  }

  void type(const std::string& text) {
    hand.tap(*engine::findObject("Console/Input/Field"));
    engine::Input::type(text);
    game.frame();
    engine::Input::keyDown(engine::Key::Enter);
    game.frame();
    engine::Input::keyUp(engine::Key::Enter);
    game.frame();
  }

  void find(const engine::SceneObject& button) {
    if (const auto list = button.getInParents<engine::ScrollView>()) roll(*list, button);
    hand.tap(button);
  }

  // Turns the wheel until the button is well inside the list's window.
  void roll(const engine::ScrollView& list, const engine::SceneObject& button) {
    const auto& window = *engine::UiRect::of(list.object);
    const auto corners = window.worldCorners();
    const auto lower = window.canvas()->toScreen(corners[0]), upper = window.canvas()->toScreen(corners[2]);
    const auto middle = (lower + upper) / 2.0f, reach = (upper - lower) / 2.0f - kMargin;
    engine::Input::mouseMove(middle);
    for (int turns = 0; turns < 100; ++turns) {
      const auto away = engine::Hand::pointOf(button) - middle;
      if (list.vertical ? std::abs(away.y) < reach.y : std::abs(away.x) < reach.x) return;
      engine::Input::turnWheel(std::copysign(1.0f, list.vertical ? away.y : -away.x));
      game.frame();
    }
  }

  engine::SteppedGame& game;
  engine::Hand hand;
};

}  // namespace nibbets
