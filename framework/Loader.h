#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/scene/Scenes.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/ProgressBar.h"

namespace nibbets {

// Plays the maker's logo while the first scene loads in the background. That scene is shown once the logo has reached
// its last, looping part and the progress bar is full.
class Loader : public Component {
 public:
  Ref<SceneObject> progressBarHolder;
  Ref<ProgressBar> progressBar;
  std::string sceneToLoad;  // "" loads the second scene of the game's list
  Ref<AudioSource> audioPlayer;
  std::shared_ptr<AudioClip> intro;
  Ref<SkeletonRenderer> skeletonAnimation;
  static constexpr const char* loop_animation = "introLoop";

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Loader>& type);

 private:
  Routine LoadMap();
  void AnimationStateComplete();
  void AnimationState_Event(const SkeletonEvent& event);
  void ShowLoader();

  std::shared_ptr<SceneLoad> asyncOperation;
  HandlerToken firstCompletion;
  bool scene_loaded = false;
  float progressValue = 0;
  float timer = 0;
};

// Plays the sound of the logo from the first frame on.
class IntroSoundController : public Component {
 public:
  Ref<AudioSource> audioPlayer;
  std::shared_ptr<AudioClip> intro;
  void onStarted() override;
  static void describe(Type<IntroSoundController>& type);
};

// Makes the logo small enough for upright screens.
class OrientationFix : public Component {
 public:
  Ref<Transform> owl;
  void onStarted() override;
  static void describe(Type<OrientationFix>& type);
};

// Marks the scene of the logo.
class IntroSceneController : public Component {};

}  // namespace nibbets
