/*
 * Takes an item from its arrival on a leaf to its return to the pool. `Init` ties it to a cell and
 * to the game's events, and `ClearReferences` undoes this, so both must name the same handlers. A
 * landing collects the item at once, while the magnet first pulls it to the creature; both go
 * through `OnCollect`. The item then shrinks, and `LeavePlatform` puts it back, as it does when
 * the leaf is taken away first.
 */
#include "game/minigames/jumper/PlatformItem.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/LevelGenerator.h"

namespace nibbets::JumperV3 {
namespace {

constexpr float kPullSeconds = 0.5f, kShrinkSeconds = 0.3f;

}  // namespace

void PlatformItem::onCreated() { circleCollider2D = object->get<CircleCollider2D>(); }

void PlatformItem::Init(Ref<GridTile> gridTile) {
  tile = gridTile;
  tile->platformItem = this;
  auto& game = *GameManager::Instance;
  tile->OnJumpOnPlatform.add(this, &PlatformItem::OnCollect);
  tile->OnReleasePlatform.add(this, &PlatformItem::LeavePlatform);
  game.OnUseMagnet.add(this, &PlatformItem::OnUseMagnet);
  game.OnPause.add(this, &PlatformItem::OnPauseGame);
  // An old tween would go on changing the scale and position set below. The scale needs a reset
  // because collecting shrinks the item to 0.
  EndTweens();
  isBeingCollected = isCollected = false;
  transform->setLocalScale(defaultScale);
  transform->setPosition(transform->position() + offset);
}

void PlatformItem::ClearReferences() {
  if (tile) {
    tile->OnJumpOnPlatform.remove(this, &PlatformItem::OnCollect);
    tile->OnReleasePlatform.remove(this, &PlatformItem::LeavePlatform);
    // The cell may hold another item by now, whose link must stay.
    if (tile->platformItem == Ref<PlatformItem>(this)) tile->platformItem = {};
  }
  tile = {};
  if (const auto& game = GameManager::Instance) {
    game->OnUseMagnet.remove(this, &PlatformItem::OnUseMagnet);
    game->OnPause.remove(this, &PlatformItem::OnPauseGame);
  }
}

// ---- Collecting

void PlatformItem::OnCollect(bool playerActivated) {
  // The first test keeps an item that is already shrinking from being collected twice. If
  // `Collect` refuses, the item stays on its leaf.
  if (isCollected || !Collect(playerActivated)) return;
  isCollected = isBeingCollected = true;
  SoundManager::Play(collectSound);
  if (type != PlatformItemType::AdForBooster) GameManager::Instance->player->PlayPickUpReactionSound();
  // Keeps the collected item from coming back with the leaf. The cell is still linked here, since
  // `LeavePlatform` runs only after the shrinking.
  tile->platformInfo->savedPlatformItem = PlatformInfo::NO_ITEM;
  DestroyItem();
}

void PlatformItem::OnUseMagnet(bool use) {
  if (use && CanBePulled() && GameManager::Instance->player->GetMagnetCollider()->isTouching(*circleCollider2D)) OnCollectDelay();
}

void PlatformItem::OnCollectDelay() {
  isBeingCollected = true;
  const Ref<Transform> player = GameManager::Instance->player->transform;
  followPlayerLTdescr = tween(object).moveTo(player, kPullSeconds).onComplete([this] { OnCollect(true); });
  // A pull that begins during a pause waits until `OnPauseGame` resumes it.
  if (!GameManager::Instance->isGameRunning) followPlayerLTdescr.pause();
}

void PlatformItem::OnPauseGame(bool pause) {
  if (pause)
    followPlayerLTdescr.pause();
  else
    followPlayerLTdescr.resume();
}

// ---- Back to the pool

// Called when the leaf is taken away and when the item was collected. An item that was not collected comes back with the leaf,
// since the cell remembers it.
void PlatformItem::LeavePlatform() {
  // A pull left running would end in `OnCollect` after the item has lost its cell.
  EndTweens();
  ClearReferences();
  LevelGenerator::Instance->ReleasePlatformItem(this);
}

void PlatformItem::DestroyItem() {
  // A landing can collect the item in the middle of a pull, which must then stop.
  followPlayerLTdescr.cancel();
  shrinking = tween(object).scaleTo(0.0f, kShrinkSeconds).onComplete([this] { LeavePlatform(); });
}

void PlatformItem::EndTweens() {
  followPlayerLTdescr.cancel();
  shrinking.cancel();
}

// ---- Pictures

Ref<SpriteRenderer> PlatformItem::SpawnItemSprite() {
  const auto picture = instantiate(itemSpritePrefab, Ref<Transform>(transform))->get<SpriteRenderer>();
  picture->sprite = itemSprite;
  if (hasIdleAnimation) StartIdleAnimation(picture->transform);
  return picture;
}

Ref<SpriteRenderer> PlatformItem::SpawnShadowSprite() { return instantiate(shadowSpritePrefab, Ref<Transform>(transform))->get<SpriteRenderer>(); }

Ref<SpriteRenderer> PlatformItem::SpawnBorderSprite(Ref<Transform> parent) {
  const auto border = instantiate(borderSpritePrefab, parent)->get<SpriteRenderer>();
  border->transform->setLocalPosition(glm::vec3(0));
  return border;
}

void PlatformItem::StartIdleAnimation(Ref<Transform> picture) {
  // Moves only the child picture, so it does not interfere with the pull, which moves the item
  // itself.
  tween(picture->object).moveLocalYTo(idleAnimationHeight, idleAnimationTime).thereAndBack();
}

void PlatformItem::describe(Type<PlatformItem>& type) {
  using Self = PlatformItem;
  type.field("itemSprite", &Self::itemSprite).field("defaultScale", &Self::defaultScale).field("offset", &Self::offset);
  type.field("immuneToMagnet", &Self::immuneToMagnet).field("hasShadow", &Self::hasShadow).field("hasBorder", &Self::hasBorder);
  type.field("itemSpritePrefab", &Self::itemSpritePrefab).field("shadowSpritePrefab", &Self::shadowSpritePrefab);
  type.field("borderSpritePrefab", &Self::borderSpritePrefab).field("hasIdleAnimation", &Self::hasIdleAnimation);
  type.field("idleAnimationHeight", &Self::idleAnimationHeight).field("idleAnimationTime", &Self::idleAnimationTime);
}

}  // namespace nibbets::JumperV3
