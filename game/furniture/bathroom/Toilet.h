#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/SoloItem.h"
#include "game/furniture/machines/AnimatedDoorHorizontal.h"

namespace nibbets {

// A toilet in a cabin. A creature pushes the door open, closes it, and flushes before it comes out again. The player opens
// and closes the door, and flushes while the door is open.
class Toilet : public SoloItem, public Tappable {
 public:
  static constexpr float TOILET_TIME = 3, DOOR_OPEN_TIME = 0.25f;  // seconds

  GenericSlot toiletSlot;
  glm::vec3 doorOpenPositionOffset{0};     // where creatures stand before the door
  glm::vec3 toiletEnterPositionOffset{0};  // where creatures stand when they jump onto the seat
  Ref<AnimatedDoorHorizontal> doorController;
  Ref<Collider2D> mainCollider, openDoorCollider;  // the cabin, and the open door beside it
  Ref<ParticleSystem> particleSystem;              // the water, when the player flushes
  float flushClosedDoorPitch = 0.8f;               // of the flush, heard through the closed door
  SoundItem doorOpenSFX, doorCloseSFX, flushSFX;
  std::vector<SoundItem> animalSFXArray;
  bool doorOpen = false;

  void ActivateQPM(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content
  void OpenDoor(bool open, Callback callback = {});                       // `callback` runs at once, before the door has moved
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<Toilet>& type);

 protected:
  Way WayInto(const Slot& slot) const override;
  void TidyUp(const Stay&) override { OpenDoor(true); }
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  void WalkIn(const Stay& stay);
  void Sit(const Stay& stay);
  Routine Relieve(Stay stay);
  void Flush(float pitch);
  void OpenForCarried();
  bool IsCarriedOver() const;
  void CloseAfterStory(const std::string& storyKey);

  Ref<SoundObject> flushSO;
  bool doorDragAnimalOpen = false;  // the door is open because the player carries a creature past it
  bool wasOpenBefore = false;       // whether the door was open before the present visit
};

}  // namespace nibbets
