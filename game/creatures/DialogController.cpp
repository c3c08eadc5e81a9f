/*
 * Runs timed lines of dialog and timed or lasting bubbles, all on the same DialogBubble. Without a
 * bubble the times and callbacks still work.
 */
#include "game/creatures/DialogController.h"

namespace nibbets {

void DialogController::ParticipateInDialog(DialogItem item, Direction, float time, Callback onComplete) {
  // Otherwise the wait of the line before would end during the new one, clear IsPlaying and hide
  // the bubble.
  talking.stop();
  IsPlaying = true;
  talking = start(Talk(std::move(item), time, std::move(onComplete)));
}

Routine DialogController::Talk(DialogItem item, float time, Callback onComplete) {
  if (bubble && item.state == DialogState::Talk) bubble->Show(item.emoticon.Sprite(), 0);
  co_await seconds(time);
  // All is settled before onComplete runs, so nothing here undoes what the callback starts.
  IsPlaying = false;
  if (bubble && item.state == DialogState::Talk) bubble->Hide();
  if (onComplete) onComplete();
}

void DialogController::ShowBubble(EmoticonItem item, float time, Callback onActionComplete, int bubbleIndex) {
  ShowBubbleNoTimer(std::move(item), bubbleIndex);
  // The handle is not kept, so End does not stop this wait.
  start(TimedBubble(time, std::move(onActionComplete)));
}

Routine DialogController::TimedBubble(float time, Callback onActionComplete) {
  co_await seconds(time);
  HideBubbleNoTimer();
  if (onActionComplete) onActionComplete();
}

void DialogController::ShowBubbleNoTimer(EmoticonItem item, int bubbleIndex) {
  IsBubbleShowing = true;
  if (bubble) bubble->Show(item.Sprite(), bubbleIndex);
}

void DialogController::HideBubbleNoTimer() {
  if (bubble) bubble->Hide();
  IsBubbleShowing = false;
}

void DialogController::End(bool, Callback callback) {
  talking.stop();
  IsPlaying = false;
  if (bubble) bubble->Hide();
  if (callback) callback();
}

}  // namespace nibbets
