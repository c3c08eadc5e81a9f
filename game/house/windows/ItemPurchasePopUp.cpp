/*
 * Runs the bubble that helps a player who lacks currency for a box, an egg or a story. `Open`
 * stores the target, fits the width to the offered mini-games, places the bubble and lets it grow.
 * An advertisement or a mini-game can then bring in currency, and `OnCurrencyUpdated` closes the
 * bubble and resumes the purchase for the stored target. `transitioning` blocks the buttons and
 * the tap beside the bubble while one of these is starting.
 */
#include "game/house/windows/ItemPurchasePopUp.h"

#include "engine/draw/Camera.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemBox.h"
#include "game/minigames/MinigameManager.h"
#include "game/minigames/MinigamePanelUI.h"
#include "game/progression/boxes/EggBox.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void ItemPurchasePopUp::onCreated() {
  if (!Instance.claim(this)) return;
  GenericPurchasePopUp::onCreated();
  // Keeps the width from before `OfferGames` changes it, as the base for every later calculation.
  narrowest = background->width();
}

void ItemPurchasePopUp::onStarted() {
  rectTransform->transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

// Both handlers are held only while the bubble is enabled, so a hidden one reacts neither to
// touches nor to currency; `onDisabled` mirrors this.
void ItemPurchasePopUp::onEnabled() {
  if (adButton) adButton->setActive(RewardedAd::IsOffered());
  if (TouchControls::Instance) TouchControls::Instance->TouchBeganEvent.add(this, &ItemPurchasePopUp::OnTouchBegan);
  CurrencyManager::OnCurrencyUpdated.add(this, &ItemPurchasePopUp::OnCurrencyUpdated);
}

void ItemPurchasePopUp::onDisabled() {
  if (TouchControls::Instance) TouchControls::Instance->TouchBeganEvent.remove(this, &ItemPurchasePopUp::OnTouchBegan);
  CurrencyManager::OnCurrencyUpdated.remove(this, &ItemPurchasePopUp::OnCurrencyUpdated);
}

// ---- Opening and closing

void ItemPurchasePopUp::Open(glm::vec2 position, Ref<ItemBox> itemBox, Ref<EggBox> eggBox, const std::string& stKey, Answer answer) {
  if (HouseCreatures::Instance && HouseCreatures::Instance->isNibbetBeingDragged) return;
  // A bubble that is still open or moving shrinks first and then calls `Open` again. The arguments
  // are captured by value, because the string behind the reference `stKey` may be gone by then.
  if (isOpen() || isMoving())
    return ShrinkAndOpen([this, position, itemBox, eggBox, stKey, answer = std::move(answer)] { Open(position, itemBox, eggBox, stKey, answer); });
  currentItemBox = itemBox;
  currentEggBox = eggBox;
  currentStoryKey = stKey;
  TouchControls::Instance->ClearAllTouches();
  currentPosition = Camera::main()->worldToViewport({position, 0});
  Log::info("Open purchase");
  object->setActive(true);
  // The width is settled here before `Place` positions the bubble.
  OfferGames();
  Place();
  Grow();
  onPurchase = std::move(answer);
}

// Offers the unlocked mini-games. The jumping game is always offered, because it is the only source of stars before the first
// story.
void ItemPurchasePopUp::OfferGames() {
  int offered = 0;
  for (auto& panel : minigamePanels) {
    const bool isOffered = panel->minigame == Minigame::Jumper || MinigameManager::Instance->IsOffered(panel->minigame);
    panel->object->setActive(isOffered);
    offered += isOffered;
  }
  // One game gives `narrowest`, three give `narrowest` plus twice `widthOfGame`. Starting from the
  // stored width keeps the bubble from growing a little more at each opening.
  background->setWidth(narrowest + widthOfGame * static_cast<float>(offered - 1));
}

void ItemPurchasePopUp::Place() {
  constexpr glm::vec2 kOverlap{25, 80};
  // Half the arrow as a fraction of the canvas: an arrow 60 wide on a canvas of 1200 gives 0.025.
  distLeft = distRight = 0.5f * arrow->width() / canvasRect->width();
  UpdatePosition(currentPosition, kOverlap, true);
  if (gridLayoutGroup) gridLayoutGroup->setAnchoredPosition({0, 0});
}

void ItemPurchasePopUp::CloseWindow() {
  // `onPurchase` is kept after this answer, so that `OnCurrencyUpdated` can still report true for
  // a story.
  if (onPurchase) onPurchase(false);
  // Shrinks when exactly one of the two holds, so an open bubble at rest shrinks, while one that
  // is closed and still, or open and already moving, is left alone.
  if (isMoving() != isOpen()) Shrink({});
}

void ItemPurchasePopUp::OnTouchBegan(Ref<TouchInput> touch) {
  if (IsClosable() && !transitioning && IsTapBeside(*touch)) Close();
}

// ---- Ways to earn the missing currency

void ItemPurchasePopUp::OnPressAdButton() {
  if (transitioning) return;
  SoundManager::Play(&newDrawingClickSound);
  // Set before `ShowAd`, because the callback resets it; set afterwards, it would stay true for
  // good if the callback had already run.
  transitioning = true;
  const bool shown = AdServices::ShowAd(AdLocation::KEYWORD_REWARD_COINS, [self = Ref<ItemPurchasePopUp>(this)](bool completed) {
    // Touches come back before the check of `self`, so that the game stays usable even if the
    // bubble was destroyed during the advertisement.
    TouchControls::Instance->EnableTouches(true);
    if (!self) return;
    if (completed) CurrencyManager::Instance->AddCoins(STARS_FOR_AD, self->adButton->transform->position() - glm::vec3(0, 0, 0.1f));
    self->transitioning = false;
  });
  if (!shown) {
    transitioning = false;
    return;
  }
  AnalyticsWrapper::Firebase_TrackAdLocationEvent("item_purchase_popup");
  // If the callback has already run, `transitioning` is false again and touches must stay on, as
  // nothing would enable them later.
  if (transitioning) TouchControls::Instance->EnableTouches(false);
}

void ItemPurchasePopUp::OnClickMinigame(int minigameID) {
  if (transitioning) return;
  SoundManager::Play(&newDrawingClickSound);
  // If no mini-game loads, the flag becomes false and the buttons work again.
  transitioning = MinigameManager::Instance->LoadMinigame(static_cast<Minigame>(minigameID), KeyOfPurchase(), false);
}

// Checks in the same order as `OnCurrencyUpdated`: box, then egg, then story. The story key counts
// only when there is neither a box nor an egg.
std::string ItemPurchasePopUp::KeyOfPurchase() const {
  if (currentItemBox) return currentItemBox->item->itemTag;
  if (currentEggBox) return currentEggBox->GetAnimalKey();
  return currentStoryKey;
}

void ItemPurchasePopUp::OnClickMinigameWindowButton() {
  if (transitioning) return;
  SoundManager::Play(&newDrawingClickSound);
  CloseWindow();
}

// Closes the bubble and continues the purchase as soon as the player can pay. Reads the current amount, because another handler of
// this event may already have spent the currency.
void ItemPurchasePopUp::OnCurrencyUpdated(const std::string& currency, int) {
  // Only the reward currency matters, and any amount above 0 is enough; the price is not compared
  // here.
  if (!IsClosable() || currency != HouseCollectables::Instance->rewardCurrency.name || CurrencyManager::Instance->GetCurrencyAmount(currency) <= 0)
    return;
  // `Close` first answers false through `onPurchase`. A story then gets true as its second answer,
  // whereas a box or an egg has its click repeated and goes through its own purchase again.
  Close();
  if (currentItemBox)
    currentItemBox->OnClickEnd(glm::vec3(0));
  else if (currentEggBox)
    currentEggBox->OnClickEnd(glm::vec3(0));
  else if (!currentStoryKey.empty() && onPurchase)
    onPurchase(true);
}

void ItemPurchasePopUp::describe(Type<ItemPurchasePopUp>& type) {
  using Self = ItemPurchasePopUp;
  type.base<GenericPurchasePopUp>().field("minigamePanels", &Self::minigamePanels).field("gridLayoutGroup", &Self::gridLayoutGroup);
  type.field("adButton", &Self::adButton).field("widthOfGame", &Self::widthOfGame);
  type.field("newDrawingClickSound", &Self::newDrawingClickSound);
  type.method("OnPressAdButton", &Self::OnPressAdButton).method("OnClickMinigame", &Self::OnClickMinigame);
  type.method("OnClickMinigameWindowButton", &Self::OnClickMinigameWindowButton);
}

}  // namespace nibbets
