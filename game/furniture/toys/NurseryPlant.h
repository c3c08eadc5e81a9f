#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creatures/behaviour/GenericSlot.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A plant with room for three blossoms. Each watering brings one; when all are there, grown-ups also come to smell them.
class NurseryPlant : public PlayThing, public Tappable {
 public:
  static constexpr const char* SAVEDATA_KEY = "Nursery_Plant_Variants";
  static constexpr float REQUIRED_ANIMATION_PROGRESS = 0.25f;

  // One of the three spots for a blossom. Their order is left, right, middle.
  struct Blossom {
    int variant = NONE;  // index of the picture, or `NONE` without a blossom
    Ref<SpriteRenderer> renderer;
    static void describe(Type<Blossom>& type) { type.field("renderer", &Blossom::renderer); }
  };
  static constexpr int NONE = -1;

  std::vector<GenericSlot> wateringSlots;
  Ref<Animator> animator;
  std::vector<Blossom> blossoms;
  std::vector<std::shared_ptr<Sprite>> variantsLeft, variantsRight, variantsMiddle;
  SoundItem animalWateringSFX, tapSound;

  // Bound in content.
  void ActivateWatering(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void StorytimeActivateWatering(Ref<GrownAnimal> animal, Slot::Completed onComplete);

  void GrowPlant(int blossomIndex, int blossomVariantOverride);
  void DestroyPlant(int blossomIndex);

  Transform* GetTransform() override { return transform; }
  void onCreated() override;
  void onStarted() override;
  static void describe(Type<NurseryPlant>& type);

 protected:
  bool Suits(const Slot& slot, const Animal& animal, const std::string& target) override;
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  bool Invites(const Slot& slot) const override { return slot.IsEmpty(); }
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  const std::vector<std::shared_ptr<Sprite>>& VariantsOf(int blossomIndex) const;
  void ShowBlossom(int blossomIndex, bool shown);
  int FirstFreeSpot() const;  // `NONE` if all spots have a blossom
  void Water(const Stay& stay, bool forStory);
  void Smell(const Stay& stay);
  void SaveData() const;

  Ref<SoundObject> animalWateringSoundObject;
};

}  // namespace nibbets
