/*
 * Shows a thing of the house with its lock state and largest picture, and unlocks it on a click.
 * The button's colour is worked out from the item's own lock state, both at the start and after
 * unlocking.
 */
#include "tools/qa/cheats/ItemsTestItem.h"

#include <algorithm>

#include "engine/draw/SpriteRenderer.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/house/things/ItemBox.h"

namespace nibbets {
namespace {

float AreaOf(const std::shared_ptr<Sprite>& sprite) { return sprite ? sprite->texture->size().x * sprite->texture->size().y : 0; }

// The largest of the pictures that a thing is made of, by which testers recognise the thing.
std::shared_ptr<Sprite> LargestPicture(const SceneObject& thing) {
  // The null entry has area 0, so the search below has a result even for a thing without pictures.
  // A 64 by 64 sprite (4096) wins over one of 100 by 30 (3000).
  std::vector<std::shared_ptr<Sprite>> pictures{nullptr};
  std::vector<Ref<SpriteRenderer>> parts;
  thing.collectBelow(parts, Inactive::Include);
  for (auto& part : parts)
    if (part->colour().a == 1) pictures.push_back(part->sprite);
  std::vector<Ref<SkeletonRenderer>> puppets;
  thing.collectBelow(puppets, Inactive::Include);
  for (auto& puppet : puppets) {
    puppet->initialise();  // a skeleton whose thing is still in its box has not been initialised yet
    for (auto& slot : puppet->skeleton()->slots)
      if (slot.isSeen()) pictures.push_back(slot.attachment->sprite);
  }
  return *std::ranges::max_element(pictures, {}, AreaOf);
}

}  // namespace

void ItemsTestItem::describe(Type<ItemsTestItem>& type) { type.base<CheatRow>().field("unlockButton", &ItemsTestItem::unlockButton); }

void ItemsTestItem::Init(Ref<ItemBase> newItem, const std::string& key) {
  item = newItem;
  ShowName(key);
  text->setText(key + " state: " + (item->IsLocked() ? "Locked" : "Unlocked"));
  ShowPicture(LargestPicture(*item->object));
  unlockButton->onClick.add(this, &ItemsTestItem::UnlockItem);
  UpdateButtonColor();
}

// Red needs an item that is locked; no item at all gives green.
void ItemsTestItem::UpdateButtonColor() { SetButtonColor(*unlockButton, item && item->IsLocked() ? kRed : kGreen); }

void ItemsTestItem::UnlockItem() {
  const auto box = item ? item->GetItemBox() : Ref<ItemBox>();
  // A thing that has no box is left as it is.
  if (!box) return;
  item->object->setActive(true);
  box->SetUnlocked();
  box->Destroy();
  UpdateButtonColor();
}

}  // namespace nibbets
