/*
 * Carries a hint from its owner's `Init` to its removal by `HintManager`. A press hides it and
 * gives the owner a callback, and the answer either shows it again or has it removed. While a
 * story hides the hints, `Show` turns into `Hide`.
 */
#include "game/progression/hints/PressableHint.h"

#include "game/backbone/touches/TouchControls.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

bool PressableHint::SomethingIsDragged() { return TouchControls::Instance && TouchControls::Instance->IsDragging(); }

bool PressableHint::StoryHidesHints() { return HintManager::Instance && !HintManager::Instance->CanShowHints() && StoryTimeManager::IsPlaying(); }

void PressableHint::Init(Interaction interaction, float seconds) {
  onInteraction = std::move(interaction);
  timeout = seconds;
  currentPosition = transform->position();
  if (StoryHidesHints())
    Hide();
  else
    Show();
}

void PressableHint::SetShown(bool shown) {
  IsShown = shown;
  IsTemporarilyHidden = !shown;
}

void PressableHint::Hide() { SetShown(false); }

void PressableHint::Show() {
  if (StoryHidesHints())
    Hide();
  else
    SetShown(true);
}

void PressableHint::OnHintPress() {
  if (SomethingIsDragged()) return;
  // Hidden before the call, since the owner may answer at once: hiding afterwards would undo the
  // `Show` that follows a false.
  Hide();
  Interact(true);
}

void PressableHint::Interact(bool endsWhenDone) {
  if (!onInteraction) return;
  onInteraction([self = Ref<PressableHint>(this), endsWhenDone](bool done) {
    // The answer may come after the hint is gone.
    if (!self) return;
    if (!done) self->Show();
    if (done && endsWhenDone) self->DestroyThisHint();
  });
}

void PressableHint::DestroyThisHint() {
  if (HintManager::Instance) HintManager::Instance->RemoveHint(this);
}

}  // namespace nibbets
