#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/creatures/bodies/EmotionController.h"
#include "game/creatures/bodies/EyeController.h"
#include "game/creatures/bodies/JumpingController.h"
#include "game/creatures/bodies/LookController.h"
#include "game/creatures/bodies/SkinController.h"
#include "game/creatures/bodies/SleepController.h"
#include "game/creatures/bodies/WalkController.h"
#include "game/creatures/talking/Dialog.h"
#include "game/creatures/talking/DialogController.h"

namespace nibbets {

// Lets animators try a creature's body outside the house: the creature looks at the pointer, walks at any speed, jumps
// to a tap and sleeps there, or talks to a second creature.
class TestScript : public Component {
 public:
  enum CurrentActionSet { Looking = 0, Walking = 1, JumpingSleeping = 2, Dialog = 3 };

  Ref<SleepController> sleepController;
  Ref<JumpingController> jumpingController;
  Ref<EyeController> eyeController;
  Ref<LookController> lookController;
  Ref<WalkController> walkController;
  Ref<EmotionController> emotionController;
  Ref<DialogController> dialogController, dialogPartner;
  Ref<Transform> background, debugCircle;
  Ref<Slider> currentSpeed, targetSpeed;
  Ref<Image> lookButton, walkButton, sleepButton, dialogButton;
  std::vector<Ref<Image>> emotionButtons;  // by Emotion
  Ref<DialogReferenceAsset> dialogAsset;
  float acceleration = 0.1f, threshold = 0.05f;

  void SetLook();
  void SetWalk();
  void SetSleep();
  void SetDialog();
  void SetEmotion(int index);
  void ReloadScene();
  void ActivateSkin(const std::string& name) { skinController->SwapActiveSkin(name); }
  void ActivateAttachment();
  void DeactivateAttachment();

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<TestScript>& type);

 private:
  void Choose(CurrentActionSet mode, Ref<Image> button);
  void HidePartner();
  bool IsBusy() const { return sleepController->IsSleeping || jumpingController->isJumping; }
  void Look();
  void Walk();
  void JumpAndSleep();
  void SleepHere(glm::vec3 start);
  void Talk();
  static bool IsTapped();

  CurrentActionSet set = Looking;
  Emotion currentEmotion = Emotion::Neutral;
  float changeAmount = 0;  // change of the speed in the next frame
  std::size_t dialogItemIndex = 0;
  bool startNewDialog = false;
  Direction talkDir = Direction::Right;
  std::optional<SkinController> skinController;
};

}  // namespace nibbets
