#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creative/CraftedItemSlot.h"
#include "game/house/windows/GenericPurchasePopUp.h"
#include "game/house/windows/MovingUIInventoryItemSlot.h"
#include "game/story/CraftedItemPrice.h"
#include "game/story/StoryTimeScriptableObject.h"

namespace nibbets {

class DrawingsSelectionPopUp;

// A bubble beside a story that shows what it costs: a place for each unit of a currency, and for each drawing and hat. The
// player fills the places out of the bag by hand, or all at once with a button. A player without a drawing or hat is led to where
// they are made. If the bubble is closed before everything is paid, the player gets back what lies in the places.
class StoryTimeBuyUI : public GenericPurchasePopUp {
 public:
  using Answer = std::function<void(bool paid)>;
  static constexpr std::size_t MAX_ITEMS = 3;
  static inline Single<StoryTimeBuyUI> Instance;

  Ref<SceneObject> requiredItemPrefab;             // a place for a unit of a currency
  Ref<SceneObject> requiredCraftedItemPrefab;      // a place for a drawing or a hat
  std::shared_ptr<Sprite> drawingImage, hatImage;  // shown in a place that is still empty
  glm::vec4 defaultColor{1};
  std::shared_ptr<Sprite> specialCreateDrawingImage, specialSelectDrawingImage;  // signs for what a tap on the place does
  Ref<DrawingsSelectionPopUp> drawingsSelectionPopUp;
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
  static void describe(Type<StoryTimeBuyUI>& type);

 private:
  using Slot = MovingUIInventoryItemSlot;

  // A place to fill: either `currency` or `made` is set.
  struct Place {
    Ref<Slot> currency;
    Ref<CraftedItemSlot> made;
    CraftedItemPrice price;  // what belongs into `made`

    Ref<SceneObject> Object() const { return currency ? currency->object : made->object; }
    bool IsPopulated() const { return currency ? currency->IsPopulated() : made->IsPopulated(); }
    void Clear() const {
      if (currency)
        currency->ClearSlot(false);
      else
        made->ClearSlot();
    }
  };

  void SetUpStoryBuy(const StoryTimeScriptableObject& story);
  void AddSlot(const std::string& currency);
  void AddCraftedSlot(const CraftedItemPrice& price);
  void PlaceAt(glm::vec3 hintPos);
  void CheckForAutoFillItems();
  void FillWithNewDrawing();      // takes the drawing that the player has just made for this story
  void FillWithLeftCurrencies();  // takes the currencies that another screen has left in `SavedInfoManager` for this story
  void FillFrom(std::size_t index);
  void FillWithOwn(const Place& place);
  void Refuse();  // lets the player try again after something was missing
  void GoAndMake(const Place& place);
  void CheckPayment();
  void Shrink(std::function<void()> onClosed);
  void ClearSlots();
  void OnDragCurrencyOnSlot(Ref<MovingUISlotGeneric<InventoryItemData>>, std::shared_ptr<InventoryItemData>) { CheckPayment(); }
  void OnCraftedItemPopulateSlot(Ref<CraftedItemSlot> slot, std::shared_ptr<InventoryItemData> data);
  void OnTouchBegan(Ref<TouchInput> touch);

  Answer onPurchase;
  std::string storyKey;
  std::vector<Place> spawnedObjects;  // in the order of the price
  bool isClosing = false;
};

}  // namespace nibbets
