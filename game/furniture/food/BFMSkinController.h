#pragma once

#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

// Shows and hides single parts that a machine's skin has by itself, such as the bottles in their places.
class BFMSkinController : public SkinController {
 public:
  using SkinController::SkinController;

  std::vector<AttachmentData> unloadedAttachments;  // hidden

  void LoadSlotSkin(const AttachmentData& data);    // show it
  void UnloadSlotSkin(const AttachmentData& data);  // leave its place empty

 private:
  void UnloadAttachment();
};

}  // namespace nibbets
