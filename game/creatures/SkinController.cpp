/*
 * Builds one combined skin from a list of skin names and a list of single attachments, and puts it
 * on the skeleton. The public methods change these lists, and `LoadAttachments` then rebuilds the
 * whole outfit from them.
 */
#include "game/creatures/SkinController.h"

#include <algorithm>

namespace nibbets {

void SkinController::AddActiveSkin(const std::string& skin) {
  if (std::ranges::count(currentActiveSkinName, skin) || !skeletonAnimation->skeleton()->data->skin(skin)) return;
  // The rebuilt skin holds only what is listed, so the skin worn until now has to be listed first
  // or it would vanish.
  if (currentActiveSkinName.empty() && skeletonAnimation->skeleton()->skin()) currentActiveSkinName.push_back(skeletonAnimation->skeleton()->skin()->name);
  currentActiveSkinName.push_back(skin);
  LoadAttachments();
}

void SkinController::SwapActiveSkin(const std::string& skin) {
  if (!skeletonAnimation->skeleton()->data->skin(skin)) return;
  currentActiveSkinName = {skin};
  LoadAttachments();
}

void SkinController::ActivateSlotSkin(const AttachmentData& data) {
  if (std::ranges::count(activeAttachments, data)) return;
  activeAttachments.push_back(data);
  LoadAttachments();
}

void SkinController::DeactivateSlotSkin(const AttachmentData& data) {
  if (std::erase(activeAttachments, data)) LoadAttachments();
}

void SkinController::DeactivateAllSlotSkins() {
  activeAttachments.clear();
  LoadAttachments();
}

void SkinController::LoadAttachments() {
  auto& skeleton = *skeletonAnimation->skeleton();
  if (currentActiveSkinName.empty() && skeleton.skin()) currentActiveSkinName.push_back(skeleton.skin()->name);
  const auto worn = std::make_shared<Skin>("newSkin");
  for (auto& name : currentActiveSkinName)
    if (const auto skin = skeleton.data->skin(name)) worn->add(*skin);
  for (auto& thing : activeAttachments) {
    const auto skin = skeleton.data->skin(thing.skin);
    if (!skin || skin->entries().empty()) continue;
    // The place comes from the skin's first entry, the attachment from the entry with the wanted
    // name. With entries A and B and a wish for B, B's attachment goes where A belongs.
    const auto& place = skin->entries().front();
    for (auto& entry : skin->entries())
      if (entry.name == thing.attachmentName) worn->set(place.slot, place.name, entry.attachment);
  }
  skeleton.setSkin(worn);
  // Clears what the former skin left in the slots. The tracks are applied again afterwards,
  // because the reset also undoes what the animation had set there.
  skeleton.setSlotsToSetUpPose();
  skeletonAnimation->applyTracks();
}

}  // namespace nibbets
