#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/jumper/GridTile.h"

namespace nibbets::JumperV3 {

// An item that lies on a leaf until the creature lands there, flies through it or pulls it with the magnet. Items are pooled;
// the cell of the leaf remembers an item that has not been collected yet.
class PlatformItem : public Component {
 public:
  static constexpr const char* TAG = "PlatformItem";

  // ---- Settings
  std::shared_ptr<Sprite> itemSprite;
  glm::vec3 defaultScale{1}, offset{0};
  bool immuneToMagnet = false;
  bool hasShadow = false, hasBorder = false;
  Ref<SceneObject> itemSpritePrefab, shadowSpritePrefab, borderSpritePrefab;
  bool hasIdleAnimation = true;
  float idleAnimationHeight = 1, idleAnimationTime = 0.5f;

  virtual void Init(Ref<GridTile> gridTile);
  void OnCollect(bool playerActivated);  // `playerActivated` is false when the creature only flew through the item
  void OnCollectDelay();                 // pulls the item to the creature first, for the magnet
  void OnUseMagnet(bool use);
  void OnPauseGame(bool pause);
  void ClearReferences();  // forgets the cell and stops listening to cell and game
  bool CanBePulled() const { return !isBeingCollected && !immuneToMagnet && type != PlatformItemType::AdForBooster; }
  PlatformItemType GetPlatformItemType() const { return type; }
  bool IsBeingCollected() const { return isBeingCollected; }

  void onCreated() override;
  static void describe(Type<PlatformItem>& type);

 protected:
  explicit PlatformItem(PlatformItemType type) : type(type) {}
  virtual bool Collect(bool playerActivated) = 0;  // returns false if the item stays on its leaf
  Ref<SpriteRenderer> SpawnItemSprite();
  Ref<SpriteRenderer> SpawnShadowSprite();
  Ref<SpriteRenderer> SpawnBorderSprite(Ref<Transform> parent);
  void StartIdleAnimation(Ref<Transform> picture);

  const PlatformItemType type;
  Ref<GridTile> tile;
  SoundItem* collectSound = nullptr;  // shared by all items, so that its `minDelay` holds for all of them together

 private:
  void LeavePlatform();
  void DestroyItem();  // shrinks the item, then puts it back into its pool
  void EndTweens();

  Ref<CircleCollider2D> circleCollider2D;
  Tween followPlayerLTdescr, shrinking;
  bool isBeingCollected = false, isCollected = false;
};

}  // namespace nibbets::JumperV3
