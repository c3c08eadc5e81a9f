#include "game/story/StoryTimeBuyUI.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/SoundManager.h"
#include "game/backbone/TouchControls.h"
#include "game/backbone/UIManager.h"
#include "game/house/CurrencyManager.h"
#include "game/house/CurrencyManagerData.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimePrice.h"

namespace nibbets {

void StoryTimeBuyUI::describe(Type<StoryTimeBuyUI>& type) {
  using B = StoryTimeBuyUI;
  type.base<GenericPurchasePopUp>().field("requiredItemPrefab", &B::requiredItemPrefab).field("purchaseButton", &B::purchaseButton);
  type.field("horizontalLayout", &B::horizontalLayout).field("specialButtonClickSound", &B::specialButtonClickSound);
  type.field("playButtonClickSound", &B::playButtonClickSound).method("OnPurchase", &B::OnPurchase);
}

void StoryTimeBuyUI::onCreated() {
  if (Instance.claim(this)) GenericPurchasePopUp::onCreated();
}

void StoryTimeBuyUI::onStarted() {
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void StoryTimeBuyUI::onEnabled() { TouchControls::Instance->TouchBeganEvent.add(this, &StoryTimeBuyUI::OnTouchBegan); }
void StoryTimeBuyUI::onDisabled() { TouchControls::Instance->TouchBeganEvent.remove(this, &StoryTimeBuyUI::OnTouchBegan); }

// ---- Opening

void StoryTimeBuyUI::Open(Ref<StoryTimeScriptableObject> story, const std::string& STKey, Answer answer) {
  if (TutorialManager::Instance) TutorialManager::Instance->HideClickStoryHint();
  if (HouseCreatures::Instance && HouseCreatures::Instance->isNibbetBeingDragged) return answer ? answer(false) : void();
  if (isOpen() || isMoving()) return Shrink([this, story, STKey, answer = std::move(answer)] { Open(story, STKey, answer); });
  TouchControls::Instance->ClearAllTouches();
  object->setActive(true);
  SetUpStoryBuy(*story);
  Place(story->hintPos);
  setMoving(true);
  isClosing = false;
  UIManager::Instance->SetActiveWindow(this, false);
  SoundManager::Play(&openCloseSound);
  onPurchase = std::move(answer);
  scaleTween.cancel();
  scaleTween = tween(rectTransform).scaleTo({1, 1, 0}, 2 * tweenSpeed).ease(Ease::OutElastic).onComplete([this] {
    setOpen(true);
    setMoving(false);
    purchaseButton->setInteractable(true);
    if (onFinishOpening) onFinishOpening();
  });
}

void StoryTimeBuyUI::SetUpStoryBuy(const StoryTimeScriptableObject& story) {
  ClearSlots();
  Log::info("story " + story.name);
  for (auto& entry : story.price) {
    if (entry.type != StoryTimePriceRequirementType::Currency || entry.value.empty()) continue;
    const StoryTimePrice price(entry.value);
    for (int unit = 0; unit < price.amount && spawnedObjects.size() < MAX_ITEMS; ++unit) AddSlot(price.currency.name);
  }
  purchaseButton->transform->moveToBack();
  float width = UiRect::of(purchaseButton->object)->width();
  for (auto& slot : spawnedObjects) width += UiRect::of(slot->object)->width() + horizontalLayout->spacing;
  background->setWidth(width);
}

void StoryTimeBuyUI::AddSlot(const std::string& currency) {
  const auto slot = instantiate(requiredItemPrefab, horizontalLayout->transform)->get<Slot>();
  slot->SetItemData(std::make_shared<InventoryItemData>(InventoryItemData{currency, ItemType::Currency}));
  if (const auto* data = CurrencyManagerData::GetValue(currency)) slot->SetImage(data->spriteSlot);
  slot->onPopulateSlotEvent.add(this, &StoryTimeBuyUI::OnDragCurrencyOnSlot);
  if (const auto button = slot->object->get<Button>())
    button->onClick.add([this, slot] {
      if (!isMoving() && !slot->IsPopulated()) SoundManager::Play(&specialButtonClickSound);
    });
  spawnedObjects.push_back(slot);
}

void StoryTimeBuyUI::Place(glm::vec3 hintPos) {
  constexpr glm::vec2 kOverlap{8, 3};
  UpdatePosition(Camera::main()->worldToViewport(hintPos), kOverlap, false);
}

// ---- Paying

void StoryTimeBuyUI::OnPurchase() {
  TouchControls::Instance->EnableTouches(false);
  purchaseButton->setInteractable(false);
  SoundManager::Play(&playButtonClickSound);
  spawnedObjects.empty() ? CheckPayment() : FillFrom(0);
}

// One after the other. Whatever flies already goes on by itself.
void StoryTimeBuyUI::FillFrom(std::size_t index) {
  while (index < spawnedObjects.size() && spawnedObjects[index]->IsPopulated()) ++index;
  if (index >= spawnedObjects.size() || spawnedObjects[index]->IsBeingPopulated()) return;
  const auto slot = spawnedObjects[index];
  const auto filled = [self = Ref<StoryTimeBuyUI>(this), index](bool success) {
    if (self && self->onPurchase) success ? self->FillFrom(index + 1) : self->Refuse();
  };
  if (CurrencyManager::Instance->GetCurrencyAmount(slot->ItemData()->key) > 0) {
    slot->AutoPopulateSlot(filled);
  } else {
    slot->Highlight({1, 0, 0, 1});
    slot->AnimateHighlight();
    Refuse();
  }
}

void StoryTimeBuyUI::Refuse() {
  TouchControls::Instance->EnableTouches(true);
  purchaseButton->setInteractable(true);
}

void StoryTimeBuyUI::CheckPayment() {
  if (isClosing || !std::all_of(spawnedObjects.begin(), spawnedObjects.end(), [](auto& slot) { return slot->IsPopulated(); })) return;
  purchaseButton->setInteractable(false);
  for (auto& slot : spawnedObjects) slot->EatItem({});
  const auto paid = std::exchange(onPurchase, {});
  Shrink({});
  if (paid) paid(true);
}

// ---- Closing

void StoryTimeBuyUI::Close() {
  if (isClosing || isMoving() == isOpen()) return;
  const auto answer = std::exchange(onPurchase, {});
  Shrink({});
  if (answer) answer(false);
}

// What is being eaten does not come back.
void StoryTimeBuyUI::Shrink(std::function<void()> onClosed) {
  for (auto& slot : spawnedObjects) slot->ClearSlot(false);
  isClosing = true;
  setMoving(true);
  TouchControls::Instance->EnableTouches(true);
  UIManager::Instance->RemoveActiveWindowWithoutClose();
  SoundManager::Play(&openCloseSound);
  scaleTween.cancel();
  scaleTween = tween(rectTransform).scaleTo(0, tweenSpeed / 2).ease(Ease::OutCirc).onComplete([this, onClosed = std::move(onClosed)] {
    setOpen(false);
    setMoving(false);
    ClearSlots();
    object->setActive(false);
    if (onClosed) onClosed();
  });
}

void StoryTimeBuyUI::ClearSlots() {
  for (auto& slot : std::exchange(spawnedObjects, {})) destroy(Ref<SceneObject>(slot->object));
}

void StoryTimeBuyUI::OnTouchBegan(Ref<TouchInput> touch) {
  if (touch->type != TouchInput::TOUCH_TYPE::UI) Close();
}

}  // namespace nibbets
