/*
 * Moves the scale of the bubble between 0 and 1 along a curve. `Show` and `Hide` only choose the
 * direction and set `timer`; `onFrame` then does the moving. `Pulsate` works on the scale of the
 * background alone, so it can run beside this.
 */
#include "game/creatures/talking/DialogBubble.h"

#include "engine/motion/TweenMaker.h"
#include "game/creatures/talking/EmoticonManager.h"

namespace nibbets {

void DialogBubble::describe(Type<DialogBubble>& type) {
  using D = DialogBubble;
  type.field("image", &D::image).field("bubbleImage", &D::bubbleImage).field("timeToAnimate", &D::timeToAnimate).field("curve", &D::curve);
  type.field("emojiSize", &D::emojiSize).field("dialogClick", &D::dialogClick);
}

void DialogBubble::onCreated() {
  if (bubbleImage) bubleStartScale = bubbleImage->transform->localScale();
  Scale(0);
}

void DialogBubble::Show(std::shared_ptr<Sprite> picture, int bubbleIndex) {
  if (bubbleImage && EmoticonManager::Instance) bubbleImage->sprite = EmoticonManager::Instance->Data()->GetBubble(bubbleIndex);
  isShowing = true;
  // Taking the present scale as the timer lets a bubble that is half shrunk, at 0.5, grow again
  // from about there instead of starting at 0.
  timer = transform->localScale().x;
  if (!image) return;
  image->transform->setLocalScale(emojiSize);
  image->sprite = std::move(picture);
}

void DialogBubble::Hide() {
  isShowing = false;
  timer = transform->localScale().x;
}

void DialogBubble::Pulsate(bool pulsate) {
  bubbleDescr.cancel();
  isPulsating = pulsate;
  if (!bubbleImage) return;
  // Back to the first size before a new pulse, or a pulse cut short would leave the background
  // swollen.
  bubbleImage->transform->setLocalScale(bubleStartScale);
  if (pulsate) bubbleDescr = tween(Ref<SceneObject>(bubbleImage->object)).scaleTo(bubleStartScale * 1.1f, 1).ease(Ease::Linear).thereAndBack();
}

void DialogBubble::onFrame() {
  // With 0.3 seconds and a frame of 0.03, each frame adds 0.1. A time of zero does it all in one
  // frame.
  const float step = timeToAnimate > 0 ? Time::delta() / timeToAnimate : 1;
  if (isShowing) {
    if (timer < 1) {
      timer += step;
      Scale(curve.at(timer));
    }
    if (timer >= 1 && !isPulsating) Scale(1);
  } else {
    if (timer > 0) {
      timer -= step;
      Scale(curve.at(timer));
    }
    if (timer <= 0) Scale(0);
  }
}

void DialogBubble::Scale(float scale) {
  if (transform->localScale() != glm::vec3(scale)) transform->setLocalScale(scale);
}

}  // namespace nibbets
