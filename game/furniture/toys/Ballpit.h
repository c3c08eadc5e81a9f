#pragma once

#include "engine/draw/Renderer.h"
#include "engine/physics/Body3D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/furniture/SlotItem.h"
#include "game/furniture/toys/BallPitAnimalCollider.h"
#include "game/furniture/toys/BallpitSlot.h"

namespace nibbets {

// A pool of balls. Grown-ups hop into it and bounce, and the balls fly. The balls are created when the pit leaves its box.
class Ballpit : public SlotItem {
 public:
  std::vector<BallpitSlot> ballpitSlots;
  int ballCount = 0;
  Ref<SceneObject> ballPrefab;
  Ref<Transform> ballParent;  // stands where the lowest balls begin
  Ref<BallPitAnimalCollider> animalCollider;
  std::vector<std::shared_ptr<Material>> ballMaterials;  // one is chosen at random for each ball
  std::vector<Ref<Renderer>> balls;
  SoundItem ballSound;  // played when a creature lands among the balls

  void ActivateBallpit(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content
  bool CanInterrupt(Ref<GrownAnimal>, bool isDrag) override { return isDrag; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<Ballpit>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  void End(const Stay& stay, bool success) override;

 private:
  void OnItemHatched(const std::string& key);
  void CreateBalls();
  void BringBack(Transform& ball) const;
  void LetBallsRest();

  float calm = 0;  // seconds since a creature was among the balls
  bool ballsRest = false;
};

}  // namespace nibbets
