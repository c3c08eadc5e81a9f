/*
 * Changes scenes behind a cover made of a shrinking logo and four borders, with an advertisement
 * in between where one is due. LoadScene starts two routines side by side: Cover closes the
 * screen, while Load fetches the scene and holds it back. They meet through the announced state:
 * AnimateOutDone lets Load call ShowAd, and AdFinished lets it activate the scene. OnLoaded then
 * starts Uncover, which ends the transition.
 */
#include "game/backbone/SceneTransitionManager.h"

#include <algorithm>

#include "engine/input/Screen.h"
#include "engine/text/NumberText.h"
#include "engine/ui/Image.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/JumperDropTracker.h"
#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {
namespace {

constexpr float kReady = 0.9f;  // at this progress a load waits for `mayActivate`

// Scenes without touch controls are possible here, so a missing instance is simply skipped.
void EnableTouches(bool enable) {
  if (TouchControls::Instance) TouchControls::Instance->EnableTouches(enable);
}

}  // namespace

void SceneTransitionManager::onCreated() {
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  Screen::sizeChanged.add(this, &SceneTransitionManager::SizeBorders);
  // The sprite is set first, because the native size is taken from it.
  if (const auto image = logo ? logo->object->get<Image>() : Ref<Image>()) {
    image->setSprite(v2);
    image->setNativeSize();
  }
  // Load waits by looking at the stored state in every frame, so it depends on this listener.
  OnSceneTransitionStateChanged.add(this, &SceneTransitionManager::StoreState);
}

bool SceneTransitionManager::LoadScene(const std::string& sceneName) {
  if (isTransitionActive) return false;
  // The first flag refuses further scene changes until Uncover has ended. The second ends earlier,
  // in OnLoaded, and keeps AnimateTransition away from the cover until then.
  isTransitionActive = isChangingScene = true;
  startTime = Time::real();
  Hush::BeginEverywhere(this);  // what runs in the old scene fades out while the cover closes
  start(Load(Scenes::active(), sceneName));
  animationRoutine.stop();  // an earlier `AnimateTransition` may still be running
  start(Cover([this, sceneName] { OnSceneBlackOut(sceneName); }));
  return true;
}

// The names are taken by value, because the routine goes on after LoadScene has returned and
// references could dangle.
Routine SceneTransitionManager::Load(std::string currentScene, std::string sceneName) {
  co_await seconds(0.1);
  const auto load = Scenes::load(sceneName);
  // Holds the loaded scene back, so that it does not appear before the cover is closed and the
  // advertisement is over.
  load->mayActivate = false;
  load->completed.add([this, sceneName] { OnLoaded(sceneName); });
  while (true) {
    // ShowAd announces another state on each of its paths, which keeps this from asking for a
    // second advertisement in the next frame.
    if (state == TransitionState::AnimateOutDone) ShowAd(currentScene, sceneName);
    if (state == TransitionState::AdFinished && load->progress() >= kReady) break;
    co_await nextFrame();
  }
  // Only the time of the cover is taken off; the first wait and an advertisement are still
  // included.
  const auto loadTime = static_cast<float>(Time::real() - startTime) - animationTime;
  Log::warning("Scene Load Time - " + NumberText::write(loadTime) + " seconds");
  load->mayActivate = true;
}

// Also uncovers the screen when the scene does not exist; then the old scene is still there.
void SceneTransitionManager::OnLoaded(const std::string& sceneName) {
  isChangingScene = false;
  Hush::End();
  // The listeners hear of the new scene only if it really became the active one.
  if (Scenes::active() == sceneName) OnSceneLoadedEvent(sceneName);
  start(Uncover({}));
}

// ---- The advertisement between scenes

bool SceneTransitionManager::MayShowAd(const std::string& currentScene, const std::string& sceneName) {
  const auto& scenes = MINIGAME_SCENE_NAMES_INTERSTITIAL;
  const bool leavesMinigame = std::find(scenes.begin(), scenes.end(), currentScene) != scenes.end();
  // Only a replay of the same mini-game or the way home qualifies. Play time is rounded down to
  // whole minutes, so 119 seconds count as 1. The ad service is asked last, when everything else
  // fits.
  return leavesMinigame && (sceneName == currentScene || sceneName == HOUSE_SCENE_NAME) &&
         std::floor(*SavedData::total_play_time / 60) >= GlobalConstants::MINUTES_UNTIL_ADS_SHOWN &&
         AdServices::CanShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, true);
}

void SceneTransitionManager::ShowAd(const std::string& currentScene, const std::string& sceneName) {
  // Without an advertisement the state must still move on to AdFinished, or Load would wait
  // forever.
  if (!MayShowAd(currentScene, sceneName)) return Announce(TransitionState::AdFinished);
  const bool fromJumper = currentScene == JUMPER_SCENE_NAME;
  // The advertisement may outlast this object, so the callback checks the reference before using
  // it.
  const auto finished = [self = Ref<SceneTransitionManager>(this), fromJumper](bool) {
    if (self) self->FinishAd(fromJumper);
  };
  const bool shows = AdServices::ShowAd(AdLocation::KEYWORD_BETWEEN_SCENES, finished);
  if (fromJumper) JumperDropTracker::TrackJumperDropEventOnce(shows ? gotAdEventSO : didNotGetAdEventSO);
  if (shows) EnableTouches(false);
  Announce(shows ? TransitionState::ShowingAd : TransitionState::AdFinished);
}

void SceneTransitionManager::FinishAd(bool fromJumper) {
  if (fromJumper) JumperDropTracker::TrackJumperDropEventOnce(finishedAdEventSO);
  EnableTouches(true);
  Announce(TransitionState::AdFinished);
}

// ---- The cover

// Until the next scene is there, the cover belongs to the scene change, which closes and opens it by itself. A story that was about to
// uncover the old scene must not keep the player in the dark.
void SceneTransitionManager::AnimateTransition(bool covers, Callback callback) {
  if (isChangingScene) {
    if (callback) callback();
    return;
  }
  // Two animations at once would both set the logo's scale in every frame.
  animationRoutine.stop();
  animationRoutine = start(covers ? Cover(std::move(callback)) : Uncover(std::move(callback)));
}

Routine SceneTransitionManager::Cover(Callback callback) {
  Announce(TransitionState::AnimateOutStart);
  ShowOverlay(true);
  logo->transform->setLocalScale(startScale);
  SoundManager::Instance->PlayOneShot(&transitionEndSound);
  // Where the curve gives 0.25, the logo has 0.75 of its full scale. With an animation time of 0
  // the loop is skipped, so nothing is divided by zero.
  for (float time = 0; time < animationTime; time += Time::delta()) {
    Open(1 - std::clamp(curve.at(time / animationTime), 0.0f, 1.0f));
    co_await nextFrame();
  }
  Open(0);  // the last frame of the loop may have left a part of the scene visible
  Announce(TransitionState::AnimateOutDone);
  if (callback) callback();
}

Routine SceneTransitionManager::Uncover(Callback callback) {
  Announce(TransitionState::AnimateInStart);
  logo->transform->setLocalScale(0);
  SoundManager::Instance->PlayOneShot(&transitionStartSound);
  for (float time = 0; time < animationTime; time += Time::delta()) {
    // Runs the same curve backwards: after a quarter of the time it is read at 0.75.
    Open(1 - std::clamp(curve.at(1 - time / animationTime), 0.0f, 1.0f));
    co_await nextFrame();
  }
  logo->transform->setLocalScale(startScale);
  ShowOverlay(false);
  // After a scene change, the callback and the listeners of AnimateInDone still run inside the
  // transition, so a LoadScene from them returns false.
  if (callback) callback();
  Announce(TransitionState::AnimateInDone);
  isTransitionActive = false;
}

void SceneTransitionManager::ShowOverlay(bool visible) {
  for (auto& part : {logo, top, bottom, left, right}) part->object->setActive(visible);
}

// A share of 1 shows the logo at its starting scale, and 0 closes the screen completely.
void SceneTransitionManager::Open(float share) {
  logo->transform->setLocalScale(startScale * share);
  SizeBorders();
}

void SceneTransitionManager::SizeBorders() {
  // The borders fill what the logo leaves free. On a screen of 1000 by 600, a logo of 200 by 200
  // at scale 2 leaves 300 on the left and right and 100 above and below. At scale 0 they are 500
  // and 300 and meet in the middle.
  const auto hole = logo->size() * glm::vec2(logo->transform->localScale());
  const auto border = (Screen::size() - hole) / 2.0f;
  for (auto& side : {left, right}) side->setWidth(border.x);
  for (auto& side : {top, bottom}) side->setHeight(border.y);
}

void SceneTransitionManager::describe(Type<SceneTransitionManager>& type) {
  using Self = SceneTransitionManager;
  // The texts are the names used in the scene data, so renaming a member must not change them.
  type.field("v2", &Self::v2).field("logo", &Self::logo).field("top", &Self::top).field("bottom", &Self::bottom);
  type.field("left", &Self::left).field("right", &Self::right).field("animationTime", &Self::animationTime);
  type.field("curve", &Self::curve).field("startScale", &Self::startScale);
  type.field("transitionStartSound", &Self::transitionStartSound).field("transitionEndSound", &Self::transitionEndSound);
  type.field("gotAdEventSO", &Self::gotAdEventSO).field("didNotGetAdEventSO", &Self::didNotGetAdEventSO);
  type.field("finishedAdEventSO", &Self::finishedAdEventSO);
  type.order(Hook::Created, -50);
}

}  // namespace nibbets
