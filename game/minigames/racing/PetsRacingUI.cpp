/*
 * Keeps the controls over the race in step with the player and the boosters. In each frame the tap
 * area moves to the height of the player's creature. StartAnimatingButtons and ClickedMoveButton
 * share `buttonsClicked` and `pulses`, and the flag is not reset, so the arrows do not pulse again
 * after a click. ButtonOf pairs a booster with its image and label, and both UpdateBooster and the
 * lookup of fly targets go through it.
 */
#include "game/minigames/racing/PetsRacingUI.h"

#include "engine/draw/Camera.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/windows/ShownCount.h"
#include "game/minigames/racing/BoosterRewardUI.h"
#include "game/minigames/racing/GameManager.h"

namespace nibbets::PetsRacing {

void PetsRacingUI::onFrame() {
  const auto player = GameManager::Instance->GetPlayerNibbet();
  if (!player) return;
  const auto place = clickableArea->transform->position();
  const float height = Camera::main()->worldToScreen(player->transform->position()).y;
  // Only the height follows the creature; x and z stay. The screen height is used unconverted, so
  // the area's position must be measured in screen units.
  clickableArea->transform->setPosition({place.x, height, place.z});
}

// ---- Arrows

void PetsRacingUI::StartAnimatingButtons() {
  if (buttonsClicked) return;
  for (auto& button : {buttonUp, buttonDown}) pulses.push_back(tween(button).scaleTo(1.07f, 1).thereAndBack());
}

void PetsRacingUI::ClickedMoveButton() {
  buttonsClicked = true;
  for (auto& pulse : pulses) pulse.cancel();
  // A pulse can be cancelled anywhere between scale 1 and 1.07, so the size is put back to 1 here.
  for (auto& button : {buttonUp, buttonDown}) button->transform->setLocalScale(glm::vec3(1));
}

// ---- Boosters

PetsRacingUI::Button PetsRacingUI::ButtonOf(Boosters booster) const {
  switch (booster) {
    case Boosters::Paddle: return {paddleImage, paddleAmountText};
    case Boosters::Spring: return {springImage, springAmountText};
    case Boosters::CoinGenerator: return {coinGeneratorImage, coingGeneratorAmountText};
  }
  // Any other value gives empty refs. UpdateBooster uses both without a check, so it needs one of
  // the three above.
  return {};
}

void PetsRacingUI::UpdateBooster(Boosters booster, int amount) {
  const auto [image, label] = ButtonOf(booster);
  image->object->setActive(amount > 0);
  image->setColour(amount > 0 ? glm::vec4(1) : glm::vec4(1, 1, 1, 0.3f));
  label->setText(amount > 0 ? ShownCount(amount) : "");
  label->setEnabled(amount > 0);
}

void PetsRacingUI::VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 from, Ref<Image> to, std::function<void()> onComplete, int siblingIndex) {
  icons->Fly(std::move(sprite), {from, 0}, UiRect::of(to->object), std::move(onComplete), siblingIndex);
}

void PetsRacingUI::OpenBoosterRewardUI() {
  // The wheel gets its parts before the window opens, so that they are in place when it appears.
  boosterRewardUI->wheel->SetupWheelParts(GameManager::Instance->boosterController->wheelPartData);
  boosterRewardUI->Open();
}

bool PetsRacingUI::IsWheelInUse() const { return boosterRewardUI->isOpen() || boosterRewardUI->isMoving() || icons->AreMoving(); }

void PetsRacingUI::describe(Type<PetsRacingUI>& type) {
  using Self = PetsRacingUI;
  type.field("eventSystem", &Self::eventSystem)
      .field("icons", &Self::icons)
      .field("buttonUp", &Self::buttonUp)
      .field("buttonDown", &Self::buttonDown);
  type.field("clickableArea", &Self::clickableArea).field("boosterRewardUI", &Self::boosterRewardUI);
  type.field("springImage", &Self::springImage).field("paddleImage", &Self::paddleImage).field("coinGeneratorImage", &Self::coinGeneratorImage);
  type.field("springAmountText", &Self::springAmountText).field("paddleAmountText", &Self::paddleAmountText);
  type.field("coingGeneratorAmountText", &Self::coingGeneratorAmountText);
}

}  // namespace nibbets::PetsRacing
