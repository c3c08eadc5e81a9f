/*
 * Fixes an item to a raft, as its child and in its drawing layer, and passes on touches by
 * creatures that stand on that same raft.
 */
#include "game/minigames/racing/PlatformItem.h"

namespace nibbets::PetsRacing {
namespace {
constexpr float kAbove = 0.5f;
}

void PlatformItem::SetPlatform(Ref<Platform> platform) {
  currentPlatform = platform;
  platform->itemOnPlatform = object;
  transform->setParent(platform->transform);
  transform->setLocalPosition(PlaceOn(*platform));
  if (const auto group = object->get<SortingGroup>()) group->sortingOrder = platform->GetLayer();
}

glm::vec3 PlatformItem::PlaceOn(const Platform& platform) const { return {0, platform.GetYOffset() + kAbove, -0.1f}; }

void PlatformItem::Touch(const Contact& contact) {
  const auto nibbet = contact.object ? contact.object->get<Nibbet>() : Ref<Nibbet>();
  // Nothing here remembers a touch, so OnTouched can be called again for as long as the contact
  // lasts.
  if (nibbet && !nibbet->IsJumping() && nibbet->currentPlatform && nibbet->currentPlatform == currentPlatform) OnTouched(*nibbet);
}

}  // namespace nibbets::PetsRacing
