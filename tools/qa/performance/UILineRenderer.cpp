/*
 * Keeps a row of heights between 0 and 1 and draws them as a line at the end of each frame. Init
 * sets the number of values and the time each one stands for, and SetSections the scale; both have
 * to come before AddValue. AddValue may be called every frame, but takes a value only when enough
 * time has passed. Heights are stored instead of values, so ColorOf can compare them with the
 * bands directly.
 */
#include "tools/qa/performance/UILineRenderer.h"

#include <algorithm>
#include <ranges>

#include "engine/draw/Immediate.h"
#include "engine/ui/Canvas.h"

namespace nibbets {
namespace {
constexpr float kSame = 1e-5f;  // heights that differ by less count as equal
}

void UILineRenderer::describe(Type<UILineRenderer>& type) {
  type.field("dataLength", &UILineRenderer::dataLength)
      .field("lineWidth", &UILineRenderer::lineWidth)
      .field("color", &UILineRenderer::color)
      .field("startValue", &UILineRenderer::startValue);
}

void UILineRenderer::Init(float seconds, Ref<UiRect> background) {
  data.assign(static_cast<std::size_t>(std::max(dataLength, 0)), startValue);
  parentRectTransform = background ? background : UiRect::of(transform->parent()->object);
  minTimeForElement = seconds / static_cast<float>(std::max(dataLength, 1));
}

void UILineRenderer::SetSections(const std::vector<GraphVerticalSection>& newSections) {
  sections = newSections;
  totalSectionsSize = 0;
  // Starting at 1 keeps HeightOf from dividing by zero when there are no sections.
  maxVerticalValue = 1;
  for (auto& section : sections) {
    totalSectionsSize += static_cast<float>(section.size);
    maxVerticalValue = std::max(maxVerticalValue, static_cast<float>(section.value));
  }
}

// The height of a value, from 0 to 1. Each band of the graph has its own scale.
float UILineRenderer::HeightOf(float value) const {
  if (value >= maxVerticalValue) return 1;
  if (value <= 0) return 0;
  if (sections.size() < 2) return value / maxVerticalValue;
  float lower = 0, below = 0;
  for (auto& section : sections | std::views::reverse) {
    const auto upper = static_cast<float>(section.value), size = static_cast<float>(section.size);
    // Bands up to 30 and 60 with sizes 50 and 100 place 45 at (50 + 15 / 30 * 100) / 150, about
    // 0.67. Two bands with the same value cannot divide by zero, since the first of them has
    // already taken the values up to that limit.
    if (value <= upper) return (below + (value - lower) / (upper - lower) * size) / totalSectionsSize;
    below += size;
    lower = upper;
  }
  return 1;
}

glm::vec4 UILineRenderer::ColorOf(float height) const {
  float reached = 0;
  for (auto& section : sections | std::views::reverse) {
    reached += static_cast<float>(section.size) / totalSectionsSize;
    // The tolerance keeps a height on the edge in the lower band in spite of rounding; bands of no
    // size at the bottom are passed over.
    if (reached > 0 && height <= reached + kSame) return section.indicatorColor;
  }
  return glm::vec4(1);
}

void UILineRenderer::AddValue(float value) {
  if (data.empty()) return;
  const auto passed = static_cast<float>(Time::unscaled() - lastUpdated) / minTimeForElement;
  // A pause fills several places: at one second each, 3.4 seconds give 3 copies of the new height.
  // With 0 steps the value is dropped and lastUpdated stays, so the time adds up.
  const int steps = static_cast<int>(std::clamp(passed, 0.0f, static_cast<float>(data.size() - 1)));
  if (steps == 0) return;
  const float height = HeightOf(value);
  std::shift_left(data.begin(), data.end(), steps);
  std::fill(data.end() - steps, data.end(), height);
  if (height < minValue) {
    minValue = height;
    minValueColor = ColorOf(height);
  }
  if (minValue - data.front() < kSame) {
    minValue = std::ranges::min(data);
    minValueColor = ColorOf(minValue);
  }
  if (height > maxValue) {
    maxValue = height;
    maxValueColor = ColorOf(height);
  }
  if (maxValue - data.front() < kSame) {
    maxValue = std::ranges::max(data);
    maxValueColor = ColorOf(maxValue);
  }
  lastUpdated = Time::unscaled();
}

Routine UILineRenderer::Draw() {
  for (;;) {
    co_await endOfFrame();
    // A single value would make DrawLine divide by zero.
    if (data.size() > 1) DrawLine();
  }
}

void UILineRenderer::DrawLine() const {
  const auto lower = glm::vec2(UiRect::of(object)->worldCorners()[0]);
  const auto size = parentRectTransform->size() * parentRectTransform->canvas()->scaleFactor();
  const auto point = [&](std::size_t i) { return lower + size * glm::vec2(static_cast<float>(i) / static_cast<float>(data.size() - 1), data[i]); };
  const glm::vec2 half(lineWidth / 2);
  for (std::size_t i = 1; i < data.size(); ++i) {
    const auto a = point(i - 1), b = point(i);
    Immediate::quad({a + half, a - half, b + half, b - half}, color);
  }
}

}  // namespace nibbets
