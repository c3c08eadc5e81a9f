/*
 * Plays the lines of a dialog as routines that set a face and a body movement, wait, and then
 * report back. `talking` holds the one line in progress: `Begin` replaces it and `End` stops it.
 * Bubbles that show a need share the same `bubble` but run apart from the lines, with
 * `IsBubbleShowing` as their mark.
 */
#include "game/creatures/talking/DialogController.h"

namespace nibbets {

void DialogController::describe(Type<DialogController>& type) {
  using D = DialogController;
  type.field("faceTalkNeutralRefs", &D::faceTalkNeutralRefs).field("faceTalkPositiveRefs", &D::faceTalkPositiveRefs);
  type.field("faceTalkNegativeRefs", &D::faceTalkNegativeRefs).field("bodyIdleRightRefs", &D::bodyIdleRightRefs);
  type.field("bodyIdleLeftRefs", &D::bodyIdleLeftRefs).field("bubble", &D::bubble);
}

void DialogController::Init() {
  BaseAnimationController::Init();
  // Faces and bodies are on separate tracks, so a face can change or be reset while the body moves
  // on.
  AddRefs(faceTalkNeutrals, faceTalkNeutralRefs, TrackFace);
  AddRefs(faceTalkPositives, faceTalkPositiveRefs, TrackFace);
  AddRefs(faceTalkNegatives, faceTalkNegativeRefs, TrackFace);
  AddRefs(bodyIdleRights, bodyIdleRightRefs, TrackBody);
  AddRefs(bodyIdleLefts, bodyIdleLeftRefs, TrackBody);
}

// ---- Lines

void DialogController::ParticipateInDialog(DialogItem item, Direction dir, float time, Callback onComplete) {
  if (item.state == DialogState::Talk)
    TalkFor(std::move(item), dir, time, std::move(onComplete));
  else if (item.state == DialogState::Listen)
    ListenFor(dir, time, std::move(onComplete));
}

void DialogController::TalkFor(DialogItem item, Direction dir, float time, Callback onComplete) {
  Begin(Talk(std::move(item), dir, time, std::move(onComplete)));
}

void DialogController::ListenFor(Direction dir, float time, Callback onComplete) {
  // Hides the bubble of the creature's own line, which this one interrupts. A bubble that shows a need stays.
  if (IsPlaying && !IsBubbleShowing && bubble) bubble->Hide();
  Begin(Listen(dir, time, std::move(onComplete)));
}

void DialogController::Begin(Routine line) {
  // A stopped routine never reaches `FinishLine`, so the flag is not cleared behind the back of
  // the new line.
  talking.stop();
  IsPlaying = true;
  talking = start(std::move(line));
}

Routine DialogController::Talk(DialogItem item, Direction dir, float time, Callback onComplete) {
  ShowFace(item.emotion);
  Play(dir == Direction::Left ? bodyIdleLefts : bodyIdleRights, true);
  if (bubble) bubble->Show(item.emoticon.Sprite(), 0);
  co_await seconds(time);
  // `IsPlaying` is false and the bubble is told to hide before the callback runs, so the callback
  // finds the line finished.
  FinishLine();
  if (bubble) bubble->Hide();
  if (onComplete) onComplete();
}

Routine DialogController::Listen(Direction dir, float time, Callback onComplete) {
  Play(dir == Direction::Left ? bodyIdleLefts : bodyIdleRights, true);
  co_await seconds(time);
  FinishLine();
  if (onComplete) onComplete();
}

void DialogController::ShowFace(Emotion emotion) {
  if (emotion == Emotion::Negative) Play(faceTalkNegatives, true);
  if (emotion == Emotion::Positive) Play(faceTalkPositives, true);
  if (emotion == Emotion::Neutral) Play(faceTalkNeutrals, true);
}

void DialogController::FinishLine() {
  // Just the face is reset; the idle movement of the body loops on until something else plays on
  // its track.
  if (controller) controller->ResetTrack(TrackFace);
  IsPlaying = false;
}

void DialogController::End(bool, Callback callback) {
  talking.stop();
  IsPlaying = false;
  if (bubble) bubble->Hide();
  if (callback) callback();
}

// ---- The bubble by itself

void DialogController::ShowBubble(EmoticonItem item, float time, Callback onActionComplete, int bubbleIndex) {
  ShowBubbleNoTimer(std::move(item), bubbleIndex);
  // This routine is not kept in `talking`, so neither a new line nor `End` stops it.
  start(TimedBubble(time, std::move(onActionComplete)));
}

Routine DialogController::TimedBubble(float time, Callback onActionComplete) {
  co_await seconds(time);
  // Hidden before the callback, so that a bubble which the callback shows is not taken away again.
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

}  // namespace nibbets
