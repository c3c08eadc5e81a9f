#pragma once

#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "game/creatures/bodies/DepthScaler.h"
#include "game/progression/albums/StickerParameterSO.h"
#include "game/progression/boxes/HatchableBox.h"

namespace nibbets {

// A present with a sticker in it, which falls onto the floor of the house. It costs nothing.
class StickerBox : public HatchableBox {
 public:
  static constexpr float kFront = -7.75f, kBack = 4.9f;  // a box must lie between these depths to be reached
  Ref<StickerParameterSO> sticker;
  Ref<DepthScaler> depthScaler;

  void Init(Ref<StickerParameterSO> sticker, glm::vec3 position);
  void StartDropAnimation();
  void Drop(bool save);
  Ref<StickerParameterSO> GetSticker() const { return sticker; }
  std::shared_ptr<Sprite> GetStickerSprite() const { return sticker->sprite; }
  void SetUnlocked();
  void OpenHatching() override;
  void OnClickEnd(glm::vec3) override { OpenHatching(); }
  int GetPriority() override { return 49; }

  void onCreated() override;
  void onPhysicsStep() override;
  void onContactEnter(const Contact& contact) override;
  static void describe(Type<StickerBox>& type) { type.base<HatchableBox>().field("depthScaler", &StickerBox::depthScaler); }

 private:
  Ref<Body3D> rb;
  Ref<Collider3D> collider;
  glm::vec3 spot{0};  // on the floor, below the falling box
};

}  // namespace nibbets
