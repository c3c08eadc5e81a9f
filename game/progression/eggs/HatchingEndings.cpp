/*
 * Runs one coroutine for each kind of gift, started by the last tap on a box or by `OnEggHatch`.
 * While it runs, `gift` is `OnItsWay`, which makes `Close` do nothing; `Give` ends that state and
 * closes the view. What the closing reads, `eventKey` and `posForPlaceParticle`, therefore has to
 * be set before `Give`. A sticker differs: its coroutine goes on after `Give` and finishes while
 * the view fades.
 */
#include "engine/motion/TweenMaker.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/Animal.h"
#include "game/creatures/bodies/DepthScaler.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/eggs/HatchingUI.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

// Shows what was in an egg or a box after the last tap, and brings it into the house.
namespace nibbets {
namespace {

constexpr float kBabyGrowth = 0.1f;
constexpr float kItemGrowth = 150;  // added to the scale of a small item in the spotlight
constexpr float kSmallItem = 3;     // items below this size, in units of the house, are small
constexpr float kItemDelay = 0.2f, kEggDelay = 0.15f, kLook = 1;
constexpr float kRevealedEgg = 1.2f;
constexpr glm::vec3 kStickerScale(7.19f, 7.18f, 7.19f);
constexpr float kStickerFlight = 0.9f;
constexpr const char *kRabbit = "rabbit", *kSecondRabbit = "rabbit 2";  // the eggs of both rabbits come out of the same box

// Searches inside the key, so both "rabbit" and "rabbit 2" match.
bool IsRabbit(const std::string& key) { return key.find(kRabbit) != std::string::npos; }

void Grow(Transform& transform, float by) {
  const auto scale = transform.localScale();
  transform.setLocalScale({scale.x + by, scale.y + by, 1});
}

}  // namespace

void HatchingUI::TrackPulse(const char* name, const char* category, const std::string& action) {
  // Fractions are cut off: 179 seconds count as 2 minutes.
  const int minutes = static_cast<int>(SavedData::total_play_time / 60);
  KivoPulse::TrackEvent(name, category, action, std::to_string(minutes), minutes);
}

// Undoes the opening when the view closes before the player has got the gift: the egg or box is back at its place in the house.
void HatchingUI::PutContentBack() {
  // `Box` knows nothing of eggs, so the egg has to be handled first. If the view is empty, there
  // is nothing to put back.
  if (egg) return PutEggBack();
  const auto show = Box();
  if (!show.box) return;
  if (show.box->spriteRenderer) show.box->spriteRenderer->setEnabled(true);
  show.skeleton->component().object->setActive(false);
}

void HatchingUI::Give() {
  // Has to come before `Close`, which refuses while the gift is on its way. It also tells
  // `FadeAway` not to put the content back.
  gift = Gift::Given;
  Close();
}

// ---- A baby

void HatchingUI::OnEggHatch() {
  canClick = false;
  gift = Gift::OnItsWay;
  const auto baby = HouseCreatures::Instance->GetAnimalObject(animalKey);
  if (HouseCreatures::IsFirstTimePlaying()) SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
  SoundManager::Play(&eggHatchFinalSound);
  if (baby)
    start(ShowBaby(baby));
  else
    Give();
}

Routine HatchingUI::ShowBaby(Ref<SceneObject> baby) {
  const auto picture = baby->get<SkeletonRenderer>();
  PutInFront({picture}, BOX_SORTING_ORDER);
  // The scaler stays off while the baby has its spotlight scale, and is enabled again only when
  // scale and position are those of the house.
  if (const auto scaler = baby->get<DepthScaler>()) scaler->setEnabled(false);
  Grow(*baby->transform, kBabyGrowth);
  picture->setSkeletonScale(glm::vec2(babyZoom));

  co_await seconds(WAIT_AFTER_EGG_HATCH);
  LightBurst();
  co_await seconds(WAIT_FOR_ENDING_ANIM_TIME);
  // `itemPosition` is still the place of the egg, stored when the view opened, so the baby and the
  // smoke appear where the egg was.
  posForPlaceParticle = itemPosition;
  RestoreSorting();
  picture->setSkeletonScale(glm::vec2(1));
  baby->transform->setPosition(itemPosition);
  Grow(*baby->transform, -kBabyGrowth);
  if (const auto scaler = baby->get<DepthScaler>()) scaler->setEnabled(true);
  UIManager::Instance->ShowUI(true, false);
  Give();
}

// ---- A thing of the house

Routine HatchingUI::ShowItem() {
  FinishBurst();
  // From here to `Give` the waits add up to 0.2 + 1 + 1.1 = 2.3 seconds, during which the view
  // cannot be closed.
  co_await seconds(kItemDelay);
  ActivateItem();
  co_await seconds(kLook);
  TrackPulse("Item", "Item Hatched", itemBox->item->itemTag);
  LightBurst();
  HouseController::Instance->CheckForCompletedGame();
  co_await seconds(WAIT_FOR_ENDING_ANIM_TIME);
  PutItemIntoHouse();
  Give();
}

// Shows the item that was in the box, with the middle of its picture over the middle of the spotlight.
void HatchingUI::ActivateItem() {
  const auto& item = *itemBox->item;
  item.object->setActive(true);
  // Has to be read before the item moves under the view. An item without a parent gets no entry,
  // and `PutItemIntoHouse` then finds an empty reference.
  if (item.transform->parent()) originalItemParents[item.itemTag] = item.transform->parent();
  item.transform->setParent(transform);
  const auto picture = item.object->getInChildren<Renderer>();
  const auto bounds = picture->bounds();
  // How far the item's origin lies from the middle of its picture, in units of the view: origin at
  // 10 and middle at 30 give -20. The next line applies the item's own scale and rotation to it.
  const auto fromMiddle = item.transform->localPosition() - transform->toLocal(bounds.center());
  const auto shift = item.transform->toWorld(fromMiddle) - item.transform->position();
  const bool isSprite = static_cast<bool>(picture.as<SpriteRenderer>());
  // Only a sprite is lifted. A picture 2 units high gets 150 * 2 / 2 = 150 on top of the shift;
  // the bounds are those from before the item grows.
  const float lift = isSprite ? shift.y + kItemGrowth * bounds.size().y / 2 : 0;

  // Both sides have to be small: 2 by 2 grows, 2 by 4 does not. `PutItemIntoHouse` needs the
  // answer to undo exactly what was done.
  scaleChange = isSprite && bounds.size().x < kSmallItem && bounds.size().y < kSmallItem ? 1 : 0;
  if (scaleChange) item.transform->setLocalScale(item.transform->localScale() + glm::vec3(kItemGrowth, kItemGrowth, 0));
  item.transform->setPosition(GetSpotlightMiddle());
  item.transform->setLocalPosition(item.transform->localPosition() + glm::vec3(shift.x, lift, 0));
  PutInFront(item.object->getAllInChildren<Renderer>(Inactive::Include), ITEM_SORTING_ORDER);
  itemLayer = std::exchange(item.object->layer, 0);
}

void HatchingUI::PutItemIntoHouse() {
  const auto item = itemBox->item;
  // The growth was added to the scale below the view, so it is taken off before the parent
  // changes.
  if (scaleChange) item->transform->setLocalScale(item->transform->localScale() - glm::vec3(kItemGrowth, kItemGrowth, 0));
  item->transform->setParent(originalItemParents[item->itemTag]);
  // The item's place follows from the box: with the box at x = 5 and a modifier of 1, the item
  // goes to 4.
  item->transform->setPosition(itemBox->transform->position() - itemBox->boxData.positionModifier);
  posForPlaceParticle = item->transform->position();
  RestoreSorting();
  item->object->layer = itemLayer;
  eventKey = item->itemTag;
  itemBox->SetUnlocked();
  // The box is used up to here, so it goes last. `onFrame` does not mistake the empty view for a
  // removed box, because `gift` is no longer `Inside`.
  itemBox->Destroy();
  boxSkeleton->object->setActive(false);
}

// ---- The egg of a new creature

Routine HatchingUI::ShowEgg() {
  FinishBurst();
  co_await seconds(kEggDelay);
  RevealEgg();
  co_await seconds(kLook);
  eggBox->SetUnlocked();
  LightBurst();
  TrackPulse("Pets", "Pet Boxes Hatched", std::to_string(AnimalManager::Instance->GetUnlockedAnimalCount()));
  co_await seconds(WAIT_FOR_ENDING_ANIM_TIME);
  AnimalManager::Instance->UnlockAnimal(animalKey, AnimalManager::Egg);
  if (IsRabbit(animalKey)) AnimalManager::Instance->UnlockAnimal(kSecondRabbit, AnimalManager::Egg);
  eventKey = animalKey;
  // Asked for only after the unlocking. If the house has no object for the creature, the camera
  // stays and no smoke appears.
  if (const auto newEgg = HouseCreatures::Instance->GetAnimalObject(animalKey)) {
    posForPlaceParticle = newEgg->transform->position();
    if (const auto view = CameraController::Instance->GetActiveCam()) view->transform->setPosition(*posForPlaceParticle);
  }
  destroy(Ref<SceneObject>(eggBox->object));
  hatchedItemImage->object->setActive(false);
  eggBoxSkeleton->object->setActive(false);
  Give();
}

void HatchingUI::RevealEgg() {
  hatchedItemImage->setSprite(IsRabbit(animalKey) ? rabbitEggsSprite : AnimalManager::Instance->Data()->GetValue(animalKey).eggSprite);
  hatchedItemImage->transform->setLocalScale({kRevealedEgg, kRevealedEgg, 1});
  // Moves the parent, so the image keeps its own offset within it.
  hatchedItemImage->transform->parent()->setPosition(GetSpotlightMiddle());
  hatchedItemImage->object->setActive(true);
  ShowShadow();
}

// ---- A sticker

Routine HatchingUI::ShowSticker() {
  co_await seconds(STICKER_WAIT_TIME);
  const auto sticker = stickerBox->GetSticker();
  TakeStickerOut();
  // The view starts to close here, while the sticker remains visible. It is collected 0.7 seconds
  // later and flies for 0.9, so it arrives after 1.6 seconds, before the view vanishes after 2.
  Give();
  co_await seconds(STICKER_FADE_OUT_TIME);
  auto& book = *StickerBookPopUp::Instance;
  book.ChangeStickerState(sticker, StickerState::Collected);
  stickerBox->SetUnlocked();
  book.SetStickerButtonFlag(1);
  book.TrySetActiveStickerBookButton(true);
  FlyStickerIntoBook();
}

void HatchingUI::TakeStickerOut() {
  newImage = SceneObject::create("NewImage");
  // Hangs beside the view instead of inside it, so it does not depend on the view's own object
  // staying active.
  newImage->transform->setParent(transform->parent(), false);
  const auto image = newImage->add<Image>();
  image->setSprite(stickerBox->GetStickerSprite());
  image->setPreservesAspect(true);
  image->receivesHits = false;
  // The bone gives the place where the sticker was on the box, so it is read before the skeleton
  // is hidden below.
  newImage->transform->setPosition(stickerBoxSkeleton->bonePosition("box center"));
  newImage->transform->setLocalPosition(newImage->transform->localPosition() + STICKER_IMAGE_BONE_OFFSET);
  newImage->transform->setLocalScale(kStickerScale);
  stickerBoxSkeleton->object->setActive(false);
  stickerBox->object->setActive(false);
}

void HatchingUI::FlyStickerIntoBook() const {
  tween(newImage).moveTo(stickerBookButton->transform->position(), kStickerFlight).ease(Ease::OutCubic);
  // The callback holds its own reference, so it destroys this picture even if `newImage` has
  // meanwhile been set to another.
  tween(newImage).scaleTo(1, kStickerFlight).ease(Ease::OutCubic).onComplete([picture = newImage] { destroy(picture); });
}

}  // namespace nibbets
