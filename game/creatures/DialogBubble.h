/*
 * Shows and hides a picture by setting the scale of its object to 1 or 0.
 */
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/creatures/DialogClick.h"

namespace nibbets {

// The speech bubble over a creature.
class DialogBubble : public Component {
 public:
  Ref<SpriteRenderer> image;  // of what is said
  Ref<DialogClick> dialogClick;
  bool isShowing = false;
  bool isPulsating = false;

  // The number is ignored. Without an image the bubble still opens, but the picture is dropped.
  void Show(std::shared_ptr<Sprite> picture, int) {
    isShowing = true;
    if (image) image->sprite = std::move(picture);
    transform->setLocalScale(1);
  }
  void Hide() {
    isShowing = false;
    transform->setLocalScale(0);
  }
  void Pulsate(bool pulsate) { isPulsating = pulsate; }

  // Agrees with isShowing, which starts as false.
  void onCreated() override { transform->setLocalScale(0); }
  static void describe(Type<DialogBubble>& type) { type.field("image", &DialogBubble::image).field("dialogClick", &DialogBubble::dialogClick); }
};

}  // namespace nibbets
