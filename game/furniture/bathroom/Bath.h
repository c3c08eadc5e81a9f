#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/physics/Collider2D.h"
#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/SoloItem.h"

namespace nibbets {

class BathSponge;
class BathroomDuck;

// The player puts a grown-up into the bath and rubs it with the sponge until it is covered with foam. A tap runs the
// shower, which washes the foam off; the shower also runs while the bath is empty. When the player stops washing the
// creature, it jumps out and shakes itself dry.
class Bath : public SoloItem, public Tappable {
 public:
  static constexpr float BATH_WAIT_TIME = 5, SHOWER_TIME = 4;  // seconds
  enum class BathState { INACTIVE = 0, IDLE = 1, SPONGE_ANIMAL = 2, SPONGE_NOTHING = 3, SHOWER_ONLY = 4 };

  GenericSlot bathSlot;
  Ref<BathSponge> sponge;
  Ref<BathroomDuck> duck;
  engine::AnimationReference foamAnimationRef;          // the later in this animation, the more foam
  Ref<Collider2D> spongeInteractionCollider;            // where the sponge rubs the creature
  Ref<ParticleSystem> particleSystem;                   // the shower
  float foamingSpeedIn = 0.7f, foamingSpeedOut = 0.6f;  // seconds of the foam animation in a second
  SoundItem showerSFX, spongeSFX;
  bool spongePickedUp = false;  // the player holds the sponge

  void ActivateBath(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content
  bool IsItemInUse() const { return !bathSlot.IsEmpty(); }
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<Bath>& type);

 protected:
  Way WayInto(const Slot& slot) const override;
  void Leave(const Stay& stay) override;
  void TidyUp(const Stay& stay) override;
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  void Soak(const Stay& stay);
  Routine WaitInTheBath(Stay stay);
  BathState Activity() const;
  void Change(const Stay& stay, BathState next);
  void Lather(GrownAnimal& animal) const;
  void Move(const Stay& stay);
  Routine Shake(Stay stay);

  BathState state = BathState::INACTIVE;
  Ref<SoundObject> showerSO, spongeSO;
  bool showerActive = false;
  float showerTimer = 0;
};

}  // namespace nibbets
