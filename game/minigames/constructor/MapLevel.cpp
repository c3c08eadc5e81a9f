#include "game/minigames/constructor/MapLevel.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/RewardedAd.h"
#include "game/minigames/constructor/LevelMapManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr float kPressed = 0.4f;  // of its size
constexpr float kBob = 50;        // units that the badge moves up

}  // namespace

// ---- How it looks

void MapLevel::Forget() {
  initialized = false;
  SetState(LevelState::Locked);
}

void MapLevel::SetState(LevelState newState) {
  if (newState == LevelState::Locked && initialized) return;
  initialized = true;
  levelData->levelState = newState;
  for (auto& idle : std::exchange(idleTweens, {})) idle.cancel();
  transform->setLocalScale(1);
  const bool isCompleted = newState == LevelState::Completed, isAd = newState == LevelState::Locked && AdLocked;
  buttonImage->setColour(newState == LevelState::Locked && !AdLocked ? levelLockedColor : glm::vec4(1));
  Show(!isCompleted, isCompleted, isAd);
  if (newState == LevelState::Available) idleTweens.push_back(tween(object).scaleTo(1.15f, 1.25f).ease(Ease::InOutQuad).thereAndBack());
  if (isCompleted)
    for (auto& image : completedImages) idleTweens.push_back(tween(image->object).scaleTo(image->transform->localScale() * 1.05f, 2).ease(Ease::InOutQuad).thereAndBack());
  if (isAd) idleTweens.push_back(tween(adLockImage->object).moveLocalYTo(adLockImage->transform->localPosition().y + kBob, 1.25f).ease(Ease::InOutQuad).thereAndBack());
}

void MapLevel::Show(bool button, bool completed, bool adLock) {
  buttonImage->object->setActive(button);
  for (auto& image : completedImages) image->object->setActive(completed);
  adLockImage->object->setActive(adLock);
}

// ---- Pressed

void MapLevel::onPointerDown(const PointerEvent&) {
  for (auto& idle : idleTweens) idle.pause();
  if (GetState() == LevelState::Locked) return;
  press.cancel();
  press = tween(buttonImage->object).scaleTo(kPressed, 0.1f).ease(Ease::InQuad);
}

void MapLevel::onPointerUp(const PointerEvent&) {
  const auto resume = [this] {
    for (auto& idle : idleTweens) idle.resume();
  };
  press.cancel();
  if (GetState() == LevelState::Locked) return resume();
  press = tween(buttonImage->object).scaleTo(1, 0.15f).ease(Ease::InQuad).onComplete(resume);
}

void MapLevel::onPointerClick(const PointerEvent&) {
  if (GetState() != LevelState::Locked) return Begin();
  if (!AdLocked) return;
  RewardedAd::Watch(AdLocation::KEYWORD_DRAG_ITEM, "constructor_level", [self = Ref<MapLevel>(this)](bool completed) {
    if (!completed || !self) return;
    self->SetState(LevelState::Available);
    LevelMapManager::Instance->WriteSaveData();
    self->Begin();
  });
}

void MapLevel::Begin() {
  LevelMapManager::Instance->LoadLevel(levelData, [self = Ref<MapLevel>(this)](bool success) {
    if (self) self->OnLevelCompleteCallback(success);
  });
}

void MapLevel::OnLevelCompleteCallback(bool success) {
  if (!success) return;
  if (GetState() != LevelState::Completed) LevelMapManager::Instance->TrackLevelCompleteEvent(*this);
  SetState(LevelState::Completed);
}

void MapLevel::describe(Type<MapLevel>& type) {
  using Self = MapLevel;
  type.field("levelIndex", &Self::levelIndex).field("AdLocked", &Self::AdLocked).field("levelLockedColor", &Self::levelLockedColor);
  type.field("levelData", &Self::levelData).field("buttonImage", &Self::buttonImage).field("completedImages", &Self::completedImages);
  type.field("adLockImage", &Self::adLockImage);
}

}  // namespace nibbets::ConstructorMinigame
