#pragma once

#include "engine/skeleton/Skeletal.h"
#include "game/creatures/bodies/AttachmentData.h"

namespace nibbets {

// Puts together what a skeleton wears: several skins over each other, and single things on top. The skeleton must have its
// first skin before this is made.
class SkinController {
 public:
  explicit SkinController(Ref<Skeletal> skeletonAnimation);

  std::vector<std::string> currentActiveSkinName;  // from the lowest to the topmost
  std::shared_ptr<Skin> currentActiveSkin;         // all active skins and attachments in one
  std::vector<AttachmentData> activeAttachments;

  void AddActiveSkin(const std::string& skin);
  void SwapActiveSkin(const std::string& skin);  // does nothing if the skin is among the active ones
  void ActivateSlotSkin(const AttachmentData& data);
  void DeactivateSlotSkin(const AttachmentData& data);
  void DeactivateAllSlotSkins();

 protected:
  void LoadAttachments();
  void PutOn(std::shared_ptr<Skin> skin);
  Ref<Skeletal> skeletonAnimation;

 private:
  std::shared_ptr<Skin> FindNew(const std::string& skin) const;
  void Wear(std::shared_ptr<Skin> skin);
};

}  // namespace nibbets
