/*
 * Builds one combined skin from the active skin names and the single attachments, and puts it on
 * the skeleton. The names and `activeAttachments` are the lasting state, from which
 * `LoadAttachments` can rebuild the whole at any time. While no attachment is active, adding or
 * swapping a skin takes a shorter way and wears the new skin directly. Both ways end in `PutOn`.
 */
#include "game/creatures/bodies/SkinController.h"

#include <algorithm>

namespace nibbets {
namespace {

// Returns a copy of the skin in which the wanted attachment replaces the first one: movements show only the first.
std::shared_ptr<Skin> skinOf(const AttachmentData& thing, const Skin& source) {
  // The source belongs to the skeleton's shared data, so the changes below are made to a copy.
  auto skin = source.copy("loadSkin");
  if (thing.slotName.empty() || thing.attachmentName.empty() || skin->entries().empty()) return skin;
  const auto place = skin->entries().front();
  std::shared_ptr<const Attachment> wanted;
  // Searches all slots for the name. If nothing matches, `wanted` stays null and the first place
  // is set to no attachment.
  for (auto& entry : skin->entries())
    if (entry.name == thing.attachmentName) wanted = entry.attachment;
  skin->remove(place.slot, place.name);
  skin->set(place.slot, place.name, wanted);
  return skin;
}

}  // namespace

SkinController::SkinController(Ref<Skeletal> skeletonAnimation) : skeletonAnimation(skeletonAnimation) {
  const auto skeleton = skeletonAnimation->skeleton();
  currentActiveSkinName.push_back(skeleton && skeleton->skin() ? skeleton->skin()->name : "default");
}

// Returns null for a skin that is active already, so the callers change nothing then, just as for
// a skin that the data lacks.
std::shared_ptr<Skin> SkinController::FindNew(const std::string& skin) const {
  if (std::ranges::count(currentActiveSkinName, skin)) return nullptr;
  Log::info("Loading " + skin + " skin");
  return skeletonAnimation->skeleton()->data->skin(skin);
}

void SkinController::AddActiveSkin(const std::string& skin) {
  const auto found = FindNew(skin);
  if (!found) return;
  const auto both = std::make_shared<Skin>(skin);
  if (const auto worn = skeletonAnimation->skeleton()->skin()) both->add(*worn);
  both->add(*found);
  currentActiveSkinName.push_back(skin);
  Wear(both);
}

void SkinController::SwapActiveSkin(const std::string& skin) {
  const auto found = FindNew(skin);
  if (!found) return;
  currentActiveSkinName = {skin};
  Wear(found->copy(skin));
}

// With attachments active, the given skin is not used: the rebuild starts from
// `currentActiveSkinName`. Callers therefore have to update the names first.
void SkinController::Wear(std::shared_ptr<Skin> skin) {
  if (activeAttachments.empty())
    PutOn(std::move(skin));
  else
    LoadAttachments();
}

void SkinController::ActivateSlotSkin(const AttachmentData& data) {
  if (std::ranges::count(activeAttachments, data)) return Log::info("attachment already active!");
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
  const auto& data = *skeletonAnimation->skeleton()->data;
  const auto worn = std::make_shared<Skin>("newSkin");
  // Names go in from the lowest to the topmost and attachments last, so that later ones cover
  // earlier ones in the same place.
  for (auto& name : currentActiveSkinName)
    if (const auto skin = data.skin(name)) worn->add(*skin);
  for (auto& thing : activeAttachments)
    if (const auto skin = data.skin(thing.skin)) worn->add(*skinOf(thing, *skin));
  PutOn(worn);
}

void SkinController::PutOn(std::shared_ptr<Skin> skin) {
  currentActiveSkin = skin;
  auto& skeleton = *skeletonAnimation->skeleton();
  skeleton.setSkin(std::move(skin));
  // The set-up pose brings in the attachments of the new skin but also resets the animated pose.
  // Applying the tracks afterwards restores the current movement; in the reverse order the
  // creature would be left in its set-up pose.
  skeleton.setToSetUpPose();
  skeletonAnimation->applyTracks();
}

}  // namespace nibbets
