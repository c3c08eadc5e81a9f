/*
 * Two strands run side by side here: a coroutine loads the next scene and turns its progress into
 * a target for the bar, while events of the logo animation show the bar and switch to the loop.
 * They meet in onFrame, which lets the scene activate only after the bar has reported that it is
 * full and the loop is playing.
 */
#include "framework/Loader.h"

#include "engine/data/Resources.h"
#include "engine/input/Screen.h"

namespace nibbets {

void Loader::describe(Type<Loader>& type) {
  type.field("progressBarHolder", &Loader::progressBarHolder)
      .field("progressBar", &Loader::progressBar)
      .field("sceneToLoad", &Loader::sceneToLoad)
      .field("audioPlayer", &Loader::audioPlayer)
      .field("intro", &Loader::intro)
      .field("skeletonAnimation", &Loader::skeletonAnimation);
}

void Loader::onCreated() {
  progressBar->Update();
  progressBar->SetValue(progressValue);
  progressBarHolder->setActive(false);
  start(LoadMap());
}

void Loader::onStarted() {
  const auto state = skeletonAnimation->state();
  firstCompletion = state->onComplete.add(this, [this](const Ref<TrackEntry>&) { AnimationStateComplete(); });
  state->onEvent.add(this, [this](const Ref<TrackEntry>&, const SkeletonEvent& event) { AnimationState_Event(event); });
}

Routine Loader::LoadMap() {
  co_await nextFrame();
  asyncOperation = sceneToLoad.empty() ? Scenes::load(1) : Scenes::load(sceneToLoad);
  asyncOperation->mayActivate = false;
  while (!asyncOperation->isDone()) {
    const float progress = asyncOperation->progress();
    // A load progress of 0.9 counts as full: 0.45 gives 0.5, and 0.9 or more gives exactly 1, the
    // value at which the bar counts as done.
    progressValue = progress >= 0.9f ? 1 : std::clamp(progress / 0.9f, 0.0f, 1.0f);
    // Below 0.9 the timer restarts each frame, so the blend weight in onFrame stays small.
    // Afterwards it grows to 1 within a second, and the bar then lands exactly on its target.
    if (progress < 0.9f) timer = 0;
    co_await nextFrame();
  }
}

void Loader::onFrame() {
  const auto current = skeletonAnimation->state() ? skeletonAnimation->state()->current(0) : Ref<TrackEntry>();
  if (scene_loaded && asyncOperation && current && current->animation->name == loop_animation) asyncOperation->mayActivate = true;
  if (!asyncOperation) return;
  timer += Time::delta();
  progressBar->SetValue(glm::mix(progressBar->Value(), progressValue, std::min(timer, 1.0f)));
}

void Loader::AnimationStateComplete() {
  // The handler removes itself, so that later completions of the looping animation do not start
  // the loop over again.
  skeletonAnimation->state()->onComplete.remove(firstCompletion);
  skeletonAnimation->state()->set(0, loop_animation, true);
}

void Loader::AnimationState_Event(const SkeletonEvent& event) {
  if (event.name == "sound" && audioPlayer && intro) {
    audioPlayer->clip = intro;
    audioPlayer->play();
  } else if (event.name == "loader") {
    ShowLoader();
  }
}

void Loader::ShowLoader() {
  progressBarHolder->setActive(true);
  progressBar->SetValue(progressValue);
  progressBar->OnDone([this] { scene_loaded = true; });
}

void IntroSoundController::describe(Type<IntroSoundController>& type) {
  type.field("audioPlayer", &IntroSoundController::audioPlayer).field("intro", &IntroSoundController::intro);
}

void IntroSoundController::onStarted() {
  if (!audioPlayer || !intro) return;
  audioPlayer->clip = intro;
  audioPlayer->play();
}

void OrientationFix::describe(Type<OrientationFix>& type) { type.field("owl", &OrientationFix::owl); }

void OrientationFix::onStarted() {
  if (owl && Screen::isPortrait()) owl->setLocalScale({0.3f, 0.3f, owl->localScale().z});
}

}  // namespace nibbets
