/*
 * Drives a character, and a partner for dialogs, through four modes: looking, walking, jumping
 * with sleep, and talking. A button's method chooses the mode, ends controllers of the other modes
 * and prepares the new one; onFrame then runs only the step of that mode. A circle that follows
 * the pointer is the target for looks and jumps. Jump, sleep and the jump back are chained by
 * callbacks.
 */
#include "tools/qa/scenes/TestScript.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/text/TextTools.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/SceneTransitionManager.h"

namespace nibbets {
namespace {

constexpr glm::vec4 kChosen{0, 1, 0, 1}, kPlain{1};
constexpr std::int64_t kNap = 30;  // seconds
constexpr float kUsual = -1;
const AttachmentData kBrush{"object", "storytime objects", "paintbrush"};

Direction Opposite(Direction direction) { return direction == Direction::Left ? Direction::Right : Direction::Left; }

}  // namespace

void TestScript::describe(Type<TestScript>& type) {
  using T = TestScript;
  type.field("sleepController", &T::sleepController).field("jumpingController", &T::jumpingController).field("eyeController", &T::eyeController);
  type.field("lookController", &T::lookController).field("walkController", &T::walkController).field("emotionController", &T::emotionController);
  type.field("dialogController", &T::dialogController).field("dialogPartner", &T::dialogPartner).field("background", &T::background);
  type.field("debugCircle", &T::debugCircle).field("currentSpeed", &T::currentSpeed).field("targetSpeed", &T::targetSpeed);
  type.field("lookButton", &T::lookButton)
      .field("walkButton", &T::walkButton)
      .field("sleepButton", &T::sleepButton)
      .field("dialogButton", &T::dialogButton);
  type.field("emotionButtons", &T::emotionButtons)
      .field("dialogAsset", &T::dialogAsset)
      .field("acceleration", &T::acceleration)
      .field("threshold", &T::threshold);
  type.method("SetLook", &T::SetLook).method("SetWalk", &T::SetWalk).method("SetSleep", &T::SetSleep).method("SetDialog", &T::SetDialog);
  type.method("SetEmotion", &T::SetEmotion).method("ReloadScene", &T::ReloadScene).method("ActivateSkin", &T::ActivateSkin);
  type.method("ActivateAttachment", &T::ActivateAttachment).method("DeactivateAttachment", &T::DeactivateAttachment);
}

void TestScript::onStarted() {
  // The controllers are initialised before SetLook, which already calls End on some of them.
  dialogPartner->Init();
  walkController->Init();
  sleepController->Init();
  lookController->Init();
  emotionController->Init();
  dialogController->Init();
  jumpingController->Init();
  SetLook();
  SetEmotion(static_cast<int>(Emotion::Neutral));
  skinController.emplace(dialogController->object->get<Skeletal>());
}

// ---- The buttons

void TestScript::Choose(CurrentActionSet mode, Ref<Image> button) {
  set = mode;
  for (auto& other : {lookButton, walkButton, sleepButton, dialogButton}) other->setColour(other == button ? kChosen : kPlain);
}

void TestScript::HidePartner() {
  // Ends the partner only while it is shown, so the methods below can call this in any mode.
  if (!dialogPartner->object->isActiveItself()) return;
  dialogPartner->End(false, {});
  dialogPartner->object->setActive(false);
}

void TestScript::SetLook() {
  Choose(Looking, lookButton);
  sleepController->End(false, {});
  walkController->End(false, {});
  dialogController->End(false, {});
  HidePartner();
  // Walk continues from this speed, so the character later sets off from a standstill.
  currentSpeed->setValue(0);
}

void TestScript::SetWalk() {
  Choose(Walking, walkButton);
  sleepController->End(false, {});
  eyeController->End(false, {});
  lookController->End(false, {});
  dialogController->End(false, {});
  HidePartner();
}

void TestScript::SetSleep() {
  Choose(JumpingSleeping, sleepButton);
  eyeController->End(false, {});
  lookController->End(false, {});
  walkController->End(false, {});
  // JumpAndSleep does not update emotions, unlike Look and Walk, which apply currentEmotion again
  // in each of their frames.
  emotionController->End(false, {});
  dialogController->End(false, {});
  HidePartner();
  currentSpeed->setValue(0);
}

void TestScript::SetDialog() {
  Choose(Dialog, dialogButton);
  sleepController->End(false, {});
  walkController->End(false, {});
  eyeController->End(false, {});
  lookController->End(false, {});
  dialogPartner->object->setActive(true);
  talkDir = Random::chance(0.5f) ? Direction::Right : Direction::Left;
  // The partner stands five units away on the side of talkDir, and Talk gives it the opposite
  // direction, so that the two face each other.
  const glm::vec3 beside(talkDir == Direction::Left ? -5 : 5, 0, 0);
  dialogPartner->transform->setPosition(dialogController->transform->position() + beside);
  startNewDialog = true;
  currentSpeed->setValue(0);
}

void TestScript::SetEmotion(int index) {
  currentEmotion = static_cast<Emotion>(index);
  // The buttons have to be in the order of Emotion's values, because the position in the list is
  // compared with the index.
  for (int i = 0; auto& button : emotionButtons) button->setColour(i++ == index ? kChosen : kPlain);
}

// Goes back and forth between two names, so the scene to load is never the active one.
void TestScript::ReloadScene() { SceneTransitionManager::Instance->LoadScene(Scenes::active() == "TestScene" ? "TestSceneCopy" : "TestScene"); }
void TestScript::ActivateAttachment() { skinController->ActivateSlotSkin(kBrush); }
void TestScript::DeactivateAttachment() { skinController->DeactivateSlotSkin(kBrush); }

// ---- Each frame

bool TestScript::IsTapped() {
  const auto& touches = Input::touches();
  if (touches.empty() || touches.front().phase != TouchPhase::Ended) return false;
  const auto events = find<EventSystem>();
  // A touch on a button must not also make the character jump or cut a dialog short.
  return !events || !events->isPointerOverInterface(touches.front().finger);
}

void TestScript::onFrame() {
  const auto pointer = Camera::main()->screenToWorld(glm::vec3(Input::pointerPosition(), 0));
  debugCircle->setPosition({pointer.x, pointer.y, -1});
  switch (set) {
    case Looking: return Look();
    case Walking: return Walk();
    case JumpingSleeping: return JumpAndSleep();
    case Dialog: return Talk();
  }
}

void TestScript::Look() {
  emotionController->UpdateEmotions(currentEmotion);
  if (IsBusy()) return;
  eyeController->LookAt(debugCircle->position());
  lookController->RotateAt(debugCircle->position());
}

void TestScript::Walk() {
  emotionController->UpdateEmotions(currentEmotion);
  if (IsBusy()) return;
  const float current = currentSpeed->value(), target = targetSpeed->value();
  // The background moves instead of the character: at a speed of 2 it slides 0.05 to the left.
  background->setPosition(background->position() - glm::vec3(current / 40, 0, 0));
  walkController->UpdateMovementAnimation(target, current);
  if (std::abs(current - target) <= threshold) {
    changeAmount = 0;
    return;
  }
  // The step grows with time, so the speed changes gently at first; min and max stop it at the
  // target. After a reset, with an acceleration of 0.5 and frames of 0.02 seconds, the steps are
  // 0, 0.01 and 0.02.
  currentSpeed->setValue(current < target ? std::min(current + changeAmount, target) : std::max(current - changeAmount, target));
  changeAmount += Time::delta() * acceleration;
}

void TestScript::JumpAndSleep() {
  if (!IsTapped()) return;
  if (sleepController->IsSleeping) return sleepController->End(false, {});
  // Captured by value for the callbacks, because the character has moved by the time they need it.
  const auto start = jumpingController->transform->position();
  jumpingController->JumpTo(debugCircle->position(), kUsual, kUsual, JumpLandingType::Instant, false, [this, start](bool success) {
    if (success) SleepHere(start);
  });
}

void TestScript::SleepHere(glm::vec3 start) {
  const auto now = Time::unixSeconds();
  // The side follows the jump: from x 1 to x 4 is Right, while a landing at the same x counts as
  // Left.
  const auto side = jumpingController->transform->position().x > start.x ? Direction::Right : Direction::Left;
  sleepController->StartSleepFor({now, now + kNap}, side, [this, start](bool success, float slept) {
    // The share 0.5 is logged as 50%. The jump back follows whether or not the sleep was a
    // success.
    Log::info(TextTools::format("completed {0}% of sleep, {1}", {slept * 100, success}));
    jumpingController->JumpTo(start, kUsual, kUsual, JumpLandingType::Slide, false);
  });
}

void TestScript::Talk() {
  if (IsBusy()) return;
  const auto& stages = dialogAsset->Dialog().stages;
  // Clears the request as it is read, so the dialog goes back to its first stage only once.
  if (std::exchange(startNewDialog, false)) dialogItemIndex = 0;
  if (!dialogController->IsPlaying && dialogItemIndex + 1 < stages.size()) {
    const float time = Random::range(3.0f, 6.0f);
    const auto& items = stages[dialogItemIndex++].items;
    // Both get the same time, so that neither part outlasts the other. A stage needs at least two
    // items, since `at` throws otherwise.
    dialogController->ParticipateInDialog(items.at(0), talkDir, time, {});
    dialogPartner->ParticipateInDialog(items.at(1), Opposite(talkDir), time, {});
  }
  if (!IsTapped()) return;
  if (!dialogController->IsPlaying) {
    // A tap while nothing plays asks for the dialog from the beginning, which Talk picks up in a
    // later frame.
    startNewDialog = true;
    return;
  }
  // Both are ended together, so that neither goes on talking alone.
  dialogController->End(true, {});
  dialogPartner->End(true, {});
}

}  // namespace nibbets
