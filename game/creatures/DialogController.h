#pragma once

#include "game/creatures/DialogBubble.h"
#include "game/creatures/DialogItem.h"
#include "game/creatures/Direction.h"

namespace nibbets {

// Lets a creature talk and shows what it wants in a bubble over its head.
class DialogController : public Component {
 public:
  using Callback = std::function<void()>;
  Ref<DialogBubble> bubble;
  bool IsPlaying = false;
  bool IsBubbleShowing = false;

  void Init() {}
  void ParticipateInDialog(DialogItem item, Direction dir, float time, Callback onComplete);
  void ShowBubble(EmoticonItem item, float time, Callback onActionComplete, int bubbleIndex);
  void ShowBubbleNoTimer(EmoticonItem item, int bubbleIndex);
  void HideBubbleNoTimer();
  // A bubble that was shown for a time still tells when that time is over.
  void End(bool instant, Callback callback);
  Ref<DialogBubble> GetBubble() const { return bubble; }

  static void describe(Type<DialogController>& type) { type.field("bubble", &DialogController::bubble); }

 private:
  Routine Talk(DialogItem item, float time, Callback onComplete);
  Routine TimedBubble(float time, Callback onActionComplete);
  RoutineHandle talking;
};

}  // namespace nibbets
