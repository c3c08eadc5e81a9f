/*
 * Fetches a story's template at most once, moving from not started through loading to done and
 * telling listeners at each step.
 */
#include "game/story/PreloadableStoryTime.h"

#include "game/backbone/ResourcesHelper.h"

namespace nibbets {

void PreloadableStoryTime::SetState(PreloadableState newState) {
  state = newState;
  OnStateChanged(newState);
}

void PreloadableStoryTime::Load(Callback onLoad) {
  if (state != PreloadableState::NotStarted) return;
  SetState(PreloadableState::Loading);
  ResourcesHelper::GetStoryTimeFlowAsync(st, [self = shared_from_this(), onLoad = std::move(onLoad)](Ref<SceneObject> flow) {
    // Set before the state changes, because a listener may read `Prefab` as soon as it hears of
    // `Done`.
    self->Prefab = flow;
    self->SetState(PreloadableState::Done);
    if (onLoad) onLoad(flow);
  });
}

void PreloadableStoryTime::GetStoryTime(const Callback& onGet) {
  if (state == PreloadableState::Done) return onGet(Prefab);
  Load(onGet);
}

}  // namespace nibbets
