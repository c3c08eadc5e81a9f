#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/creatures/talking/DialogClick.h"

namespace nibbets {

// The speech bubble over a creature. It pops up and shrinks away, starting from its present size. Its background can pulse to
// ask for a press.
class DialogBubble : public Component {
 public:
  Ref<SpriteRenderer> image;        // the emoticon
  Ref<SpriteRenderer> bubbleImage;  // the background
  float timeToAnimate = 0.3f;
  Curve curve = Curve::smooth(0, 0, 1, 1);
  float emojiSize = 0.9f;
  Ref<DialogClick> dialogClick;
  bool isShowing = false;
  bool isPulsating = false;

  void Show(std::shared_ptr<Sprite> picture, int bubbleIndex);
  void Hide();
  void Pulsate(bool pulsate);
  void Pulsate() { Pulsate(!isPulsating); }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<DialogBubble>& type);

 private:
  void Scale(float scale);
  Tween bubbleDescr;
  glm::vec3 bubleStartScale{1};
  float timer = 0;  // 0 hidden, 1 shown
};

}  // namespace nibbets
