/*
 * Adds to the grown creature's actions what a kid needs: meals in several steps, sleeps that may
 * count towards growing up, and areas it may not enter. Meals and sleeps are noted in `rounds`,
 * and `CheckGrowth` reads them after loading, after a meal and after story time. Once the kid is
 * ready, a tap or drag answers `growth` instead of the usual handling.
 */
#include "game/creatures/Kid.h"

#include "engine/input/Input.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseAreas.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {
constexpr int kTired = 30;  // a sleep counts towards growing up only if the kid's energy was this low
}  // namespace

using Body = GrownAnimal::ANIMAL_BODY_STATE;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

void Kid::describe(Type<Kid>& type) { type.base<GrownAnimal>().field("growth", &Kid::growth); }

void Kid::Init(const std::string& key) {
  GrownAnimal::Init(key);
  skinController->AddActiveSkin("kid");  // a scarf instead of the baby's nappy
  readyToGrowUp_ = false;
  // `rounds` must be loaded before `CheckGrowth` below reads it.
  rounds.Load(key);
  SetNeedValue(ENERGY, 100);
  SetNeedValue(HUNGER, 100);
  CalculateChangeValue();
  if (dialogController && dialogController->GetBubble() && dialogController->GetBubble()->dialogClick)
    dialogController->GetBubble()->dialogClick->onClickEvent.add(this, &Kid::OnClickDialog);
  CheckGrowth(true);
}

// ---- Eating

void Kid::EatFood(const std::string&, Callback callback) {
  // Kept in a member because the meal runs through `ChewFood` and `EatUp`, and either of them or
  // an interruption may be what ends it.
  onMealEnd = std::move(callback);
  ChangeBodyState(Body::Eating);
  TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
  SoundManager::Play(Ref<Transform>(transform), &eatStart01);
  PlayAnimation("food/bodyFrontEatStart01", false, TrackBody, [this] { ChewFood(); });
}

void Kid::ChewFood() {
  // None means that the meal was broken off during the previous animation.
  if (bodyState() == Body::None) return EndMeal();
  eatSoundObjectLoop = SoundManager::PlayRandom(Ref<Transform>(transform), eat01, true);
  PlayLoopAnimation("food/bodyFrontEat01", kBites, TrackBody, [this] { EatUp(); });
}

void Kid::EatUp() {
  // The looping sound stops before the state is checked, so a meal that was broken off falls
  // silent too.
  if (eatSoundObjectLoop) eatSoundObjectLoop->Stop();
  if (bodyState() == Body::None) return EndMeal();
  ChangeNeedValue(HUNGER, 100);
  SoundManager::Play(Ref<Transform>(transform), &eatEnd01);
  PlayAnimation("food/bodyFrontEatEnd01", false, TrackBody, [this] {
    // The meal counts only when the last animation is complete. Growth is checked last, after the
    // caller has heard that the meal is over.
    rounds.Eat();
    ChangeBodyState(Body::None);
    EndMeal();
    CheckGrowth(false);
  });
}

void Kid::EndMeal() {
  // Emptied before the call, so a second `EndMeal` does nothing and the callback may start a new
  // meal.
  if (const auto callback = std::exchange(onMealEnd, {})) callback();
}

void Kid::GetInterrupted(bool instant, Callback callback) {
  // Has to be read before the base class sets the body to None.
  const bool leavesMeal = instant && bodyState() == Body::Eating;
  if (leavesMeal) {
    // The chain of animations is stopped first, so that it does not go on to the next step of the
    // meal.
    StopAnimationRoutine(TrackBody);
    if (eatSoundObjectLoop) eatSoundObjectLoop->Stop();
  }
  GrownAnimal::GetInterrupted(instant, std::move(callback));
  if (leavesMeal) EndMeal();
}

// ---- Sleeping

void Kid::Sleep(int time, SleepEnding callback) {
  TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
  const auto now = Time::unixSeconds();
  ChangeBodyState(Body::Sleeping);
  // Decided before the sleep, while energy still shows how tired the kid was: 30 counts, 31 does
  // not, and neither does a sleep without a meal.
  const bool countsCycle = GetNeedValue(ENERGY) <= kTired && rounds.didEat;
  if (countsCycle) rounds.FallAsleep(time);
  PlayAnimation("emotions/faceEmpty01", false, TrackFace);
  sleepController->StartSleepFor({now, now + time}, facingDirection, [this, countsCycle, callback = std::move(callback)](bool success, float slept) {
    if (success && countsCycle) {
      rounds.Sleep();
      CalculateChangeValue();
    } else {
      rounds.WakeEarly();
    }
    if (callback) callback(success, slept);
  });
}

// ---- Walking

void Kid::WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) {
  const bool isAllowed = !HouseAreas::Instance || HouseAreas::Instance->CheckHouseAreaAccessibility(Ref<GrownAnimal>(this), target);
  // Food is exempt from the area check, so a kid can reach its meal anywhere.
  if (isAllowed || interactingItem.as<Food>()) return GrownAnimal::WalkTo(target, std::move(callback), animate, staticPosition, movementSpeed);
  Log::warning(object->name + " tried to access area unreachable by it: (" + std::to_string(target.x) + ", " + std::to_string(target.y) + ", " +
               std::to_string(target.z) + ")");
  ChangeBodyState(Body::None);
  if (callback) callback(false);
}

// ---- Growing up

void Kid::CheckGrowth(bool checkEat) {
  // With `checkEat` enough rounds alone do not do; the kid must have eaten as well.
  if (!StoryTimeManager::IsPlaying() && rounds.AreEnough() && (!checkEat || rounds.didEat)) GrowUpStart();
}

void Kid::GrowUpStart() {
  if (behaviourState == Behaviour::Manual) return;
  // Story time puts growing up off, and the retry passes through all checks again.
  if (StoryTimeManager::IsPlaying()) return growth.CallLater(*this, [this] { GrowUpStart(); });
  readyToGrowUp_ = true;
  growth.Call(*this, [this] { GrowUpStart(); });
}

void Kid::EndStoryTime() {
  // The base class goes first, since `CheckGrowth` does nothing while a story is playing.
  GrownAnimal::EndStoryTime();
  CheckGrowth(false);
}

// ---- Touches

// The second of two quick taps must not open the box that now lies where the kid has stood.
void Kid::OnClickStart(glm::vec3 place) {
  if (!IsReady()) return;
  Input::noteTap(glm::vec2(place));
  growth.Answer(*this);
}

void Kid::OnDragStart(glm::vec3 touchPos) {
  // A kid that is ready is not picked up, so no drag begins.
  if (IsReady()) return growth.Answer(*this);
  GrownAnimal::OnDragStart(touchPos);
}

// A tap on the speech bubble counts as a tap on the kid.
void Kid::OnClickDialog(glm::vec2 place) { OnClickStart({place, 0}); }

}  // namespace nibbets
