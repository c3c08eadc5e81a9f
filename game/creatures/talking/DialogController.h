#pragma once

#include "game/creatures/bodies/BaseAnimationController.h"
#include "game/creatures/talking/DialogBubble.h"
#include "game/creatures/talking/DialogItem.h"

namespace nibbets {

// Lets a creature talk or listen, and shows what it wants in a bubble over its head.
class DialogController : public BaseAnimationController, public IEndable {
 public:
  std::vector<WeightedAsset> faceTalkNeutralRefs, faceTalkPositiveRefs, faceTalkNegativeRefs, bodyIdleRightRefs, bodyIdleLeftRefs;
  Ref<DialogBubble> bubble;
  bool IsPlaying = false;        // the creature talks or listens in a dialog
  bool IsBubbleShowing = false;  // a bubble shows a need, outside any dialog

  void Init() override;
  // A new line replaces the old one, whose callback is then never called.
  void ParticipateInDialog(DialogItem item, Direction dir, float time, Callback onComplete);
  void TalkFor(DialogItem item, Direction dir, float time, Callback onComplete);
  void ListenFor(Direction dir, float time, Callback onComplete);
  void ShowBubble(EmoticonItem item, float time, Callback onActionComplete, int bubbleIndex);
  void ShowBubbleNoTimer(EmoticonItem item, int bubbleIndex);
  void HideBubbleNoTimer();
  // Hides the bubble at once, but the callback of a `ShowBubble` still comes when its time is over.
  void End(bool instant, Callback callback) override;
  Ref<DialogBubble> GetBubble() const { return bubble; }

  static void describe(Type<DialogController>& type);

 private:
  void Begin(Routine line);
  Routine Talk(DialogItem item, Direction dir, float time, Callback onComplete);
  Routine Listen(Direction dir, float time, Callback onComplete);
  Routine TimedBubble(float time, Callback onActionComplete);
  void ShowFace(Emotion emotion);
  void FinishLine();

  WeightedAnimList faceTalkNeutrals, faceTalkPositives, faceTalkNegatives, bodyIdleRights, bodyIdleLefts;
  RoutineHandle talking;
};

}  // namespace nibbets
