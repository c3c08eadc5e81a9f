/*
 * Runs the life of a reward in the house, from its appearance to its pickup. One `Init` builds a
 * record, registers it and saves the list; the other takes over a saved record and drops it at
 * once. Until `Drop` runs, the body is held still and the pickup clock stands. A tap or the
 * expired clock then leads to `CollectReward`, which credits the currency, takes the reward off
 * the list and destroys the object. The record's position, not the moving transform, is what
 * counts as the reward's place during a slide.
 */
#include "game/house/purse/CollectibleReward.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/input/Input.h"
#include "engine/motion/TweenMaker.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

// Freezes the body, so that the reward stays where it was put until `Drop` releases it.
void CollectibleReward::onCreated() {
  rb = object->get<Body3D>();
  if (depthScaler) depthScaler->setEnabled(false);
  rb->setKinematic(true);
  rb->usesGravity = false;
}

// Writes into the record, so `data` must be set first. A key that the table lacks is still stored,
// but leaves both pictures empty.
void CollectibleReward::SetCurrency(const std::string& key) {
  data->key = key;
  const auto* currency = CurrencyManagerData::GetValue(key);
  spriteRenderer->sprite = currency ? currency->sprite : nullptr;
  spriteBorderRenderer->sprite = currency ? currency->spriteBorder : nullptr;
}

void CollectibleReward::Init(const std::string& currencyName, int amount, bool startInvisible, glm::vec3 force, bool showHintIfNotPickedUp,
                             const std::string& id, bool expires, bool dropAnimated) {
  data = std::make_shared<CollectibleData>(
      CollectibleData{CollectibleType::Currency, transform->position(), currencyName, amount, showHintIfNotPickedUp, id, expires, dropAnimated});
  // Remembered before the scale may become 0 below, because `StartDropAnimation` grows the reward
  // back to this size.
  scale = transform->localScale();
  dropForce = force;
  SetCurrency(currencyName);
  // Joins the house's list before that list is saved, so that the new reward is part of it.
  HouseManager::Instance->AddCollectable(this);
  if (startInvisible) transform->setLocalScale(0);
  HouseManager::Instance->SaveCollectableItems();
  StartPulsating();
}

void CollectibleReward::Init(CollectibleRecord record) {
  data = std::move(record);
  scale = transform->localScale();
  SetCurrency(data->key);
  // Must come before `Drop`, which copies the transform's position into the record and would
  // otherwise overwrite the saved place.
  transform->setPosition(data->position);
  dropForce = glm::vec3(0);
  Drop(false);
  CheckForPlayableHint();
  StartPulsating();
}

// ---- Appearing and falling

void CollectibleReward::StartDropAnimation() {
  // Only a reward that started invisible has scale 0 and grows first; others drop at once.
  if (transform->localScale() != glm::vec3(0)) return Drop(true);
  tween(transform).scaleTo(scale, 0.1f).onComplete([this] { Drop(true); });
}

void CollectibleReward::Drop(bool save) {
  // Without `dropAnimated` the body stays frozen and the reward simply rests at its place.
  if (data->dropAnimated) {
    if (depthScaler) depthScaler->setEnabled(true);
    rb->setKinematic(false);
    rb->usesGravity = true;
    rb->addVelocity(dropForce);
  }
  // This is the place where the fall begins, not where the reward lands.
  data->position = transform->position();
  const double playTime = *SavedData::total_play_time;
  // The time of the last sound is shared by all rewards, so several that drop within the timeout
  // make one sound. With a sound at 10.0, a drop at 10.2 is silent and one at 10.3 or later may
  // sound.
  if (playTime >= *lastDropSoundTime + DROP_SOUND_TIMEOUT) {
    SoundManager::Play(transform, &spawnSound);
    lastDropSoundTime = playTime;
  }
  if (save) HouseManager::Instance->SaveCollectableItems();
  // The time until automatic pickup starts here, not at `Init`.
  currentPickUpTime = 0;
  countTime = true;
}

// Fades the outline to transparent and back, 0.9 seconds each way.
void CollectibleReward::StartPulsating() { tween(spriteBorderRenderer).colourTo({1, 1, 1, 0}, 0.9f).ease(Ease::InOutSine).thereAndBack(); }

void CollectibleReward::StartFadeInAnimation(float animationTime) {
  SetMaterialAlpha(0);
  tween(spriteRenderer).fadeTo(1, animationTime);
}

void CollectibleReward::StartSlideInAnimation(glm::vec3 positionToSlideInFrom, float animationTime) {
  // The target goes into the record before the transform moves away, so that a save during the
  // slide keeps the resting place.
  data->position = transform->position();
  transform->setPosition(positionToSlideInFrom);
  slide = tween(transform).moveTo(data->position, animationTime);
}

// ---- Picking up

// Hides the collectible while a story plays.
void CollectibleReward::StayOutOfStories() {
  const bool isPlaying = StoryTimeManager::IsPlaying();
  // Acts only when a story starts or ends, and leaves the pictures alone in all other frames.
  if (isPlaying == isInStory) return;
  isInStory = isPlaying;
  for (auto& picture : {spriteRenderer, spriteBorderRenderer}) picture->setEnabled(!isInStory);
}

void CollectibleReward::onFrame() {
  StayOutOfStories();
  // Frames may come before `Init` has set the record.
  if (!data || !data->expires || !countTime) return;
  currentPickUpTime += Time::delta();
  // The clock runs on during a story, but the pickup waits. If the 15 seconds end in mid-story,
  // the reward is collected in the first frame after it.
  if (currentPickUpTime < timeToAutomaticPickup || StoryTimeManager::IsPlaying()) return;
  countTime = false;
  CollectReward();
}

void CollectibleReward::OnTap() {
  Input::noteTap(TouchedPlace());
  CollectReward();
}

// May be called twice in one frame, by two fingers or by a finger and the automatic pickup. Only the first call counts.
void CollectibleReward::CollectReward() {
  if (std::exchange(collected, true)) return;
  SoundManager::Instance->PlayOneShot(&clickSound);
  MakeParticles();
  if (TutorialManager::Instance) TutorialManager::Instance->HideCollectableHint();
  const auto& stars = HouseCollectables::Instance->rewardStarCurrency.name;
  // Stars take their own way because they fly from this place into the star bar. The `false` below
  // keeps a pickup from counting towards the price of the next reward.
  if (data->key == stars)
    CurrencyManager::Instance->AddCoins(data->amount, transform->position());
  else
    CurrencyManager::Instance->ChangeCurrency(data->key, data->amount, false);
  // Taken off the list before the list is saved; otherwise the saved list would still hold a
  // reward that has already been paid out.
  HouseManager::Instance->RemoveCollectable(this, false);
  destroy(Ref<SceneObject>(object));
  HouseManager::Instance->SaveCollectableItems();
  AnalyticsWrapper::TrackEventOnce(COLLECTED_CURRENCY_SAVEDATA_KEY, COLLECTED_CURRENCY_SAVEDATA_KEY);
}

void CollectibleReward::MakeParticles() {
  // The particle object is optional; without it, or without a particle system on it, there is no
  // burst.
  const auto burst = particle ? instantiate(particle, transform->position(), glm::quat(1, 0, 0, 0)) : Ref<SceneObject>();
  const auto system = burst ? burst->get<ParticleSystem>() : Ref<ParticleSystem>();
  if (!system) return;
  if (spriteRenderer->sprite) system->material().setMainTexture(spriteRenderer->sprite->texture);
  // The extra half second lets the last particles fade: a system of 2 seconds is destroyed after
  // 2.5.
  destroy(burst, system->duration + 0.5f);
}

void CollectibleReward::CheckForPlayableHint() {
  // A wait that is already running is kept, so repeated calls neither restart it nor show the hint
  // twice.
  if (!data->showHintIfNotPickedUp || hintWait.isRunning()) return;
  hintWait = after(TutorialManager::currencyHintTimeOut, [this] {
    if (TutorialManager::Instance) TutorialManager::Instance->ShowCollectableHint(transform);
  });
}

void CollectibleReward::describe(Type<CollectibleReward>& type) {
  using Self = CollectibleReward;
  type.field("particle", &Self::particle).field("clickSound", &Self::clickSound).field("spawnSound", &Self::spawnSound);
  type.field("spriteRenderer", &Self::spriteRenderer).field("spriteBorderRenderer", &Self::spriteBorderRenderer);
  type.field("depthScaler", &Self::depthScaler).base<Tappable>();
}

}  // namespace nibbets
