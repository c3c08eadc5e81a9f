#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Single.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"
#include "game/backbone/JumperDropEventSO.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// The steps of a scene change, in their order.
enum class TransitionState {
  AnimateOutStart = 0,  // the screen is being covered
  AnimateOutDone = 1,
  ShowingAd = 2,
  AdFinished = 3,      // also when there was no advertisement
  AnimateInStart = 4,  // the screen is being uncovered
  AnimateInDone = 5
};

// Changes the scene behind a cover. The visible part of the old scene shrinks to nothing between four borders; then the
// next scene is loaded and the picture opens again. When the player leaves a mini-game, an advertisement may show in
// between.
class SceneTransitionManager : public Component {
 public:
  using Callback = std::function<void()>;
  static constexpr const char* START_SCENE_NAME = "_StartScene";
  static constexpr const char* HOUSE_SCENE_NAME = "House";
  static constexpr const char* JUMPER_SCENE_NAME = "JumperV3";
  static constexpr const char* PETS_RACING_SCENE_NAME = "PetsRacing";
  static constexpr const char* GOLF_SCENE_NAME = "Golf";
  static constexpr const char* DRAWING_SCENE_NAME = "Drawing";
  static constexpr const char* CONSTRUCTOR_SCENE_NAME = "Constructor";
  static inline const std::vector<std::string> MINIGAME_SCENE_NAMES_INTERSTITIAL{PETS_RACING_SCENE_NAME, GOLF_SCENE_NAME, JUMPER_SCENE_NAME,
                                                                                 DRAWING_SCENE_NAME, CONSTRUCTOR_SCENE_NAME};
  static inline Single<SceneTransitionManager> Instance;

  Event<std::string> OnSceneLoadedEvent;  // the new scene is loaded, but still covered
  Event<TransitionState> OnSceneTransitionStateChanged;
  Event<std::string> OnSceneBlackOut;  // the old scene is completely covered

  std::shared_ptr<Sprite> v2;
  Ref<UiRect> logo, top, bottom, left, right;
  float animationTime = 0.5f;
  Curve curve = Curve::linear(0, 0, 1, 1);
  glm::vec3 startScale{1};
  SoundItem transitionStartSound, transitionEndSound;
  Ref<JumperDropEventSO> gotAdEventSO, didNotGetAdEventSO, finishedAdEventSO;

  bool LoadScene(const std::string& sceneName);  // false while another scene change is under way
  // Covers (true) or uncovers the present scene. During a change to another scene only the callback is called.
  void AnimateTransition(bool state, Callback callback = {});
  TransitionState State() const { return state; }
  bool IsTransitionActive() const { return isTransitionActive; }

  void onCreated() override;
  static void describe(Type<SceneTransitionManager>& type);

 private:
  Routine Load(std::string currentScene, std::string sceneName);
  Routine Cover(Callback callback);
  Routine Uncover(Callback callback);
  void ShowAd(const std::string& currentScene, const std::string& sceneName);
  void FinishAd(bool fromJumper);
  static bool MayShowAd(const std::string& currentScene, const std::string& sceneName);
  void OnLoaded(const std::string& sceneName);
  void Announce(TransitionState newState) { OnSceneTransitionStateChanged(newState); }
  void StoreState(TransitionState newState) { state = newState; }
  void ShowOverlay(bool visible);
  void Open(float share);  // 0: covered, 1: fully open
  void SizeBorders();      // also called when the window changes its shape behind the cover

  TransitionState state = TransitionState::AnimateInDone;
  RoutineHandle animationRoutine;
  double startTime = 0;
  bool isTransitionActive = false;
  bool isChangingScene = false;  // until the next scene is loaded
};

}  // namespace nibbets
