/*
 * Draws one building according to its state and turns touches into play. `SetState` is the single
 * place that switches pictures and idle movements, while the state itself is stored in the
 * `LevelData` asset. A click starts the level through `LevelMapManager`, after an advertisement
 * where one is required, and the result returns to `OnLevelCompleteCallback`.
 */
#include "game/minigames/constructor/MapLevel.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/RewardedAd.h"
#include "game/minigames/constructor/LevelMapManager.h"

namespace nibbets::ConstructorMinigame {
namespace {

constexpr float kPressedScale = 0.4f;
constexpr float kBob = 50;  // units that the advertisement badge moves up
constexpr float kHop = 34, kHopTime = 0.45f;

}  // namespace

// ---- Appearance

void MapLevel::Forget() {
  // Has to be cleared first, because `SetState` ignores `Locked` while it is set.
  initialized = false;
  SetState(LevelState::Locked);
}

void MapLevel::SetState(LevelState newState) {
  if (newState == LevelState::Locked && initialized) return;
  initialized = true;
  levelData->levelState = newState;
  for (auto& idle : std::exchange(idleTweens, {})) idle.cancel();
  // The cancelled movement may have left the building anywhere between 1 and 1.15, and the next
  // one should start from its normal size.
  transform->setLocalScale(1);
  const bool isCompleted = newState == LevelState::Completed, isOpen = newState == LevelState::Available,
             isAd = newState == LevelState::Locked && OpensForAd();
  // Only a locked place without an advertisement is tinted. One that opens for an advertisement
  // keeps its own colours and shows the badge.
  buttonImage->setColour(newState == LevelState::Locked && !isAd ? levelLockedColor : glm::vec4(1));
  buttonImage->object->setActive(!isCompleted);
  plan->setActive(isOpen);
  for (auto& image : completedImages) image->object->setActive(isCompleted);
  adLockImage->object->setActive(isAd);
  if (isOpen) idleTweens.push_back(tween(object).scaleTo(1.15f, 1.25f).ease(Ease::InOutQuad).thereAndBack());
  if (isCompleted)
    for (auto& image : completedImages)
      idleTweens.push_back(tween(image->object).scaleTo(image->transform->localScale() * 1.05f, 2).ease(Ease::InOutQuad).thereAndBack());
  if (isAd)
    idleTweens.push_back(
        tween(adLockImage->object).moveLocalYTo(adLockImage->transform->localPosition().y + kBob, 1.25f).ease(Ease::InOutQuad).thereAndBack());
}

void MapLevel::SetNext(bool next) {
  // The running tween serves as the memory of the last call. Without this return, a second call in
  // mid-hop would store a raised height in `street`, and the building would later come to rest too
  // high.
  if (next == hop.isRunning()) return;
  const auto place = transform->localPosition();
  if (next) {
    street = place.y;
    hop = tween(object).moveLocalYTo(street + kHop, kHopTime).ease(Ease::OutQuad).thereAndBack();
  } else {
    hop.cancel();
    transform->setLocalPosition({place.x, street, place.z});
  }
}

// ---- Touches

void MapLevel::onPointerDown(const PointerEvent&) {
  // Also stops the badge of a locked place, although such a place is not pressed in. `onPointerUp`
  // starts the idle movements again.
  for (auto& idle : idleTweens) idle.pause();
  if (GetState() == LevelState::Locked) return;
  press.cancel();
  press = tween(buttonImage->object).scaleTo(kPressedScale, 0.1f).ease(Ease::InQuad);
}

void MapLevel::onPointerUp(const PointerEvent&) {
  const auto resume = [this] {
    for (auto& idle : idleTweens) idle.resume();
  };
  press.cancel();
  if (GetState() == LevelState::Locked) return resume();
  // The idle movements wait until the button has its full size again. A locked place has no such
  // tween to wait for and resumes at once.
  press = tween(buttonImage->object).scaleTo(1, 0.15f).ease(Ease::InQuad).onComplete(resume);
}

// No release is reported for a building that is held while another finger opens a building, which hides the map.
void MapLevel::onDisabled() {
  if (buttonImage) onPointerUp({});
}

void MapLevel::onPointerClick(const PointerEvent&) {
  // Finished levels begin as well, so they can be played again.
  if (GetState() != LevelState::Locked) return Begin();
  if (!OpensForAd()) return;
  RewardedAd::Watch(AdLocation::KEYWORD_DRAG_ITEM, "constructor_level", [self = Ref<MapLevel>(this)](bool completed) {
    if (!completed || !self) return;
    self->SetState(LevelState::Available);
    // Saved before the level begins, because `LoadLevel` saves only after a success. The place
    // thus stays open even if the player leaves the level unfinished.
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
  // Must come before the state changes, since it tells a first completion from a repeated one.
  if (GetState() != LevelState::Completed) LevelMapManager::Instance->TrackLevelCompleteEvent(*this);
  SetState(LevelState::Completed);
}

void MapLevel::describe(Type<MapLevel>& type) {
  using Self = MapLevel;
  type.field("levelIndex", &Self::levelIndex).field("AdLocked", &Self::AdLocked).field("levelLockedColor", &Self::levelLockedColor);
  type.field("levelData", &Self::levelData)
      .field("buttonImage", &Self::buttonImage)
      .field("plan", &Self::plan)
      .field("completedImages", &Self::completedImages);
  type.field("adLockImage", &Self::adLockImage);
}

}  // namespace nibbets::ConstructorMinigame
