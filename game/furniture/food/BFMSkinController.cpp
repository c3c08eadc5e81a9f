/*
 * Keeps one list of attachments to show and one to hide, and dresses the skeleton anew after each
 * change. Loading or unloading moves an entry between the lists; a repeated call only logs an
 * error.
 */
#include "game/furniture/food/BFMSkinController.h"

#include "framework/Lists.h"

namespace nibbets {

void BFMSkinController::LoadSlotSkin(const AttachmentData& data) {
  std::erase(unloadedAttachments, data);
  if (Contains(activeAttachments, data)) return Log::error("aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa");
  activeAttachments.push_back(data);
  UnloadAttachment();
}

void BFMSkinController::UnloadSlotSkin(const AttachmentData& data) {
  std::erase(activeAttachments, data);
  if (Contains(unloadedAttachments, data)) return Log::error("zzzzzzzzzzzzzzzzzzzzzzzzzzzzzz");
  unloadedAttachments.push_back(data);
  UnloadAttachment();
}

void BFMSkinController::UnloadAttachment() {
  auto& skeleton = *skeletonAnimation->skeleton();
  if (const auto skin = skeleton.data->skin(currentActiveSkinName.front())) PutOn(skin->copy("newSkin"));
  // Hiding comes first, so an attachment shown in the same skeleton slot wins over a hidden one.
  for (auto& hidden : unloadedAttachments) skeleton.setAttachment(hidden.slotName, "");
  for (auto& shown : activeAttachments) skeleton.setAttachment(shown.slotName, shown.attachmentName);
}

}  // namespace nibbets
