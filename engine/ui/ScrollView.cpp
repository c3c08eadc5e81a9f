#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

constexpr float kSpeedKeptPerSecond = 0.135f;
constexpr float kFollows = 0.55f;       // share of a finger's way that content follows when it has just been pulled beyond its end
constexpr float kSpringSeconds = 0.1f;  // seconds in which two thirds of a gap close
constexpr float kStill = 1;             // units a second; a slower view stands still
constexpr float kWheelStep = 60;

// The visible distance of content that is pulled `beyond` its end: the farther it is pulled, the less it follows, and
// never by more than the window's size.
float stretched(float beyond, float size) {
  return size > 0 ? (1 - 1 / (std::abs(beyond) * kFollows / size + 1)) * size * (beyond < 0 ? -1.0f : 1.0f) : 0;
}

// How far content was pulled that has stretched by `distance`.
float pulled(float distance, float size) {
  const float share = size > 0 ? std::min(std::abs(distance) / size, 0.99f) : 0;
  return share / (1 - share) * size / kFollows * (distance < 0 ? -1.0f : 1.0f);
}

}  // namespace

void ScrollView::describe(Type<ScrollView>& type) {
  type.field("content", &ScrollView::content)
      .field("horizontal", &ScrollView::horizontal)
      .field("vertical", &ScrollView::vertical)
      .field("onMoved", &ScrollView::onMoved);
}

Rect ScrollView::contentBounds() const {
  const auto corners = content->worldCorners();
  return Rect::between(glm::vec2(window().transform->toLocal(corners[0])), glm::vec2(window().transform->toLocal(corners[2]))).upright();
}

// Content that is smaller than the window stays at the upper left.
glm::vec2 ScrollView::gap(glm::vec2 moved) const {
  const auto view = window().rect();
  const auto bounds = contentBounds();
  const auto lower = bounds.lower() + moved, upper = bounds.upper() + moved;
  glm::vec2 gap(0);
  if (bounds.width <= view.width || lower.x > view.lower().x)
    gap.x = view.lower().x - lower.x;
  else if (upper.x < view.upper().x)
    gap.x = view.upper().x - upper.x;
  if (bounds.height <= view.height || upper.y < view.upper().y)
    gap.y = view.upper().y - upper.y;
  else if (lower.y > view.lower().y)
    gap.y = view.lower().y - lower.y;
  return {horizontal ? gap.x : 0, vertical ? gap.y : 0};
}

void ScrollView::moveContent(glm::vec2 by) {
  if (by == glm::vec2(0)) return;
  content->setAnchoredPosition(content->anchoredPosition() + by);
}

glm::vec2 ScrollView::position() const {
  if (!content) return {0, 1};
  const auto view = window().rect();
  const auto bounds = contentBounds();
  const auto hidden = bounds.size() - view.size();
  const auto before = view.lower() - bounds.lower();
  return {hidden.x > 0 ? before.x / hidden.x : 0, hidden.y > 0 ? before.y / hidden.y : 1};
}

void ScrollView::setPosition(glm::vec2 position) {
  if (!content) return;
  const auto view = window().rect();
  const auto bounds = contentBounds();
  const auto hidden = glm::max(bounds.size() - view.size(), glm::vec2(0));
  auto by = view.lower() - position * hidden - bounds.lower();
  if (hidden.x == 0) by.x = view.lower().x - bounds.lower().x;
  if (hidden.y == 0) by.y = view.upper().y - bounds.upper().y;
  moveContent({horizontal ? by.x : 0, vertical ? by.y : 0});
  lastPosition_ = content->anchoredPosition();
}

void ScrollView::grab(int finger, glm::vec2 place) {
  dragging_ = true;
  finger_ = finger;
  velocity_ = glm::vec2(0);
  grabbedAt_ = window().localPoint(place);
  contentStart_ = lastPosition_ = content->anchoredPosition();
  const auto beyond = gap(), size = window().size();
  for (int axis = 0; axis < 2; ++axis) contentStart_[axis] += beyond[axis] - pulled(beyond[axis], size[axis]);
}

// The content follows the finger from where it came down: a quick swipe may be over in the frame in which the drag begins.
void ScrollView::onBeginDrag(const PointerEvent& event) {
  if (!isActive() || !content) return;
  grab(event.pointer, event.pressPosition);
  beginning_ = true;
}

void ScrollView::onDrag(const PointerEvent& event) {
  if (!content || !isActive()) return;
  if (!dragging_) grab(event.pointer, event.position - event.movement);  // the finger that has moved the content is gone
  if (event.pointer != finger_) return;
  auto way = window().localPoint(event.position) - grabbedAt_;
  if (!horizontal) way.x = 0;
  if (!vertical) way.y = 0;
  auto by = contentStart_ + way - content->anchoredPosition();
  const auto beyond = gap(by);
  const auto size = window().size();
  for (int axis = 0; axis < 2; ++axis)
    if (beyond[axis] != 0) by[axis] += beyond[axis] - stretched(beyond[axis], size[axis]);
  moveContent(by);
}

void ScrollView::onEndDrag(const PointerEvent& event) {
  if (event.pointer == finger_) dragging_ = false;
}

void ScrollView::onScroll(const PointerEvent& event) {
  if (!content || !isActive()) return;
  velocity_ = glm::vec2(0);
  // A view that only moves sideways follows an ordinary wheel, too.
  const auto by = vertical ? glm::vec2(-event.wheel.x, -event.wheel.y) : glm::vec2(event.wheel.y + event.wheel.x, 0);
  const auto moved = by * kWheelStep;
  moveContent(moved + gap(moved));
}

void ScrollView::onDisabled() {
  dragging_ = false;
  velocity_ = glm::vec2(0);
}

void ScrollView::onLate() {
  if (!content) return;
  const float seconds = Time::unscaledDelta();
  if (seconds <= 0) return;
  if (std::exchange(beginning_, false)) {
    // The content has just caught up with the finger, which does not tell how fast that moves.
  } else if (dragging_) {
    const auto speed = (content->anchoredPosition() - lastPosition_) / seconds;
    velocity_ = glm::mix(velocity_, speed, std::min(1.0f, seconds * 10));
  } else {
    glide(seconds);
  }
  const auto position = content->anchoredPosition();
  if (position == lastPosition_) return;
  lastPosition_ = position;
  onMoved.invoke(this->position());
}

bool ScrollView::isHeld() const {
  return std::ranges::any_of(Input::touches(), [this](auto& touch) {
    if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) return false;
    const auto elements = Interface::elementsUnder(touch.position);
    return !elements.empty() && elements.front()->transform->isBelow(transform);
  });
}

void ScrollView::glide(float seconds) {
  const auto beyond = gap();
  if (velocity_ == glm::vec2(0) && beyond == glm::vec2(0)) return;
  if (isHeld()) return stopMotion();
  auto by = velocity_ * seconds;
  velocity_ *= std::pow(kSpeedKeptPerSecond, seconds);
  for (int axis = 0; axis < 2; ++axis) {
    if (beyond[axis] != 0) {
      by[axis] = std::abs(beyond[axis]) < 0.5f ? beyond[axis] : beyond[axis] * (1 - std::exp(-seconds / kSpringSeconds));
      velocity_[axis] = 0;
    } else if (std::abs(velocity_[axis]) < kStill) {
      velocity_[axis] = 0;
    }
  }
  moveContent(by);
}

}  // namespace engine
