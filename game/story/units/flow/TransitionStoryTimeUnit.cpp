#include "game/story/units/flow/TransitionStoryTimeUnit.h"

namespace nibbets {

void TransitionStoryTimeUnit::define() {
  controlInput("Start", &TransitionStoryTimeUnit::StartInputEnter);
  controlInput("Continue", &TransitionStoryTimeUnit::ContinueInputEnter);
  OnComplete = controlOutput("OnComplete");
  OnBlack = controlOutput("OnBlack");
}

// Whoever skips a story that is just ending changes nothing.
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

// The story may have ended meanwhile, behind this very cover; the house is uncovered all the same.
void TransitionStoryTimeUnit::ChangeScene() {
  if (*latest != Ref<TransitionStoryTimeUnit>(this)) return;
  FlowMachine::run(graphReference, OnBlack);
  SceneTransitionManager::Instance->AnimateTransition(false, [self = Ref<TransitionStoryTimeUnit>(this)] {
    if (self) FlowMachine::run(self->graphReference, self->OnComplete);
  });
}

}  // namespace nibbets
