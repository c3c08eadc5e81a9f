/*
 * Runs the bar that shows the player's stars against the number needed for the next reward. Stars
 * fly to the bar, and the first to arrive starts a slide to the current amount. A full bar pays
 * one reward, empties and slides again until the rest fits. `valueDescr` holds the current slide,
 * and `AnimateCurrencyBarValue` cancels it before starting another. Apart from this, the bar
 * offers stars for an advertisement and shows a hint when the timer of the shop's gift has run
 * out.
 */
#include "game/house/windows/CurrencySlider.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/UIManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/windows/InventoryItemUI.h"
#include "game/house/windows/ShopUI.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {
namespace {

constexpr float kFullSlide = 0.3f;  // seconds
constexpr float kSlide = 0.4f;
constexpr float kSpreadTime = 6 * 0.15f;
constexpr float kLongestSpread = 3;  // stars that start close to the bar spread for at most this many times `kSpreadTime`
constexpr float kFlightTime = 0.7f;
constexpr float kFullTurn = 6.2831855f;
constexpr int kBehindWindows = 10;
constexpr float kNearCanvas = 0.15f;  // stars that start this close to the bar's depth come from a window, not from the house
constexpr float kHintDelay = 0.3f;

// Does nothing while the hatching view is open: the particles would be seen through that view.
void Sparkle(const Ref<ParticleSystem>& particles) {
  if (particles && !HatchingUI::IsOpen()) particles->play();
}
void StopSparkling(const Ref<ParticleSystem>& particles) {
  if (particles) particles->stop();
}

}  // namespace

void CurrencySlider::onCreated() { Instance.claim(this); }

void CurrencySlider::onStarted() {
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add(this, &CurrencySlider::OnSceneTransition);
  SetCurrencyItem(mainCurrency.name, ItemType::Currency, false);
  ShowFirstValue();
  StopSparkling(sliderFillParticle);
  UpdateSliderEndPoint();
  // Until this is set, `onEnabled` does nothing, because the bar has no maximum or value to
  // compare with before `ShowFirstValue`.
  isSetUp = true;
  CatchUp();
  after(kHintDelay, [this] {
    // The bar may have been hidden and shown again during the delay, in which case `onEnabled` has
    // already fetched the timer.
    if (!freeRewardTimer) InitFreeRewardHint();
  });
}

// Leaves out the stars that were won in a mini-game, since they are about to fly into the bar.
void CurrencySlider::ShowFirstValue() {
  const auto& currencies = *CurrencyManager::Instance;
  SetCurrencyBarMaxValue(static_cast<float>(currencies.GetNeededStarsForNextReward()));
  SetCurrencyBarValue(static_cast<float>(currencies.GetCollectedStarsDisplayed()));
}

// Slides the bar to the player's stars if it shows too few, and gives a reward that is due. This is needed because no stars fly
// while the bar is hidden, and because the game may have been closed just before a full bar gave its reward.
void CurrencySlider::CatchUp() {
  const auto& currencies = *CurrencyManager::Instance;
  if (currencies.HasCoinsToAnimate() && SceneTransitionManager::Instance->IsTransitionActive()) return;  // `OnSceneTransition` lets the stars fly
  const float stars = currencies.GetStarsCollected();
  // The first test is needed for a bar that already shows 10 of 10 stars: the second finds no
  // difference there, yet the reward is still due.
  if (stars >= static_cast<float>(currencies.GetNeededStarsForNextReward()) || stars > currencySlider->value()) AnimateCurrencyBarValue();
}

void CurrencySlider::onEnabled() {
  if (!isSetUp) return;
  CatchUp();
  InitFreeRewardHint();
}

void CurrencySlider::OnSceneTransition(TransitionState state) {
  // Zero stands for "no place given", which `AnimateStars` replaces by the middle of the view.
  if (state == TransitionState::AnimateInDone) AnimateStars(glm::vec3(0));
}

Ref<SceneObject> CurrencySlider::SetCurrencyItem(const std::string& key, ItemType type, bool) {
  const auto item = currencySlot->get<InventoryItemUI>();
  item->SetCurrencyName(key);
  item->Init(type, currencySlot->transform->siblingIndex(), glm::vec2(0));
  return currencySlot;
}

// ---- Sliding

void CurrencySlider::UpdateSliderEndPoint() {
  if (!currencySlider || !sliderFillParticle) return;
  // Keeps the particles at the end of the fill: on a bar 200 wide with a share of 0.25 they sit at
  // x = 50. The flying stars aim at the same point.
  UiRect::of(sliderFillParticle->object)->setAnchoredPosition({fillRect->width() * currencySlider->share(), 0});
}

void CurrencySlider::ShowValue(float value) {
  SetCurrencyBarValue(value);
  UpdateSliderEndPoint();
}

void CurrencySlider::AnimateCurrencyBarValue() {
  // Ends a slide that is still running, so that two slides never set the value at once.
  valueDescr.cancel();
  const int neededStars = CurrencyManager::Instance->GetNeededStarsForNextReward();
  const float starsCollected = CurrencyManager::Instance->GetStarsCollected();
  // With 25 stars and 10 needed each time, the bar fills and pays twice, leaving 15 and then 5,
  // and a last slide stops at 5. Exactly 10 of 10 is not too much; `FinishSlide` pays for that
  // case.
  const bool isTooMuch = starsCollected > static_cast<float>(neededStars);
  // `StoryTimeDataConverter` may have changed the number of needed stars since the bar was set up.
  SetCurrencyBarMaxValue(static_cast<float>(neededStars));

  Sparkle(sliderFillParticle);
  const float target = isTooMuch ? currencySlider->maximum() : starsCollected;
  valueDescr = tween(object).value(currencySlider->value(), target, isTooMuch ? kFullSlide : kSlide, [this](float value) { ShowValue(value); });
  // The callback uses the amounts read when the slide began, so the reward costs the number of
  // stars that the bar was showing as its maximum.
  valueDescr.ease(Ease::OutCubic).onComplete([=, this] {
    if (!isTooMuch) return FinishSlide(starsCollected, neededStars);
    GiveReward(neededStars);
    AnimateCurrencyBarValue();
  });
}

void CurrencySlider::FinishSlide(float starsCollected, int neededStars) {
  SetCurrencyBarValue(starsCollected);
  StopSparkling(sliderFillParticle);
  // Reached with a full bar only when the stars match the needed number exactly, since any surplus
  // takes the other path.
  if (starsCollected >= static_cast<float>(neededStars)) GiveReward(neededStars);
  UpdateSliderEndPoint();
  auto& currencies = *CurrencyManager::Instance;
  valueDescr = {};
  // After an exact 10 of 10, the reward has set both the stars and the bar to 0, so the sliding
  // ends here. A negative number of stars is compared as 0.
  if (std::max(currencies.GetStarsCollected(), 0.0f) != currencySlider->value()) AnimateCurrencyBarValue();  // more stars have come during the slide
}

void CurrencySlider::GiveReward(int neededStars) {
  auto& currencies = *CurrencyManager::Instance;
  StopSparkling(sliderFillParticle);
  Sparkle(rewardCurrencyEarnedParticle);
  SetCurrencyBarValue(0);
  currencies.ChangeCurrency(currencies.rewardCurrency.name, 1, true);
  // Takes away only what the reward costs, so surplus stars remain for the next slide.
  currencies.ChangeCurrency(currencies.starCurrency.name, -neededStars, false);
  SoundManager::Play(&currencyRewardIsGeneratedSound);
  // Read again after the payment, because the next reward may need a different number of stars.
  SetCurrencyBarMaxValue(static_cast<float>(currencies.GetNeededStarsForNextReward()));
  UpdateSliderEndPoint();
}

// ---- Flying stars

glm::vec3 CurrencySlider::MiddleOfView() const {
  const auto middle = Camera::main()->viewportToWorld({0.5f, 0.5f, 0});
  // With the depth of the bar itself, `AnimateStars` does not count these stars as coming from the
  // house, and `onFrame` leaves their sorting order alone.
  return {middle.x, middle.y, sliderFillParticle->transform->position().z};
}

void CurrencySlider::AnimateStars(glm::vec3 pos) {
  const int count = CurrencyManager::Instance->GetCoinsToAnimate();
  if (count <= 0 || !object->isActiveInHierarchy()) return;
  if (pos == glm::vec3(0)) pos = MiddleOfView();
  const auto picture = starCurrency.Icon();
  const bool isFromHouse = std::abs(pos.z - sliderFillParticle->transform->position().z) > kNearCanvas;
  for (int i = 0; i < count; ++i) {
    // A single star gets radius 0 and does not swerve. Ten stars spread by up to sqrt(9) / 3 = 1
    // unit, so larger groups take more room.
    const float radius = Random::range(0.0f, std::sqrt(static_cast<float>(count - 1))) / 3;
    const float angle = Random::range(0.0f, kFullTurn);
    const float depth = Random::range(0.0f, 0.01f);
    const auto star = instantiate(starUITemplate, pos, glm::quat(1, 0, 0, 0), transform->root());
    if (const auto renderer = star->get<SpriteRenderer>()) {
      renderer->sprite = picture;
      renderer->sortingOrder = flyingCurrencySortingID;
      if (isFromHouse) starsOfHouse.push_back(renderer);
    }
    VisualBack(star, sliderFillParticle->transform, sliderFillParticle->transform->position(),
               {radius * std::sin(angle), radius * std::cos(angle), depth}, [bar = Ref<CurrencySlider>(this)] {
                 // The flight can outlast the bar, so the callback checks its reference before
                 // using it.
                 if (bar) bar->ReceiveStar();
               });
  }
}

void CurrencySlider::onFrame() {
  currencySoundTimer += Time::delta();
  // Stars are destroyed after they arrive; their empty references have to go before the loop below
  // follows them.
  std::erase_if(starsOfHouse, [](auto& star) { return !star; });
  const bool isWindowOpen = UIManager::Instance && UIManager::Instance->GetActiveWindow();
  // Set in each frame, so that stars already in flight go behind a window that opens and come
  // forward again when it closes.
  for (auto& star : starsOfHouse) star->sortingOrder = isWindowOpen ? kBehindWindows : flyingCurrencySortingID;
}

// Moves the object in three steps: it grows from nothing while drifting aside by `posDifference`,
// flies to the bar, then calls `OnReachSlider` and shrinks away before it is destroyed.
void CurrencySlider::VisualBack(Ref<SceneObject> visual, Ref<Transform> followTransform, glm::vec3 toPos, glm::vec3 posDifference,
                                std::function<void()> OnReachSlider) {
  const auto from = visual->transform->position();
  visual->transform->setLocalScale(0);
  if (const auto renderer = visual->get<SpriteRenderer>(); renderer && HatchingUI::IsOpen()) renderer->sortingOrder = kBehindWindows;

  const float distance = glm::length(toPos - from);
  // Compares the path left after the swerve with the direct one. For a star 0.2 from the bar that
  // swerves 1 unit sideways the ratio is about 5.1, capped at 3, so it spreads for 2.7 seconds; a
  // distant star takes about 0.9. At distance 0 the ratio is 1, which avoids dividing by zero.
  const float detour = distance > 0 ? std::min(glm::length(toPos - from - posDifference) / distance, kLongestSpread) : 1;
  const float time = detour * kSpreadTime;
  tween(visual).moveTo(from + posDifference, time).ease(Ease::InOutQuad);
  // Lasts as long as the drift above, so the flight starts when both are done.
  tween(visual).scaleTo(1 / transform->worldScale().x, time).ease(Ease::OutCubic).onComplete([=] {
    // Following the transform keeps the star on target while the end of the fill moves. `toPos` is
    // the goal only if there is nothing to follow.
    auto flight = followTransform ? tween(visual).moveTo(followTransform, kFlightTime) : tween(visual).moveTo(toPos, kFlightTime);
    flight.ease(Ease::InOutSine).onComplete([=] {
      OnReachSlider();
      tween(visual).scaleTo(0, 0.1f).ease(Ease::InExpo).onComplete([visual] { destroy(visual); });
    });
  });
}

// Many stars arrive one after the other. The first one starts the slide, which already goes to the full new amount.
void CurrencySlider::ReceiveStar() {
  // A running slide is left alone. Stars that are added meanwhile are noticed by `FinishSlide`,
  // which then slides once more.
  if (!valueDescr.isRunning()) AnimateCurrencyBarValue();
  PlayCurrencyCollectionSound();
}

void CurrencySlider::PlayCurrencyCollectionSound() {
  // Stars that land close together share one sound. `onFrame` adds up the time since the last one.
  if (currencySoundTimer <= CURRENCY_SOUND_TIMEOUT) return;
  SoundManager::Play(&currencyFliesToBarSound);
  currencySoundTimer = 0;
}

// ---- Stars for an advertisement

void CurrencySlider::onPhysicsStep() {
  if (GetCoinsButton) GetCoinsButton->setActive(RewardedAd::IsOffered());
}

void CurrencySlider::onPointerClick(const PointerEvent&) {
  // Checks the offer again at the click, because `onPhysicsStep` only shows or hides the button.
  if (houseWatchAdUI && !houseWatchAdUI->isOpen() && RewardedAd::IsOffered()) houseWatchAdUI->Open();
}

// ---- The hint that the shop has a gift

void CurrencySlider::UpdateFreeRewardHint() {
  // Without a timer, a visible bar tries to fetch one first. A hidden bar without a timer does
  // nothing.
  if (freeRewardTimer || !object->isActiveInHierarchy())
    UpdateFreeRewardHintInternal();
  else
    InitFreeRewardHint();
}

void CurrencySlider::InitFreeRewardHint() {
  // If there is no timer yet, the field stays empty and the next call tries again.
  if (!freeRewardTimer) freeRewardTimer = TimerManager::Instance->GetTimer(ShopUI::freeRewardTimerKey);
  if (freeRewardTimer && !freeRewardTimer->IsDone()) WaitForFreeRewardEnd();
  UpdateFreeRewardHintInternal();
}

void CurrencySlider::UpdateFreeRewardHintInternal() {
  if (!freeRewardTimer || !shopFreeRewardHint) return;
  const auto animator = shopFreeRewardHint->get<Animator>();
  if (freeRewardTimer->IsDone()) {
    if (animator) {
      // "Rightside" is true in every scene except the house.
      animator->setBool("Rightside", Scenes::active() != SceneTransitionManager::HOUSE_SCENE_NAME);
      animator->setBool("Show", true);
    }
    freeRewardRoutine.stop();
  } else if (shopFreeRewardHint->isActiveInHierarchy()) {
    if (animator) animator->setBool("Show", false);
    WaitForFreeRewardEnd();
  }
}

// Routines do not run on a hidden bar, so `onEnabled` checks the timer again when the bar is shown.
void CurrencySlider::WaitForFreeRewardEnd() {
  // `InitFreeRewardHint` can come here twice in a row, directly and through
  // `UpdateFreeRewardHintInternal`. Stopping the old routine first leaves only one call waiting.
  freeRewardRoutine.stop();
  if (isActive()) freeRewardRoutine = after(static_cast<float>(freeRewardTimer->GetTimeLeft()), [this] { UpdateFreeRewardHintInternal(); });
}

void CurrencySlider::describe(Type<CurrencySlider>& type) {
  using C = CurrencySlider;
  type.field("mainCurrency", &C::mainCurrency).field("starCurrency", &C::starCurrency).field("currencySlider", &C::currencySlider);
  type.field("currencySlot", &C::currencySlot).field("sliderFillParticle", &C::sliderFillParticle);
  type.field("rewardCurrencyEarnedParticle", &C::rewardCurrencyEarnedParticle).field("fillRect", &C::fillRect);
  type.field("currencyRewardIsGeneratedSound", &C::currencyRewardIsGeneratedSound);
  type.field("currencyFliesToBarSound", &C::currencyFliesToBarSound).field("starUITemplate", &C::starUITemplate);
  type.field("flyingCurrencySortingID", &C::flyingCurrencySortingID).field("mainCurrencyRect", &C::mainCurrencyRect);
  type.field("shopFreeRewardHint", &C::shopFreeRewardHint).field("houseWatchAdUI", &C::houseWatchAdUI);
  type.field("GetCoinsButton", &C::GetCoinsButton);
}

}  // namespace nibbets
