/*
 * Runs one timed routine that moves the card and dims the background together, then calls back and
 * destroys its own object.
 */
#include "game/story/StoryTimeInstructionShower.h"

namespace nibbets {

void StoryTimeInstructionShower::describe(Type<StoryTimeInstructionShower>& type) {
  using S = StoryTimeInstructionShower;
  type.field("bg", &S::bg).field("image", &S::image).field("instructions", &S::instructions);
}

void StoryTimeInstructionShower::Init(float time, std::shared_ptr<Sprite> sprite, std::function<void()> callback) {
  image->setSprite(std::move(sprite));
  start(Show(time, std::move(callback)));
}

Routine StoryTimeInstructionShower::Show(float time, std::function<void()> callback) {
  // A fifth of the time goes to each slide and three fifths to the stay: 5 seconds give 1 in, 3
  // still, 1 out.
  const float fade = time / 5;
  for (float t = 0; t < fade; t += Time::delta()) {
    SlideIn(t / fade);
    co_await nextFrame();
  }
  // The loop ends before the share reaches 1, so the full position is set here.
  SlideIn(1);
  co_await seconds(3 * fade);
  for (float t = 0; t < fade; t += Time::delta()) {
    SlideIn(1 - t / fade);
    co_await nextFrame();
  }
  if (callback) callback();
  destroy(Ref<SceneObject>(object));
}

void StoryTimeInstructionShower::SlideIn(float share) {
  constexpr float kDim = 0.5f, kHeight = 0.9f;
  bg->setColour({0, 0, 0, kDim * share});
  instructions->setAnchoredPosition({0, kHeight * instructions->size().y * share});
}

}  // namespace nibbets
