#include "engine/ads/AdView.h"

#include <algorithm>
#include <set>

#include "engine/ads/AdScreen.h"
#include "engine/ads/AdStage.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/draw/Immediate.h"
#include "engine/draw/Rendering.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

constexpr double kButtonsWay = 0.5;  // seconds in which the button moves from the corner to its place beside the carrier
constexpr glm::vec4 kPale(1, 1, 1, 0.6f);

struct State {
  std::unique_ptr<AdStage> stage;
  int number = 0;  // number of the advertisement for which `stage` was made
  double start = 0, last = 0;
  std::set<int> pressing;  // the fingers that have come down on the button
};
Static<State> state;

double seconds() { return Time::real() - state->start; }
bool isSeen() { return seconds() >= AdView::kDuration; }
glm::vec2 screen() { return {Screen::width(), Screen::height()}; }

void begin() {
  const int number = AdScreen::number();
  *state = {std::make_unique<AdStage>(number), number, Time::real(), Time::real()};
  Input::cancelFingers();  // the game's presses end here, since the advertisement now gets the player's input
}

// A quarter larger than the button, since small fingers may miss it a little.
bool isOnButton(glm::vec2 position) {
  const auto button = AdView::button();
  return glm::distance(position, button.middle) <= 1.25f * button.radius;
}

void draw() {
  const double now = Time::real(), passed = now - std::exchange(state->last, now);
  auto& list = Immediate::list();
  state->stage->draw(list, screen(), static_cast<float>(std::min(seconds() / AdView::kDuration, 1.0)), static_cast<float>(passed));
  const auto button = AdView::button();
  const auto& play = state->stage->play();
  AdStage::drawPicture(list, isSeen() ? play.done : play.leave, button.middle, 2 * button.radius, isSeen() ? glm::vec4(1) : kPale);
  Rendering::present();
}

void followFinger(const Touch& touch) {
  if (touch.phase == TouchPhase::Began && isOnButton(touch.position)) state->pressing.insert(touch.finger);
  if (!touch.isOver()) return;
  const bool hasPressed = state->pressing.erase(touch.finger) > 0;
  if (!hasPressed || touch.phase == TouchPhase::Canceled || !isOnButton(touch.position)) return;
  AdScreen::close(isSeen());
  state->stage.reset();
  Input::noteTap(touch.position, [] { return true; });
  Input::cancelFingers();  // a thumb that rests on the advertisement must not tap the game when it is lifted
}

}  // namespace

AdView::Button AdView::button() {
  const float unit = std::min(screen().x, screen().y) / 20;
  const Button corner{{1.6f * unit, screen().y - 1.6f * unit}, 0.9f * unit}, beside{screen() * glm::vec2(0.19f, 0.55f), 3 * unit};
  if (!isSeen()) return corner;
  const auto way = static_cast<float>(std::min((seconds() - kDuration) / kButtonsWay, 1.0));
  const float eased = way * way * (3 - 2 * way), breath = 1 + 0.05f * static_cast<float>(std::sin(4 * seconds()));
  return {glm::mix(corner.middle, beside.middle, eased), glm::mix(corner.radius, beside.radius, eased) * breath};
}

void AdView::runFrame() {
  if (!AdScreen::isUp() || !Window::isOpen()) return;
  if (state->number != AdScreen::number()) begin();
  Input::beginFrame();
  for (auto& touch : Input::touches())
    if (AdScreen::isUp()) followFinger(touch);
  if (AdScreen::isUp()) draw();
}

}  // namespace engine
