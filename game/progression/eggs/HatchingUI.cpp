/*
 * Leads an egg or a box through its taps and out of the view again. `OnClick` leaves an egg to
 * count its own taps, while `ClickBox` plays one animation per tap, locks further taps until it is
 * over, and starts the ending that `Box` names on the last one. Closing goes from `Close` through
 * `FadeAway` to `Vanish`, with the view marked as moving in between, so that it is neither closed
 * twice nor opened again too early. `gift` decides whether closing is allowed and whether the
 * content returns to its place.
 */
#include "game/progression/eggs/HatchingUI.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/hints/HintManager.h"

// The parts of the hatching view that eggs and boxes share: taps, particles and closing.
namespace nibbets {
namespace {

// Indexed by the number of the box type, so the order has to match that enumeration, and a new
// type needs a name here.
constexpr const char* kBoxTypes[] = {"square", "tall", "wide"};
constexpr float kTapParticles = 1, kBurstParticles = 2.5f, kSmoke = 2;  // seconds
constexpr glm::vec3 kBurstPlace(0, 0.7f, 0);
// Longer than the fade of 0.9 seconds: the view's object stays active for the smoke that starts
// when the fade is over.
constexpr float kClosing = 2;

template <class Part>
void Show(const Ref<Part>& part, bool shown) {
  if (part) part->object->setActive(shown);
}

}  // namespace

void HatchingUI::describe(Type<HatchingUI>& type) {
  using H = HatchingUI;
  type.base<UserInterfaceBase>().method("OnClick", &H::OnClick);
  type.field("clickParticlePrefab", &H::clickParticlePrefab).field("finishExplosionParticlePrefab", &H::finishExplosionParticlePrefab);
  type.field("endingTransitionParticlePrefab", &H::endingTransitionParticlePrefab).field("idleParticlesPrefab", &H::idleParticlesPrefab);
  type.field("itemPlacedOnGroundParticlePrefab", &H::itemPlacedOnGroundParticlePrefab);
  type.field("boxClickSounds", &H::boxClickSounds).field("eggBoxClickSounds", &H::eggBoxClickSounds);
  type.field("lightTransitionSound", &H::lightTransitionSound).field("boxSlidesToCenterSound", &H::boxSlidesToCenterSound);
  type.field("itemAppearSound", &H::itemAppearSound).field("eggHatchFinalSound", &H::eggHatchFinalSound);
  type.field("boxSkeleton", &H::boxSkeleton).field("eggBoxSkeleton", &H::eggBoxSkeleton).field("stickerBoxSkeleton", &H::stickerBoxSkeleton);
  type.field("stickerBoxMaterial", &H::stickerBoxMaterial).field("backgroundImage", &H::backgroundImage).field("spotLightImage", &H::spotLightImage);
  type.field("hatchedItemImage", &H::hatchedItemImage).field("shadowImage", &H::shadowImage).field("clickButton", &H::clickButton);
  type.field("spotlightRect", &H::spotlightRect).field("rabbitEggsSprite", &H::rabbitEggsSprite).field("stickerBookButton", &H::stickerBookButton);
  type.field("eggZoom", &H::eggZoom).field("babyZoom", &H::babyZoom).field("boxZoom", &H::boxZoom);
}

void HatchingUI::onCreated() {
  UserInterfaceBase::onCreated();
  Instance.claim(this, Duplicate::NewestWins);
  Show(shadowImage, false);
  CameraController::OnAspectRatioChange.add(this, &HatchingUI::PutBoxesIntoSpotlight);
  // Runs at the end of each opening, of eggs and boxes alike; `Close` resets the plane.
  onFinishOpening = [this] { SetFarClipPlane(); };
}

// The view's object has to start active, so that it can hide its parts; then it hides itself.
void HatchingUI::onStarted() {
  Show(boxSkeleton, false);
  Show(eggBoxSkeleton, false);
  Show(stickerBoxSkeleton, false);
  Show(hatchedItemImage, false);
  // If an opening has already begun before this call, the view has to stay active.
  if (!isOpen() && !isMoving()) object->setActive(false);
}

void HatchingUI::onFrame() {
  clickInAdvanceTime += Time::delta();
  // The endings remove boxes themselves, so an empty view means a removed egg or box only while
  // the gift is still inside.
  if (isOpen() && !isMoving() && gift == Gift::Inside && !egg && !eggBox && !itemBox && !stickerBox) CloseEmpty();
}

// Closes the view when the egg or box in it has been removed, which testers can do. The very first egg has hidden the buttons of
// the house, so they are shown again.
void HatchingUI::CloseEmpty() {
  UIManager::Instance->ShowUI(true, false);
  Close();
}

glm::vec3 HatchingUI::GetSpotlightMiddle() const { return spotlightRect->transform->position(); }

void HatchingUI::PutBoxesIntoSpotlight() {
  if (!isOpen()) return;
  for (const Ref<Component>& skeleton : {Ref<Component>(boxSkeleton), Ref<Component>(eggBoxSkeleton), Ref<Component>(stickerBoxSkeleton)})
    if (skeleton && skeleton->object->isActiveInHierarchy()) skeleton->transform->setPosition(GetSpotlightMiddle());
}

void HatchingUI::PutInFront(const std::vector<Ref<Renderer>>& pictures, int order) {
  // Only one set of pictures is remembered. A second call before `RestoreSorting` forgets how the
  // first set was sorted.
  sortings.clear();
  for (auto& picture : pictures) {
    sortings.push_back({picture, picture->sortingLayer(), picture->sortingOrder});
    picture->setSortingLayer(SORTING_LAYER_CONST);
    picture->sortingOrder = order;
  }
}

void HatchingUI::RestoreSorting() {
  // Empties the list first, so a second call changes nothing. Pictures destroyed in the meantime
  // are skipped.
  for (auto& [picture, layer, order] : std::exchange(sortings, {})) {
    if (!picture) continue;
    picture->setSortingLayer(layer);
    picture->sortingOrder = order;
  }
}

// ---- Taps

HatchingUI::BoxShow HatchingUI::Box() const {
  // The result points to the sound lists without const, which a const method could not hand out
  // otherwise.
  auto* self = const_cast<HatchingUI*>(this);
  if (eggBox) return {eggBox, eggBoxSkeleton, "box ", EGGBOX_CRACK_COUNT, &self->eggBoxClickSounds, 0, &HatchingUI::GiveEgg};
  if (stickerBox) return {stickerBox, stickerBoxSkeleton, "box ", STICKERBOX_CRACK_COUNT, &self->eggBoxClickSounds, 0, &HatchingUI::GiveSticker};
  // The empty result has no box, which is what callers test for.
  if (!itemBox) return {};
  // The prefix for a tall box is "tall/box tall ", so its third tap plays "tall/box tall click
  // 03".
  const std::string type = kBoxTypes[static_cast<std::size_t>(itemBox->GetBoxType())];
  return {
      itemBox, boxSkeleton, type + "/box " + type + " ", BOX_CRACK_COUNT, &self->boxClickSounds, WAIT_FOR_AUTO_END_CLICK_TIME, &HatchingUI::GiveItem};
}

// A tap on a box while taps are locked is kept for half a second; `Unlock` carries it out.
void HatchingUI::OnClick() {
  if (egg) {
    if (!isMoving()) egg->AdvanceCrack();
    return;
  }
  if (const auto show = Box(); show.box && !ClickBox(show)) clickInAdvanceTime = 0;
}

bool HatchingUI::ClickBox(const BoxShow& show) {
  // Particles and the removal of the hint come before the check of the lock, so an early tap has a
  // visible effect too.
  if (clickParticlePrefab)
    destroy(instantiate(clickParticlePrefab, show.skeleton->component().transform->position(), glm::quat(1, 0, 0, 0)), kTapParticles);
  if (show.box->itemHint && HintManager::Instance) HintManager::Instance->RemoveHint(std::exchange(show.box->itemHint, {}));
  if (!canClick) return false;
  canClick = false;
  const int tap = unboxLevel++;
  // `AfterClick` unlocks after the last tap as well, so a sixth tap on a box with five can get
  // here. It counts as handled, and is not kept as an early tap.
  if (tap > show.taps) return true;
  if (auto& sounds = *show.clickSounds; !sounds.empty())
    SoundManager::Instance->PlayOneShot(&sounds[std::min(static_cast<std::size_t>(tap), sounds.size()) - 1]);
  const auto click = show.skeleton->state()->set(0, show.animations + "click 0" + std::to_string(tap), false);
  // `show` is copied, because the caller's object is gone by the time the animation ends.
  click->onComplete.add(this, [this, show, length = click->length()] { start(AfterClick(show, length)); });
  if (tap < show.taps) return true;
  // Set before the ending starts, so that the view cannot be closed during the ending's first
  // wait.
  gift = Gift::OnItsWay;
  (this->*show.ending)();
  return true;
}

Routine HatchingUI::AfterClick(BoxShow show, float length) {
  if (length < show.shortestLock) co_await seconds(show.shortestLock - length);
  // `unboxLevel` is already the next tap. After the last one it exceeds `taps`, so no idle
  // animation replaces the opened box.
  PlayIdle(show, unboxLevel);
  Unlock();
}

void HatchingUI::PlayIdle(const BoxShow& show, int tap) {
  if (tap <= show.taps) show.skeleton->state()->set(0, show.animations + "idle 0" + std::to_string(tap), true);
}

void HatchingUI::Unlock() {
  if (canClick) return;
  canClick = true;
  const bool hasEarlyTap = clickInAdvanceTime < CLICK_IN_ADVANCE_MAX_TIME;
  // Forgets the early tap before carrying it out, so that the next unlocking does not repeat it. A
  // tap 0.3 seconds old still counts, one of 0.6 does not.
  clickInAdvanceTime = CLICK_IN_ADVANCE_MAX_TIME;
  if (hasEarlyTap) OnClick();
}

// ---- Particles

void HatchingUI::FinishBurst() {
  if (!finishExplosionParticlePrefab) return;
  finishParticle = instantiate(finishExplosionParticlePrefab, boxSkeleton->transform->position() + kBurstPlace, glm::quat(1, 0, 0, 0));
  destroy(finishParticle, kBurstParticles);
}

void HatchingUI::LightBurst() {
  if (lightTransitionSound.Clip()) SoundManager::Instance->PlayOneShot(&lightTransitionSound);
  if (endingTransitionParticlePrefab) transitionParticle = instantiate(endingTransitionParticlePrefab, transform);
}

void HatchingUI::PlayIdleParticles() {
  // Created at the first opening and kept below the view; later openings only restart the
  // particles that `FadeAway` stopped.
  if (!idleParticles && idleParticlesPrefab) {
    idleParticles = instantiate(idleParticlesPrefab, transform);
    idleParticles->transform->setLocalPosition({0, 0, -0.1f});
  } else if (idleParticles) {
    idleParticles->get<ParticleSystem>()->play();
  }
}

void HatchingUI::SpawnEndSmoke(glm::vec3 position) {
  SoundManager::Play(&itemAppearSound);
  placedOnGroundParticle = instantiate(itemPlacedOnGroundParticlePrefab, position, glm::quat(1, 0, 0, 0));
  destroy(placedOnGroundParticle, kSmoke);
}

// ---- Closing

// The view cannot be closed while it shows the gift and brings it into the house: the gift would be lost.
void HatchingUI::Close() {
  if (isMoving() || gift == Gift::OnItsWay) return;
  ResetFarClipPlane();
  canClick = false;
  if (isOpen()) TweenClose();
}

void HatchingUI::TweenClose() {
  FadeAway();
  UIManager::Instance->RemoveActiveWindow();
}

// Unlike `TweenClose`, leaves the list of active windows alone.
void HatchingUI::TweenCloseInMotion() { FadeAway(); }

void HatchingUI::FadeAway() {
  Hush::End();
  setMoving(true);
  if (gift == Gift::Given)
    CurrencyManager::Instance->SetLostCurrencyString("");
  else
    PutContentBack();
  if (idleParticles) idleParticles->get<ParticleSystem>()->stop();
  Show(shadowImage, false);
  Fade(1, 0, FADE_OUT_TIME, [this] {
    backgroundImage->receivesHits = false;  // the house is seen again, so it also gets the taps
    // Empty for a sticker, and when the view closes without giving anything: then no smoke
    // appears.
    if (posForPlaceParticle) SpawnEndSmoke(*posForPlaceParticle);
  });
  // Changes nothing while it runs; it serves as a timer for `Vanish`.
  tween(Ref<SceneObject>(object)).value(1.0f, 0.0f, kClosing, [](float) {}).onComplete([this] { Vanish(); });
  // Listeners are called when the fade starts, not when it ends. The key is empty if the view
  // closes before the gift was given.
  OnHatchingComplete(eventKey);
}

void HatchingUI::Vanish() {
  if (transitionParticle) destroy(transitionParticle);
  setOpen(false);
  setMoving(false);
  ItemManager::Instance->isOpeningItem = false;
  if (onFinishClosing) onFinishClosing();
  // Comes last, so `onFinishClosing` still runs while the object is active.
  object->setActive(false);
}

}  // namespace nibbets
