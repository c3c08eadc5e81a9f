#include "game/story/units/flow/TransitionStoryTimeUnit.h"

namespace nibbets {

void TransitionStoryTimeUnit::define() {
  controlInput("Start", &TransitionStoryTimeUnit::StartInputEnter);
  controlInput("Continue", &TransitionStoryTimeUnit::ContinueInputEnter);
  OnComplete = controlOutput("OnComplete");
  OnBlack = controlOutput("OnBlack");
}

// A second `Start` while the cover is closing is ignored, for example when the player skips a story that is just ending.
const ControlOutput* TransitionStoryTimeUnit::StartInputEnter(Flow& flow) {
  if (!flow.owner() || isCovering) return nullptr;
  graphReference = flow.graph();
  *latest = this;
  auto& cover = *SceneTransitionManager::Instance;
  if (cover.State() == TransitionState::AnimateOutDone) {
    BlackOut();
    return nullptr;
  }
  isCovering = true;
  cover.OnSceneTransitionStateChanged.add(this, &TransitionStoryTimeUnit::OnCoverChanged);
  if (cover.State() != TransitionState::AnimateOutStart) cover.AnimateTransition(true);
  return nullptr;
}

void TransitionStoryTimeUnit::OnCoverChanged(TransitionState state) {
  if (state != TransitionState::AnimateOutDone) return;
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.remove(this, &TransitionStoryTimeUnit::OnCoverChanged);
  isCovering = false;
  BlackOut();
}

const ControlOutput* TransitionStoryTimeUnit::ContinueInputEnter(Flow&) {
  continueEntered = true;
  if (startAnimFinished) ChangeScene();
  return nullptr;
}

void TransitionStoryTimeUnit::BlackOut() {
  if (continueEntered) ChangeScene();
  startAnimFinished = true;
}

// Opens the cover even if the story has already ended behind it, otherwise the house would stay covered.
void TransitionStoryTimeUnit::ChangeScene() {
  if (*latest != Ref<TransitionStoryTimeUnit>(this)) return;
  FlowMachine::run(graphReference, OnBlack);
  SceneTransitionManager::Instance->AnimateTransition(false, [self = Ref<TransitionStoryTimeUnit>(this)] {
    if (self) FlowMachine::run(self->graphReference, self->OnComplete);
  });
}

}  // namespace nibbets
