#pragma once

#include "engine/core/Static.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Covers the house, lets the story change the scene behind the cover, and uncovers it. The change begins when the house is
// covered and `Continue` was entered, whichever comes last.
class TransitionStoryTimeUnit : public FlowUnit {
 public:
  void define() override;

 private:
  const ControlOutput* StartInputEnter(Flow& flow);
  const ControlOutput* ContinueInputEnter(Flow& flow);
  void OnCoverChanged(TransitionState state);
  void BlackOut();
  void ChangeScene();

  // The unit that was entered last; only this one may change the scene. There is only one cover, and if a story is skipped while
  // its first scene is being prepared, that scene must not open any more.
  static inline Static<Ref<TransitionStoryTimeUnit>> latest;

  const ControlOutput* OnComplete = nullptr;
  const ControlOutput* OnBlack = nullptr;
  Ref<FlowMachine> graphReference;
  bool isCovering = false;
  bool continueEntered = false;
  bool startAnimFinished = false;
};

}  // namespace nibbets
