#include "tools/qa/cheats/ItemsTestItem.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/house/ItemBox.h"

namespace nibbets {

void ItemsTestItem::describe(Type<ItemsTestItem>& type) { type.base<CheatRow>().field("unlockButton", &ItemsTestItem::unlockButton); }

void ItemsTestItem::Init(Ref<ItemBase> newItem, const std::string& key) {
  item = newItem;
  ShowName(key);
  text->setText(key + " state: " + (item->IsLocked() ? "Locked" : "Unlocked"));
  const auto seen = item->object->getInChildren<SpriteRenderer>(Inactive::Include);
  ShowPicture(seen ? seen->sprite : nullptr);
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
