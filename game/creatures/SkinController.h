#pragma once

#include "engine/skeleton/Skeletal.h"
#include "game/creatures/AttachmentData.h"

namespace nibbets {

// Puts together what a skeleton wears: several skins over each other, and single things on top.
class SkinController {
 public:
  explicit SkinController(Ref<Skeletal> skeletonAnimation) : skeletonAnimation(skeletonAnimation) {}

  std::vector<std::string> currentActiveSkinName;
  std::vector<AttachmentData> activeAttachments;

  void AddActiveSkin(const std::string& skin);
  void SwapActiveSkin(const std::string& skin);
  void ActivateSlotSkin(const AttachmentData& data);
  void DeactivateSlotSkin(const AttachmentData& data);
  void DeactivateAllSlotSkins();

 private:
  void LoadAttachments();
  Ref<Skeletal> skeletonAnimation;
};

}  // namespace nibbets
