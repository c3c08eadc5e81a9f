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
  bool IsPlaying = false;        // a line
  bool IsBubbleShowing = false;  // beside any line

  void Init() override;
  // A new line takes the place of the old one, whose callback never comes.
  void ParticipateInDialog(DialogItem item, Direction dir, float time, Callback onComplete);
  void TalkFor(DialogItem item, Direction dir, float time, Callback onComplete);
  void ListenFor(Direction dir, float time, Callback onComplete);
  void ShowBubble(EmoticonItem item, float time, Callback onActionComplete, int bubbleIndex);
  void ShowBubbleNoTimer(EmoticonItem item, int bubbleIndex);
  void HideBubbleNoTimer();
  // A bubble that was shown for a time still tells when that time is over.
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
