#pragma once

#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

// Shows and hides single parts of a machine's own skin, such as the bottles in their places.
class BFMSkinController : public SkinController {
 public:
  using SkinController::SkinController;

  std::vector<AttachmentData> unloadedAttachments;  // hidden

  void LoadSlotSkin(const AttachmentData& data);    // shows the part
  void UnloadSlotSkin(const AttachmentData& data);  // hides the part

 private:
  void UnloadAttachment();
};

}  // namespace nibbets
