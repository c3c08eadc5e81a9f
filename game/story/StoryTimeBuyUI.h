#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "game/backbone/SoundItem.h"
#include "game/house/GenericPurchasePopUp.h"
#include "game/house/MovingUIInventoryItemSlot.h"
#include "game/story/StoryTimeScriptableObject.h"

namespace nibbets {

class TouchInput;

// A bubble beside a story that shows what it costs: a place for each unit of a currency. The player fills them out of the
// bag by hand, or all at once with a button. Who closes it before everything is paid gets back what lies there.
class StoryTimeBuyUI : public GenericPurchasePopUp {
 public:
  using Answer = std::function<void(bool paid)>;
  static constexpr std::size_t MAX_ITEMS = 3;
  static inline Single<StoryTimeBuyUI> Instance;

  Ref<SceneObject> requiredItemPrefab;  // such a place
  Ref<Button> purchaseButton;
  Ref<HorizontalLayout> horizontalLayout;
  SoundItem specialButtonClickSound, playButtonClickSound;

  void Open(Ref<StoryTimeScriptableObject> story, const std::string& STKey, Answer onPurchase);
  void Close() override;
  void OnPurchase();

  void onCreated() override;
  void onStarted() override;
  void onEnabled() override;
  void onDisabled() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<StoryTimeBuyUI>& type);

 private:
  using Slot = MovingUIInventoryItemSlot;

  void SetUpStoryBuy(const StoryTimeScriptableObject& story);
  void AddSlot(const std::string& currency);
  void Place(glm::vec3 hintPos);
  void FillFrom(std::size_t index);
  void Refuse();  // something is missing
  void CheckPayment();
  void Shrink(std::function<void()> onClosed);
  void ClearSlots();
  void OnDragCurrencyOnSlot(Ref<MovingUISlotGeneric<InventoryItemData>>, std::shared_ptr<InventoryItemData>) { CheckPayment(); }
  void OnTouchBegan(Ref<TouchInput> touch);

  Answer onPurchase;
  std::vector<Ref<Slot>> spawnedObjects;  // in the order of the price
  bool isClosing = false;
};

}  // namespace nibbets
