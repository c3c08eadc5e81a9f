/*
 * Shows a story's price as a row of places that the player fills with currency, drawings or hats,
 * and tells the caller whether it was paid. `Open` builds the places, lets the window grow and
 * then fills in what is already at hand. `OnPurchase` fills the remaining places one by one. Once
 * all are filled, `CheckPayment` takes the payment and answers true, while `Close` answers false.
 * Both take the answer out of `onPurchase` before they use it, so it goes out once, and an empty
 * `onPurchase` tells running callbacks to stop.
 */
#include "game/story/StoryTimeBuyUI.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/motion/TweenMaker.h"
#include "framework/SplitText.h"
#include "game/backbone/saving/SavedInfoManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/purse/CurrencyManagerData.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePrice.h"

namespace nibbets {

void StoryTimeBuyUI::describe(Type<StoryTimeBuyUI>& type) {
  using B = StoryTimeBuyUI;
  type.base<GenericPurchasePopUp>().field("requiredItemPrefab", &B::requiredItemPrefab).field("purchaseButton", &B::purchaseButton);
  type.field("requiredCraftedItemPrefab", &B::requiredCraftedItemPrefab).field("drawingImage", &B::drawingImage).field("hatImage", &B::hatImage);
  type.field("defaultColor", &B::defaultColor).field("specialCreateDrawingImage", &B::specialCreateDrawingImage);
  type.field("specialSelectDrawingImage", &B::specialSelectDrawingImage).field("drawingsSelectionPopUp", &B::drawingsSelectionPopUp);
  type.field("horizontalLayout", &B::horizontalLayout).field("specialButtonClickSound", &B::specialButtonClickSound);
  type.field("playButtonClickSound", &B::playButtonClickSound).method("OnPurchase", &B::OnPurchase);
}

void StoryTimeBuyUI::onCreated() {
  if (Instance.claim(this)) GenericPurchasePopUp::onCreated();
}

void StoryTimeBuyUI::onStarted() {
  // Starts hidden at scale 0, from which `Open` lets the window grow.
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void StoryTimeBuyUI::onEnabled() { TouchControls::Instance->TouchBeganEvent.add(this, &StoryTimeBuyUI::OnTouchBegan); }

void StoryTimeBuyUI::onDisabled() {
  if (TouchControls::Instance) TouchControls::Instance->TouchBeganEvent.remove(this, &StoryTimeBuyUI::OnTouchBegan);
}

// ---- Opening

void StoryTimeBuyUI::Open(Ref<StoryTimeScriptableObject> story, const std::string& STKey, Answer answer) {
  if (TutorialManager::Instance) TutorialManager::Instance->HideClickStoryHint();
  // While a creature is being dragged the window stays shut, and the caller gets its refusal at
  // once.
  if (HouseCreatures::Instance && HouseCreatures::Instance->isNibbetBeingDragged) {
    if (StoryTimeManager::Instance) StoryTimeManager::Instance->ClearDrawingsList();
    if (answer) answer(false);
    return;
  }
  // An open or moving window is shrunk first, and `Open` is called again when that is done. By
  // then it is neither open nor moving, so the second call gets past this line.
  if (isOpen() || isMoving()) return Shrink([this, story, STKey, answer = std::move(answer)] { Open(story, STKey, answer); });
  TouchControls::Instance->ClearAllTouches();
  object->setActive(true);
  storyKey = STKey;
  SetUpStoryBuy(*story);
  PlaceAt(story->hintPos);
  setMoving(true);
  isClosing = false;
  UIManager::Instance->SetActiveWindow(this, false);
  EnableEventSystem(false);
  SoundManager::Play(&openCloseSound);
  onPurchase = std::move(answer);
  scaleTween.cancel();
  scaleTween = tween(rectTransform).scaleTo({1, 1, 0}, 2 * tweenSpeed).ease(Ease::OutElastic).onComplete([this] {
    // Undoes the lock that `OnPurchase` or `CheckPayment` left on the button when the window was
    // last used.
    purchaseButton->setInteractable(true);
    FinishOpening();
    // Comes last, because a drawing that fills the final place pays and starts to close the window
    // right here.
    CheckForAutoFillItems();
  });
}

// Makes one place for each drawing or hat, and one for each single unit of a currency: an amount
// of 3 gives three places. Entries are taken in the order of the price, and what goes beyond
// `MAX_ITEMS` gets no place.
void StoryTimeBuyUI::SetUpStoryBuy(const StoryTimeScriptableObject& story) {
  ClearSlots();
  Log::info("story " + story.name);
  for (auto& entry : story.price) {
    if (entry.value.empty()) continue;
    if (entry.type == StoryTimePriceRequirementType::CraftedItem && spawnedObjects.size() < MAX_ITEMS)
      AddCraftedSlot(CraftedItemPrice::Guess(entry.value));
    if (entry.type != StoryTimePriceRequirementType::Currency) continue;
    const StoryTimePrice price(entry.value);
    for (int unit = 0; unit < price.amount && spawnedObjects.size() < MAX_ITEMS; ++unit) AddSlot(price.currency.name);
  }
  purchaseButton->transform->moveToBack();
  // Adds one gap per place, which is right because the button stands in the row too. A button of
  // 200 and three places of 100 with a spacing of 10 give 200 + 3 * 110 = 530.
  float width = UiRect::of(purchaseButton->object)->width();
  for (auto& place : spawnedObjects) width += UiRect::of(&*place.Object())->width() + horizontalLayout->spacing;
  background->setWidth(width);
}

void StoryTimeBuyUI::AddSlot(const std::string& currency) {
  const auto slot = instantiate(requiredItemPrefab, horizontalLayout->transform)->get<Slot>();
  // The currency's name is the key by which `FillWithLeftCurrencies` finds this place and
  // `FillFrom` looks up the player's amount.
  slot->SetItemData(std::make_shared<InventoryItemData>(InventoryItemData{currency, ItemType::Currency}));
  if (const auto* data = CurrencyManagerData::GetValue(currency)) slot->SetImage(data->spriteSlot);
  slot->onPopulateSlotEvent.add(this, &StoryTimeBuyUI::OnDragCurrencyOnSlot);
  if (const auto button = slot->object->get<Button>())
    button->onClick.add([this, slot] {
      if (!isMoving() && !slot->IsPopulated()) SoundManager::Play(&specialButtonClickSound);
    });
  spawnedObjects.push_back({slot, {}, {}});
}

void StoryTimeBuyUI::AddCraftedSlot(const CraftedItemPrice& price) {
  const auto slot = instantiate(requiredCraftedItemPrefab, horizontalLayout->transform)->get<CraftedItemSlot>();
  slot->SetItemData(std::make_shared<InventoryItemData>(InventoryItemData{"", price.type, price.drawingTemplate}));
  slot->SetImage(price.type == ItemType::Drawing ? drawingImage : hatImage, defaultColor);
  // The picture tells whether a tap leads to choosing among existing drawings or to making a first
  // one. The next line shows it for drawings but not for hats.
  slot->SetSpecialImage(price.Offers().empty() ? specialCreateDrawingImage : specialSelectDrawingImage);
  slot->ActivateSpecialImage(price.type == ItemType::Drawing);
  slot->onPopulateSlotEvent.add(this, &StoryTimeBuyUI::OnCraftedItemPopulateSlot);
  const Place place{{}, slot, price};
  slot->object->get<Button>()->onClick.add(this, [this, place] { GoAndMake(place); });
  spawnedObjects.push_back(place);
}

void StoryTimeBuyUI::PlaceAt(glm::vec3 hintPos) {
  constexpr glm::vec2 kOverlap{8, 3};
  UpdatePosition(Camera::main()->worldToViewport(hintPos), kOverlap, false);
}

// ---- Filled at once

void StoryTimeBuyUI::CheckForAutoFillItems() {
  FillWithNewDrawing();
  // The new drawing may have completed the price. The window is then closing and its places are
  // cleared, so no currency may be put into them.
  if (!isClosing) FillWithLeftCurrencies();
}

void StoryTimeBuyUI::FillWithLeftCurrencies() {
  const auto& left = SavedInfoManager::Instance;
  if (!left) return;
  for (auto& currency : Split(left->GetInfo(storyKey), ';')) {
    if (currency.find_first_not_of(' ') == std::string::npos) continue;
    Log::warning("adding " + currency);
    // Passes over places that are filled or being filled, so a currency listed twice goes into two
    // places.
    const auto place = std::ranges::find_if(spawnedObjects, [&](auto& each) {
      return each.currency && each.currency->ItemData()->key == currency && !each.IsPopulated() && !each.currency->IsBeingPopulated();
    });
    if (place != spawnedObjects.end() && CurrencyManager::Instance->GetCurrencyAmount(currency) > 0) place->currency->AutoPopulateSlot({});
  }
  // Cleared after use, so that the same currencies are not filled in again the next time the
  // window opens.
  left->SetInfo(storyKey, "");
}

// ---- Drawings and hats

void StoryTimeBuyUI::FillWithNewDrawing() {
  auto& minigames = *MinigameManager::Instance;
  const auto creations = minigames.GetMinigameCreations(storyKey);
  minigames.SetMinigameInstructions("");
  // Loops over a copy, because filling a place can lead through `CheckPayment` to `Shrink`, which
  // ends by emptying `spawnedObjects`.
  for (auto& place : std::vector(spawnedObjects))
    if (place.made && !creations.empty()) place.made->PopulateSlot(std::to_string(creations.front()), ItemType::Drawing, place.price.drawingTemplate);
}

// Handles a tap on a place for a drawing or hat that the story still needs: opens the selection of drawings, or the mini-game in which hats are made.
void StoryTimeBuyUI::GoAndMake(const Place& place) {
  const bool isDrawing = place.price.type == ItemType::Drawing;
  auto& minigames = *MinigameManager::Instance;
  const auto minigame = isDrawing ? Minigame::Drawing : Minigame::HatDecoration;
  // Taps do nothing while the window moves or as long as the mini-game is not unlocked.
  if (isMoving() || minigames.GetMinigameState(minigame) != MinigameState::Unlocked) return;
  SoundManager::Play(&specialButtonClickSound);
  if (!isDrawing)
    minigames.LoadMinigame(minigame, "", false);
  else
    drawingsSelectionPopUp->Open(storyKey, place.made, place.made->transform->position());
}

void StoryTimeBuyUI::OnCraftedItemPopulateSlot(Ref<CraftedItemSlot>, std::shared_ptr<InventoryItemData> data) {
  // The drawing is handed over before `CheckPayment`, which may tell the caller that the story is
  // paid. The list is cleared first, so a drawing chosen later replaces the earlier one.
  if (const auto& stories = StoryTimeManager::Instance; stories && data->itemType == ItemType::Drawing) {
    stories->ClearDrawingsList();
    stories->AddDrawing(NumberText::tryParse<int>(data->key).value_or(0));
  }
  CheckPayment();
}

// ---- Paying

void StoryTimeBuyUI::OnPurchase() {
  // Touches and the button stay locked while places are being filled. `Refuse` unlocks both, and
  // `Shrink` unlocks the touches.
  TouchControls::Instance->EnableTouches(false);
  purchaseButton->setInteractable(false);
  SoundManager::Play(&playButtonClickSound);
  // A free story has no places and so nothing that could report being filled; the check has to be
  // called directly.
  if (spawnedObjects.empty())
    CheckPayment();
  else
    FillFrom(0);
}

// Fills the empty places one after the other. Stops at a place that is just being filled: the callback of that flight goes on.
void StoryTimeBuyUI::FillFrom(std::size_t index) {
  while (index < spawnedObjects.size() && spawnedObjects[index].IsPopulated()) ++index;
  if (index >= spawnedObjects.size()) return;
  const auto place = spawnedObjects[index];
  // May run after a flight has ended, when the window is gone, closed or already paid. The first
  // two checks stop the chain in these cases.
  const auto filled = [self = Ref<StoryTimeBuyUI>(this), index](bool success) {
    if (!self || !self->onPurchase) return;
    if (success)
      self->FillFrom(index + 1);
    else
      self->Refuse();
  };
  if (place.made) {
    FillWithOwn(place);
    // If this filled the last place, the payment is already taken and `Shrink` has cleared the
    // places. `filled` then sees the empty `onPurchase` and does not treat the cleared place as a
    // refusal.
    return filled(place.IsPopulated());
  }
  if (place.currency->IsBeingPopulated()) return;
  if (CurrencyManager::Instance->GetCurrencyAmount(place.currency->ItemData()->key) > 0) {
    place.currency->AutoPopulateSlot(filled);
  } else {
    place.currency->Highlight({1, 0, 0, 1});
    place.currency->AnimateHighlight();
    Refuse();
  }
}

void StoryTimeBuyUI::FillWithOwn(const Place& place) {
  for (auto& item : place.price.Offers()) {
    // Takes the first offer that has a picture. If none has one, the place stays empty, which
    // `FillFrom` reads as a failure.
    if (!item->GetItemSprite()) continue;
    return place.made->PopulateSlot(std::to_string(item->itemID), place.price.type, place.price.drawingTemplate);
  }
}

// Leaves the window open and keeps `onPurchase`, so the player can get what is lacking and try
// again.
void StoryTimeBuyUI::Refuse() {
  TouchControls::Instance->EnableTouches(true);
  purchaseButton->setInteractable(true);
}

void StoryTimeBuyUI::CheckPayment() {
  // `isClosing` keeps a late fill from paying for a window that is on its way out. Without places
  // the condition holds at once, which lets a free story through.
  if (isClosing || !std::all_of(spawnedObjects.begin(), spawnedObjects.end(), [](auto& place) { return place.IsPopulated(); })) return;
  purchaseButton->setInteractable(false);
  // Has to come before `Shrink`, which gives back whatever still lies in the places.
  for (auto& place : spawnedObjects)
    if (place.currency) place.currency->EatItem({});
  const auto paid = std::exchange(onPurchase, {});
  Shrink({});
  if (paid) paid(true);
}

// ---- Closing

void StoryTimeBuyUI::Close() {
  // Goes on in two cases: the window is open and at rest, or it is still growing and so moving but
  // not yet open. If both are true or both false, there is nothing to close.
  if (isClosing || isMoving() == isOpen()) return;
  const auto answer = std::exchange(onPurchase, {});
  // Forgets a drawing that was put into a place but not paid with.
  if (StoryTimeManager::Instance) StoryTimeManager::Instance->ClearDrawingsList();
  Shrink({});
  if (answer) answer(false);
}

// Closes the window. The player gets back what lies in the places, except for currencies that `EatItem` already uses up.
void StoryTimeBuyUI::Shrink(std::function<void()> onClosed) {
  if (SavedInfoManager::Instance) SavedInfoManager::Instance->SetInfo(storyKey, "");
  for (auto& place : spawnedObjects) place.Clear();
  isClosing = true;
  EnableEventSystem(true);
  setMoving(true);
  TouchControls::Instance->EnableTouches(true);
  UIManager::Instance->RemoveActiveWindowWithoutClose();
  SoundManager::Play(&openCloseSound);
  // Stops a window that is still growing, or two tweens would pull at the same scale.
  scaleTween.cancel();
  scaleTween = tween(rectTransform).scaleTo(0, tweenSpeed / 2).ease(Ease::OutCirc).onComplete([this, onClosed = std::move(onClosed)] {
    setOpen(false);
    setMoving(false);
    ClearSlots();
    object->setActive(false);
    // Runs last, because it may call `Open` again: that needs the window at rest, and the object
    // must not be switched off afterwards.
    if (onClosed) onClosed();
  });
}

void StoryTimeBuyUI::ClearSlots() {
  // The list is emptied before the first object is destroyed, so nothing can reach a destroyed
  // place through it.
  for (auto& place : std::exchange(spawnedObjects, {})) destroy(place.Object());
}

void StoryTimeBuyUI::OnTouchBegan(Ref<TouchInput> touch) {
  if (IsTapBeside(*touch)) Close();
}

}  // namespace nibbets
