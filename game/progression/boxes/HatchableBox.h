#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"

namespace nibbets {

class ItemHint;

// Something locked that the player opens by tapping: a star flies into the lock, the lock drops, and the hatching view
// shows what was inside.
class HatchableBox : public Component, public Tappable {
 public:
  bool isSelected = false;  // the tutorial points at this box
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Animator> animator;
  Ref<SceneObject> lockGraphic;
  Ref<Transform> starPosition;
  glm::vec3 starScaleOverride{2, 2, 1};
  SoundItem boxUnlockedSound, starGoesIntoLockSound;
  Ref<ParticleSystem> buyableParticles;
  glm::vec2 shineSize{-0.4f, 0.4f};
  Ref<ItemHint> itemHint;
  Event<bool> OnBoxStateChange;
  Event<bool> OnBoxVisible;

  bool isActive() const { return _isActive; }
  void setActive(bool active) { SetBoxState(active); }
  virtual void SetBoxState(bool active);
  virtual void OpenHatching() {}
  virtual void OpenPurchasePopUp() {}

  Transform* GetTransform() override { return transform; }

  bool IsVisible() const { return spriteRenderer->isVisible(); }
  Ref<Transform> GetStarPosition() const { return starPosition; }
  void RemoveLock(float animTime, std::function<void()> onComplete);
  void StopBuyableParticles();
  void Shine();
  void CancelShine();

  void onCreated() override;
  void onFrame() override;
  void onDisabled() override { TellVisible(false); }
  void onDestroyed() override;
  static void describe(Type<HatchableBox>& type);

 protected:
  void OnTap() override;
  void PlayBuyableParticles();
  // Moves the picture down by half its height, so that its upper edge is at the position of the box.
  void PutPictureOnGround();

 private:
  void TellVisible(bool visible);
  void PayAndOpen();
  void OnStoryFinished();

  bool _isActive = false;
  float randomTime = 0;  // seconds until the next shine
  Tween shineDescr;
  bool lockRemoved = false;
  bool wasVisible = false;
};

}  // namespace nibbets
