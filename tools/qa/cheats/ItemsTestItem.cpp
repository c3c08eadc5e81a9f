#include "tools/qa/cheats/ItemsTestItem.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/house/ItemBox.h"

namespace nibbets {
namespace {

// Of all the parts that a thing is made of, by which testers know it best.
std::shared_ptr<Sprite> LargestPicture(const SceneObject& thing) {
  std::vector<Ref<SpriteRenderer>> parts;
  thing.collectBelow(parts, Inactive::Include);
  std::shared_ptr<Sprite> largest;
  const auto area = [](const std::shared_ptr<Sprite>& sprite) { return sprite ? sprite->texture->size().x * sprite->texture->size().y : 0; };
  for (auto& part : parts)
    if (part->colour().a == 1 && area(part->sprite) > area(largest)) largest = part->sprite;
  return largest;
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

void ItemsTestItem::UpdateButtonColor() { SetButtonColor(*unlockButton, item && item->IsLocked() ? kRed : kGreen); }

void ItemsTestItem::UnlockItem() {
  const auto box = item ? item->GetItemBox() : Ref<ItemBox>();
  if (!box) return;
  item->object->setActive(true);
  box->SetUnlocked();
  box->Destroy();
  UpdateButtonColor();
}

}  // namespace nibbets
