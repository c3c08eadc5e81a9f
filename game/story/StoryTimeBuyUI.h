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
// player fills them out of the bag by hand, or all at once with a button; who has no drawing or hat is led to where they are
// made. Who closes it before everything is paid gets back what lies there.
class StoryTimeBuyUI : public GenericPurchasePopUp {
 public:
  using Answer = std::function<void(bool paid)>;
  static constexpr std::size_t MAX_ITEMS = 3;
  static inline Single<StoryTimeBuyUI> Instance;

  Ref<SceneObject> requiredItemPrefab;             // a place for a unit of a currency
  Ref<SceneObject> requiredCraftedItemPrefab;      // one for a drawing or a hat
  std::shared_ptr<Sprite> drawingImage, hatImage;  // what belongs there
  glm::vec4 defaultColor{1};
  std::shared_ptr<Sprite> specialCreateDrawingImage, specialSelectDrawingImage;  // what a tap on it leads to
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

  // One or the other.
  struct Place {
    Ref<Slot> currency;
    Ref<CraftedItemSlot> made;
    CraftedItemPrice price;  // of what is made

    Ref<SceneObject> Object() const { return currency ? currency->object : made->object; }
    bool IsPopulated() const { return currency ? currency->IsPopulated() : made->IsPopulated(); }
    void Clear() const { currency ? currency->ClearSlot(false) : made->ClearSlot(); }
  };

  void SetUpStoryBuy(const StoryTimeScriptableObject& story);
  void AddSlot(const std::string& currency);
  void AddCraftedSlot(const CraftedItemPrice& price);
  void PlaceAt(glm::vec3 hintPos);
  void FillWithNewDrawing();  // that the player has just painted for this story
  void FillFrom(std::size_t index);
  void FillWithOwn(const Place& place);
  void Refuse();  // something is missing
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
