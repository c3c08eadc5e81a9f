/*
 * Shows the page of `Browser` over the game, scrolls it and closes it. `followInput` turns
 * fingers, wheel and keys into scrolling or closing and then takes the input, so it must run after
 * `Input::beginFrame` and before the game asks. `draw` paints what results. Both call `layOut`,
 * which does its work again only for a new text or screen size.
 */
#include "engine/java/BrowserPanel.h"

#include <algorithm>
#include <set>

#include "engine/core/Static.h"
#include "engine/draw/Immediate.h"
#include "engine/draw/Window.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/java/Browser.h"

namespace engine {
namespace {

constexpr glm::vec4 kPaper(1, 0.99f, 0.96f, 1), kInk(0.25f, 0.22f, 0.3f, 1), kBar(0.93f, 0.87f, 0.97f, 1), kButton(0.62f, 0.42f, 0.75f, 1);

struct Paragraph {
  RichText text;
  float top;  // from the top of the page
};

struct State {
  bool wasOpen = false;
  float scrolled = 0;
  std::set<int> closing;  // the fingers that have come down on the button
  int scrolling = 0;      // the finger that moves the page: the last one that has come down on it
  // The text and the screen size for which `paragraphs` were laid out.
  std::string laidOut;
  glm::vec2 screen{0};
  std::vector<Paragraph> paragraphs;
  float height = 0;
};
Static<State> state;

// All sizes derive from this: at 1280 x 720, a unit is 36 pixels and the bar is 72 high.
float unit() { return static_cast<float>(std::min(Screen::width(), Screen::height())) / 20; }
float barHeight() { return 2 * unit(); }

// Positions count from the bottom left, so this is the top right corner: x above 1208 and y above
// 648 at 1280 x 720.
bool isOnClose(glm::vec2 position) {
  return position.x > static_cast<float>(Screen::width()) - barHeight() && position.y > static_cast<float>(Screen::height()) - barHeight();
}

void layOut() {
  const auto& text = Browser::text();
  if (state->laidOut == text && state->screen == Screen::size()) return;
  state->laidOut = text;
  state->screen = Screen::size();
  state->paragraphs.clear();
  state->height = unit();
  const TextStyle style{.size = unit() * 0.8f, .colour = kInk, .wraps = true};
  for (std::size_t start = 0; start < text.size();) {
    // Without another line break, `find` gives the largest number and `min` makes it the end of
    // the text; `end + 1` then ends the loop.
    const auto end = std::min(text.find('\n', start), text.size());
    RichText paragraph(text.substr(start, end - start), style, state->screen.x - 2 * unit());
    const float height = paragraph.size().y;
    state->paragraphs.push_back({std::move(paragraph), state->height});
    state->height += height + unit() / 2;
    start = end + 1;
  }
}

void scroll(float distance) {
  // A page 1500 high below a bar of 72 on a screen of 720 scrolls by 852 at most; a page that fits
  // does not scroll.
  const float most = std::max(state->height + barHeight() - state->screen.y, 0.0f);
  state->scrolled = std::clamp(state->scrolled + distance, 0.0f, most);
}

void followFinger(const Touch& touch) {
  if (touch.phase == TouchPhase::Began && isOnClose(touch.position)) {
    state->closing.insert(touch.finger);
  } else if (touch.phase == TouchPhase::Began) {
    // Finger numbers are used again, and this one may still be in the set from an earlier finger
    // that came down on the button.
    state->closing.erase(touch.finger);
    state->scrolling = touch.finger;
  }
  const bool isClosing = state->closing.contains(touch.finger);
  if (touch.phase == TouchPhase::Moved && !isClosing && touch.finger == state->scrolling) scroll(touch.movement.y);
  // The finger must come down and be lifted on the button; sliding off it before lifting closes
  // nothing.
  if (touch.phase == TouchPhase::Ended && isClosing && isOnClose(touch.position)) Browser::close();
}

}  // namespace

void BrowserPanel::followInput() {
  const bool opened = Browser::isOpen() && !state->wasOpen;
  state->wasOpen = Browser::isOpen();
  if (!Browser::isOpen()) return;
  if (opened) {
    state->scrolled = 0;
    Input::cancelFingers();  // the game still sees the next frame's input, in which its presses end
    return;
  }
  const auto touches = Input::touches();
  // The frame is left to the game, untaken, so that it hears of the cancelled fingers, such as
  // those from the moment of opening.
  if (std::any_of(touches.begin(), touches.end(), [](auto& touch) { return touch.phase == TouchPhase::Canceled; })) return;
  layOut();
  // Called even when the wheel rests: this also brings `scrolled` back into range after the page
  // was laid out anew.
  scroll(-Input::wheel() * 2 * unit());
  for (auto& touch : touches) followFinger(touch);
  if (Input::isPressed(Key::Escape) || Input::isPressed(Key::Back)) Browser::close();
  if (!Browser::isOpen()) Input::cancelFingers();  // the game must not take them for new ones
  Input::take();
}

void BrowserPanel::draw() {
  if (!Browser::isOpen() || !Window::isOpen()) return;
  layOut();
  const float width = state->screen.x, height = state->screen.y, bar = barHeight();
  Immediate::rect({0, 0, width, height}, kPaper);
  for (auto& [text, top] : state->paragraphs) {
    // The upper edge, counted from the bottom: with a height of 720, a bar of 72 and a top of 36,
    // an unscrolled paragraph starts at 612.
    const float upper = height - bar - top + state->scrolled;
    const float lower = upper - text.size().y;
    if (upper > 0 && lower < height - bar) text.draw(Immediate::list(), {}, {unit(), lower, width - 2 * unit(), text.size().y}, glm::mat4(1));
  }
  // Drawn after the text, to cover paragraphs that reach up into the bar.
  Immediate::rect({0, height - bar, width, bar}, kBar);
  Immediate::rect({width - bar, height - bar, bar, bar}, kButton);
  TextStyle style{.size = 1.6f * unit(), .bold = true, .colour = kPaper, .alignment = TextAlignment::MiddleCenter};
  // Unlike `rect`, `label` is given its place from the top here, so 0 is the row of the button.
  Immediate::label({width - bar, 0, bar, bar}, "×", style);
  style.colour = kInk;
  if (Browser::text().empty()) Immediate::label({0, bar, width, height - bar}, "…", style);
}

}  // namespace engine
