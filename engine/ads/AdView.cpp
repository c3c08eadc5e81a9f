#include "engine/ads/AdView.h"

#include <algorithm>

#include "engine/ads/AdScreen.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/draw/Immediate.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

constexpr glm::vec4 kCard(0.99f, 0.95f, 0.84f, 1), kInk(0.3f, 0.24f, 0.36f, 1), kBar(0.98f, 0.66f, 0.3f, 1), kGroove(0.9f, 0.84f, 0.7f, 1);

struct State {
  bool running = false;
  double start = 0;
  bool pressedClose = false;
};
Static<State> state;

float unit() { return static_cast<float>(std::min(Screen::width(), Screen::height())) / 20; }

bool isOnClose(glm::vec2 position) {
  return position.x > static_cast<float>(Screen::width()) - 3 * unit() && position.y > static_cast<float>(Screen::height()) - 3 * unit();
}

float shareSeen() { return static_cast<float>(std::clamp((Time::real() - state->start) / AdView::kDuration, 0.0, 1.0)); }

void begin() {
  *state = {true, Time::real()};
  Input::cancelFingers();  // the game's presses end when it goes on
}

void draw() {
  const float width = static_cast<float>(Screen::width()), height = static_cast<float>(Screen::height());
  Immediate::rect({0, 0, width, height}, kCard);
  TextStyle style{.size = 1.6f * unit(), .bold = true, .colour = kInk, .alignment = TextAlignment::MiddleCenter, .wraps = true};
  Immediate::label({2 * unit(), 0, width - 4 * unit(), height - 4 * unit()}, AdScreen::title(), style);
  Immediate::rect({2 * unit(), 2 * unit(), width - 4 * unit(), unit()}, kGroove);
  Immediate::rect({2 * unit(), 2 * unit(), (width - 4 * unit()) * shareSeen(), unit()}, kBar);
  style.size = 2 * unit();
  Immediate::label({width - 3 * unit(), 0, 3 * unit(), 3 * unit()}, "×", style);
  Rendering::present();
}

void followFinger(const Touch& touch) {
  if (touch.phase == TouchPhase::Began) state->pressedClose = isOnClose(touch.position);
  if (touch.phase != TouchPhase::Ended || !state->pressedClose || !isOnClose(touch.position)) return;
  state->running = false;
  AdScreen::close(shareSeen() >= 1);
}

}  // namespace

void AdView::runFrame() {
  if (!AdScreen::isUp() || !Window::isOpen()) return;
  if (!state->running) begin();
  Input::beginFrame();
  if (!Input::touches().empty()) followFinger(Input::touches().front());
  if (AdScreen::isUp()) draw();
}

}  // namespace engine
