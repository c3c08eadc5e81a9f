/*
 * Lists the asset's fields by name for its type description, and looks up the template object by
 * `templateName` on each call, so that this class keeps no reference to it.
 */
#include "game/house/rooms/UnlockableItemAsset.h"

#include "game/backbone/ResourcesHelper.h"

namespace nibbets {

void UnlockableItemAsset::describe(Type<UnlockableItemAsset>& type) {
  using U = UnlockableItemAsset;
  type.field("pos", &U::pos).field("rot", &U::rot).field("scale", &U::scale);
  type.field("inactiveAfterStorytime", &U::inactiveAfterStorytime).field("activeAfterStorytime", &U::activeAfterStorytime);
  type.field("root", &U::root).field("templateName", &U::templateName);
}

Ref<SceneObject> UnlockableItemAsset::UnlockableItemTemplate() const { return ResourcesHelper::GetUnlockableItem(templateName); }

}  // namespace nibbets
