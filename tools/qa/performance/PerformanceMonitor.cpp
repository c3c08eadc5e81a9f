/*
 * Measures each frame and draws its duration as one column of a scrolling strip. The component
 * placed in a scene only builds a canvas that outlives scene changes, adds a second monitor to it
 * and removes itself; that second one does the work in onFrame. Two pictures pass through a mask
 * in turn: one is painted while it slides in and the other slides out.
 */
#include "tools/qa/performance/PerformanceMonitor.h"

#include "engine/draw/Immediate.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectMask.h"
#include "framework/TimeUtils.h"

namespace nibbets {
namespace {

constexpr Pixel kBackground{0, 0, 0, 51}, kBar{0, 255, 0, 255};
constexpr float kStep = 300;  // distance between the two pictures of the strip

}  // namespace

void PerformanceMonitor::describe(Type<PerformanceMonitor>& type) {
  type.field("maxDeltaTime", &PerformanceMonitor::maxDeltaTime)
      .field("fpsUpdateRate", &PerformanceMonitor::fpsUpdateRate)
      .field("maxMsCount", &PerformanceMonitor::maxMsCount);
}

// Removes this monitor if the scene has another one. It goes only in the next frame, because the other one has to find
// it as well.
void PerformanceMonitor::onStarted() {
  constexpr float kNextFrame = 0.001f;
  if (created) return;
  if (findAll<PerformanceMonitor>().size() > 1) return destroy(Ref<Component>(this), kNextFrame);
  const auto canvas = SceneObject::create("PerformanceMonitorCanvas");
  canvas->surviveSceneChanges();
  const auto sheet = canvas->add<Canvas>();
  sheet->setReference(Screen::size());
  sheet->setMatch(0);
  // BuildImages sets created, which makes onStarted return early for this copy and lets its
  // onFrame work.
  canvas->add<PerformanceMonitor>()->BuildImages();
  destroy(Ref<Component>(this));
}

void PerformanceMonitor::BuildImages() {
  created = true;
  const int width = maxMsCount, height = 2 * maxMsCount;
  mask = SceneObject::create("Mask", Ref<Transform>(transform));
  mask->add<RectMask>();
  UiRect::of(mask.get())->setSize({width, height});
  mask->transform->setPosition({0.025f * static_cast<float>(Screen::width()) + static_cast<float>(width / 2),
                                0.025f * static_cast<float>(Screen::height()) + static_cast<float>(width / 4), 0});
  mask->transform->setLocalScale({1, 0.15f, 1});
  for (int i = 0; i < 2; ++i) {
    images[i] = SceneObject::create("RawImage", Ref<Transform>(mask->transform))->add<RawImage>();
    const auto texture = std::make_shared<Texture>(width, height, kBackground);
    texture->setFilter(Filter::Point);
    images[i]->setPicture(texture);
    images[i]->receivesHits = false;
    images[i]->rect().setSize(texture->size());
    images[i]->transform->setLocalPosition({static_cast<float>(i) * kStep, 0, 0});
  }
  current = 1;
}

void PerformanceMonitor::onFrame() {
  if (!created) return;
  CountFrame();
  PaintFrame();
  FollowTaps();
  Scroll();
  ShowRate();
}

void PerformanceMonitor::CountFrame() {
  ++frameCount;
  deltaTime += TimeUtils::capped_unscaled_delta_time();
  if (deltaTime <= 1 / fpsUpdateRate) return;
  fps = static_cast<float>(frameCount) / deltaTime;
  // The time beyond the interval is carried over: at one update a second, 61 frames in 1.01
  // seconds show 60.4 and leave 0.01.
  deltaTime -= 1 / fpsUpdateRate;
  frameCount = 0;
}

void PerformanceMonitor::PaintFrame() {
  auto& texture = *images[current]->picture();
  // With a maxDeltaTime of 0.1 and a height of 600, a frame of 0.05 seconds gives 300; frames
  // longer than the maximum stop at the full height.
  const int bar = static_cast<int>(std::min(Time::unscaledDelta() / maxDeltaTime, 1.0f) * static_cast<float>(texture.height()));
  std::vector<Pixel> column(static_cast<std::size_t>(texture.height()), kBackground);
  // One pixel more keeps even the shortest frame visible, and the limit keeps a full bar inside
  // the column. The rest is background, which wipes out the bar of the previous round.
  std::fill_n(column.begin(), std::min(bar + 1, texture.height()), kBar);
  texture.setPixels(msCount, 0, 1, texture.height(), column);
  texture.apply();
  ++msCount;
  if (msCount < maxMsCount) return;
  msCount = 0;
  current = 1 - current;
}

void PerformanceMonitor::FollowTaps() {
  if (!Input::isPointerPressed()) return;
  const auto place = Input::pointerPosition() / Screen::size();
  // Only the mask is switched, so painting and scrolling go on while the strip is hidden.
  if (place.x <= 0.12f && place.y >= 0.935f) mask->setActive(!mask->isActiveItself());
}

void PerformanceMonitor::Scroll() {
  for (auto& image : images) {
    // One unit a frame matches one painted column a frame, so the newest bar stays at the right
    // edge. This needs maxMsCount to equal kStep.
    const float x = image->transform->localPosition().x - 1;
    image->transform->setLocalPosition({x <= -kStep ? kStep : x, 0, 0});
  }
}

void PerformanceMonitor::ShowRate() const {
  const int height = Screen::height();
  const TextStyle style{.size = static_cast<float>(2 * height / 30), .colour = {0, 0, 0.5f, 1}, .alignment = TextAlignment::UpperLeft};
  Immediate::label({0, 0, static_cast<float>(Screen::width()), static_cast<float>(height) / 50}, NumberText::write(fps, "0.0") + " fps", style);
}

}  // namespace nibbets
