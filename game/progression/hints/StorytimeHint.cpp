/*
 * Keeps a star that pulses, checks its price and reports a press to its owner. `Init` gathers the
 * prices in currency and listens for changes in the purse and the creatures; each change runs
 * `EvaluatePrice`, which updates the sparkle and preloads a story that can be paid for. `Show` and
 * `Hide` switch the star, its collider and the sparkle together. The tutorial's variant adds a
 * hand that appears after a wait.
 */
#include "game/progression/hints/StorytimeHint.h"

#include "engine/motion/TweenMaker.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/CraftedItemPrice.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

using PriceKind = StoryTimePriceRequirementType;
constexpr glm::vec3 kSparklePlace{0, 0.8f, -0.1f};

Ref<StoryTimeScriptableObject> StoryOf(const std::string& key) {
  return StoryTimeManagerData::Instance ? StoryTimeManagerData::Instance->GetStoryTime(key) : Ref<StoryTimeScriptableObject>();
}

}  // namespace

// `StKey` has to be set first, since `EvaluatePrice` finds the story by it.
void StorytimeHint::Init(Interaction interaction, float seconds, const std::string& st) {
  StKey = st;
  // Up to a tenth longer or shorter, so 0.8 becomes 0.72 to 0.88 and stars shown together seldom
  // pulse in step.
  animationTime += animationTime * Random::range(-0.1f, 0.1f);
  child->transform->setLocalScale(0);
  if (const auto story = StoryOf(st))
    for (auto& price : story->price)
      if (price.type == PriceKind::Currency) prices.emplace_back(price.value);
  // Nothing sparkles yet, as `IsShown` is still false; the base `Init` may call `Show`, which
  // checks the price again.
  EvaluatePrice();
  CurrencyManager::OnCurrencyUpdated.add(this, &StorytimeHint::EvaluatePrice);
  AnimalManager::OnAnimalStateChanged.add(this, &StorytimeHint::EvaluatePrice);
  PressableHint::Init(std::move(interaction), seconds);
}

void StorytimeHint::Show() {
  if (StoryHidesHints()) return Hide();
  child->setActive(true);
  // A repeated `Show` leaves a running pulse alone instead of making it jump back to scale 1.
  if (!pulse.isRunning()) {
    child->transform->setLocalScale(1);
    pulse = tween(child).scaleTo(animationSize, animationTime).ease(Ease::InOutSine).thereAndBack();
  }
  boxCollider->setSize(colliderSize);
  SetShown(true);
  GetEvaluatePrice();
}

void StorytimeHint::Hide() {
  boxCollider->setSize(glm::vec2(0));
  pulse.cancel();
  child->transform->setLocalScale(0);
  child->setActive(false);
  SetShown(false);
  ShowBuyable(false);
}

void StorytimeHint::OnHintPress() {
  // The star stays in sight while the owner decides, and an answer of true does not remove it
  // here.
  if (!SomethingIsDragged()) Interact(false);
}

void StorytimeHint::RemoveLock(float animTime, const std::function<void()>& OnComplete) {
  tween(lockGraphic).moveLocalYTo(lockGraphic->transform->position().y - 1, animTime);
  // The callback hangs on the fade, which takes as long as the move.
  tween(lockGraphic).colourTo({1, 1, 1, 0}, animTime).onComplete([OnComplete] {
    if (OnComplete) OnComplete();
  });
}

// ---- The price

void StorytimeHint::EvaluatePrice() {
  if (GetEvaluatePrice() && StoryTimeManager::Instance) StoryTimeManager::Instance->AddStoryTimeToPreloader(StKey, LoadPriority::Low);
}

bool StorytimeHint::GetEvaluatePrice() {
  enoughCurrency = CanPay() && HasCraftedItems();
  ShowBuyable(enoughCurrency && IsShown);
  return enoughCurrency;
}

bool StorytimeHint::CanPay() const {
  // Without a price in currency this is true, so a story priced only in items depends on
  // `HasCraftedItems`.
  return std::all_of(prices.begin(), prices.end(), [](auto& price) {
    return CurrencyManager::Instance && CurrencyManager::Instance->GetCurrencyAmount(price.currency.name) >= price.amount;
  });
}

// A price in drawings can always be paid: a player without a drawing gets one when the story opens.
bool StorytimeHint::HasCraftedItems() const {
  const auto story = StoryOf(StKey);
  return !story || std::all_of(story->price.begin(), story->price.end(), [](auto& price) {
    if (price.type != PriceKind::CraftedItem) return true;
    const auto wanted = CraftedItemPrice::Guess(price.value);
    return wanted.type == ItemType::Drawing || !wanted.Offers().empty();
  });
}

void StorytimeHint::ShowBuyable(bool buyable) {
  if (!buyable) {
    TutorialManager::Tell(&TutorialManager::HideClickStoryHintAt, Ref<Transform>(transform));
    if (buyableParticles) buyableParticles->stop();
    return;
  }
  TutorialManager::Tell(&TutorialManager::ShowClickStoryHint, Ref<Transform>(transform));
  const auto prefab = HintManager::Instance ? HintManager::Instance->buyableParticlesPrefab : Ref<SceneObject>();
  // Made the first time the star can be paid for, and from then on only stopped and played again.
  if (!buyableParticles && prefab) {
    const auto made = instantiate(prefab, transform);
    made->transform->setLocalPosition(kSparklePlace);
    buyableParticles = made->get<ParticleSystem>();
  }
  if (buyableParticles) buyableParticles->play();
}

void StorytimeHint::describe(Type<StorytimeHint>& type) {
  using Self = StorytimeHint;
  type.base<PressableHint>().field("child", &Self::child).field("boxCollider", &Self::boxCollider).field("starPosition", &Self::starPosition);
  type.field("lockGraphic", &Self::lockGraphic).field("animationTime", &Self::animationTime).field("colliderSize", &Self::colliderSize);
}

// ---- The first story

void TutorialStoryTimeHint::Show() {
  StorytimeHint::Show();
  handWait.stop();
  // Hiding does not stop the wait, so `IsShown` is checked when it ends; a new `Show` starts it
  // afresh.
  handWait = after(TutorialManager::storyHintTimeOut, [this] {
    if (IsShown) TutorialManager::Tell(&TutorialManager::ShowStoryHint, Ref<Transform>(transform));
  });
}

void TutorialStoryTimeHint::OnHintPress() {
  // Checked before the hand is hidden, so that a press during a drag changes nothing.
  if (SomethingIsDragged()) return;
  TutorialManager::Tell(&TutorialManager::HideStoryHint);
  Interact(false);
}

}  // namespace nibbets
