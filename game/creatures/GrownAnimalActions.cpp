/*
 * Starts what a grown creature does with its body and ends it early on request. Walking, jumping,
 * sleeping, eating and idling set the body state first, then hand the work and a completion
 * callback to a controller or an animation. `GetInterrupted` later reads that state to decide
 * which of them has to stop. Body animations pass through `AnimateBody`, which marks the body as
 * Animating unless `bodyStateIsCustomAnimating` says that another action owns the animation. Where
 * two paths could reach the same callback, it is emptied before it is called.
 */
#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics3D.h"
#include "framework/ConsoleListener.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/CreatureTrace.h"
#include "game/creatures/bodies/HoldObjectController.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

// The actions of a creature that walks about, and how each of them is interrupted.
namespace nibbets {
namespace {

constexpr float kJumpSpeed = 10;
constexpr float kAboveHouse = 50;

// Wraps a callback so that only its first call counts: `JumpingController` keeps the callback of a jump that is over, and
// calls it again when `End` follows.
GrownAnimal::Ending AtMostOnce(GrownAnimal::Ending callback) {
  // Copies of a `std::function` copy what it captures, so the callback sits behind a shared
  // pointer and all copies use up the same one. It is emptied before the call, so a callback that
  // comes back here finds nothing left to run.
  return [held = std::make_shared<GrownAnimal::Ending>(std::move(callback))](bool success) {
    if (const auto call = std::exchange(*held, {})) call(success);
  };
}

}  // namespace

using Body = GrownAnimal::ANIMAL_BODY_STATE;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// ---- Walking

void GrownAnimal::WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) {
  constexpr float kNearMesh = 25;
  ChangeBodyState(Body::Moving);
  const auto agent = animalAI->navigation_agent;
  // An agent that has left the mesh is first put on the nearest point within 25 units and
  // restarted there. If there is none, the creature stays where it is and `SetDestination`
  // decides.
  if (agent && !agent->isOnMesh())
    if (const auto near = NavMesh::sample(transform->position(), kNearMesh)) {
      transform->setPosition(near->point);
      agent->setEnabled(false);
      agent->setEnabled(true);
    }
  // Only x and z of the target count: the height comes from a ray cast straight down from y = 50
  // onto the "Background" layer. A target at (3, 7, 2) thus becomes the floor point under (3, 50,
  // 2).
  const auto floor =
      Physics3D::ray({target.x, kAboveHouse, target.z}, {0, -1, 0}, Physics3D::kUnlimited, Layers::mask({"Background"}), Triggers::Skip);
  // No floor or no path ends the walk at once. The state is back to None before the callback hears
  // of the failure, so the callback may start another action.
  if (!floor || !animalAI->SetDestination(floor->point, animate, staticPosition, movementSpeed)) {
    GetInterrupted(false, {});
    ChangeBodyState(Body::None);
    if (callback) callback(false);
    return;
  }
  // A walk without its own animation leaves the body track to the caller, whose animations then
  // must not turn Moving into Animating.
  bodyStateIsCustomAnimating = !animate;
  // The action at the start of the walk is kept so that `EndWalk` can tell whether the creature
  // has taken up another one on the way.
  animalAI->movementCallback = [this, action = animalAI->currentAction(), callback = std::move(callback)](bool success) {
    EndWalk(success, action, callback);
  };
}

void GrownAnimal::EndWalk(bool success, Ref<AIAction> before, const Ending& given) {
  const auto callback = given;  // a copy, since `given` belongs to `movementCallback` and goes with it
  animalAI->movementCallback = {};
  if (const auto agent = animalAI->navigation_agent) agent->resetPath();
  // The walk succeeded, but for an action that is no longer the current one. The old caller gets
  // false, and the body state is left alone since it may belong to the new action.
  if (success && animalAI->currentAction() != before) {
    const auto name = [](const Ref<AIAction>& some) { return some ? some->object->name : "null"; };
    Log::warning("Caught walk callback with different actions. Old: " + name(before) + ", New: " + name(animalAI->currentAction()));
    if (callback) callback(false);
    return;
  }
  bodyStateIsCustomAnimating = false;
  // After a success with a callback the body stays Moving, and the callback chooses the next
  // state. Without a callback nobody would do so, hence None here.
  if (!success || !callback) ChangeBodyState(Body::None);
  if (callback) callback(success);
}

// ---- Jumping

void GrownAnimal::TakePlace(Slot& place, Slot::Completed onComplete) {
  // The slot gets the position from which the creature enters it.
  place.SetUpSlot(this, transform->position(), std::move(onComplete));
  if (place.endSpeechBubble) HideBubble(false);
}

void GrownAnimal::Jump(glm::vec3 endpoint, float, float, bool instantStart, JumpLandingType landingType, Ending completionCallback,
                       Callback landingCallback, const std::string& jumpSoundKey, const std::string& landingSoundKey) {
  // The state is set before the controller starts, so that an interruption finds a jump to end.
  ChangeBodyState(Body::Jumping);
  const auto land = [this, landingSoundKey, landingCallback = std::move(landingCallback)] {
    PlaySound(landingSoundKey);
    if (landingCallback) landingCallback();
  };
  // The body is None before `completionCallback` runs, so a state set by that callback stays.
  // `AtMostOnce` guards the reset too: a late second call would otherwise wipe out the state of
  // the next action.
  const auto end = AtMostOnce([this, completionCallback = std::move(completionCallback)](bool success) {
    ChangeBodyState(Body::None);
    if (completionCallback) completionCallback(success);
  });
  // Without a controller the creature is put at the endpoint directly. Landing and end still
  // follow in the usual order, so callers need no special case; only the jump sound is left out.
  if (!jumpingController) {
    transform->setPosition(endpoint);
    land();
    return end(true);
  }
  jumpingController->JumpToDynamic(endpoint, kJumpSpeed, landingType, false, end, land, instantStart);
  PlaySound(jumpSoundKey);
}

void GrownAnimal::Bounce(int bounceAmount, float speed, float height, Ending completionCallback, float delay, Callback onBounceStart,
                         Callback onBounceEnd) {
  // Unlike `Jump`, this does not wrap the completion with a change to None; the next body state is
  // up to `completionCallback`.
  ChangeBodyState(Body::Jumping);
  if (!completionCallback) completionCallback = [](bool) {};
  jumpingController->Bounce(bounceAmount, speed, height, AtMostOnce(std::move(completionCallback)), delay, std::move(onBounceStart),
                            std::move(onBounceEnd));
}

// ---- Sleeping and eating

void GrownAnimal::Sleep(int time, SleepEnding callback) {
  const auto now = Time::unixSeconds();
  ChangeBodyState(Body::Sleeping);
  // The sleep is given as a span of Unix seconds: with `time` 60 it ends 60 seconds after `now`.
  // The change value is recalculated only after a full sleep, and before the caller is told.
  sleepController->StartSleepFor({now, now + time}, facingDirection, [this, callback = std::move(callback)](bool success, float slept) {
    if (success) CalculateChangeValue();
    if (callback) callback(success, slept);
  });
}

void GrownAnimal::EatFood(const std::string&, Callback callback) {
  ChangeBodyState(Body::Eating);
  SoundManager::PlayRandom(Ref<Transform>(transform), eat01);
  PlayAnimation("food/bodyFrontEat01", false, TrackBody, [this, callback = std::move(callback)] {
    ChangeBodyState(Body::None);
    if (callback) callback();
  });
}

// ---- Giving something away

Ref<CollectibleReward> GrownAnimal::DropCurrency(const std::string& currencyName, int amount, glm::vec3 dropForce, Callback onDropCurrency,
                                                 bool showHintIfNotPickedUp) {
  // Manual makes `IsInterruptible` refuse everything until the animation is over.
  behaviourState = Behaviour::Manual;
  const auto reward =
      HouseCollectables::Instance->SpawnCollectableReward({}, currencyName, amount, false, dropForce, showHintIfNotPickedUp, "", true, true);
  const auto paws = object->get<HoldObjectController>();
  if (paws && reward) paws->AttachObjectToHand(Ref<SceneObject>(reward->object), Hand::Left);
  // The drop is stored in a member since either the end of the animation or an instant
  // `EndAnimation` may carry it out. Whichever comes first takes it with `std::exchange`, so the
  // reward falls once.
  currencyInPaw = [reward, paws, onDropCurrency = std::move(onDropCurrency)] {
    if (paws) paws->RemoveAttachedObject();
    if (reward) reward->StartDropAnimation();
    if (onDropCurrency) onDropCurrency();
  };
  PlayAnimation("interactions/bodyLeftItemTakeout02", false, TrackBody, [this] {
    behaviourState = Behaviour::AI;
    if (const auto drop = std::exchange(currencyInPaw, {})) drop();
  });
  return reward;
}

// ---- Standing about

void GrownAnimal::IdleInPlace(bool loop, float idlingDuration, Ending callback, bool canPlaySpecialAnim) {
  ChangeBodyState(Body::Idle);
  // Must be set before `PlayIdle`: otherwise `AnimateBody` would turn Idle into Animating, and the
  // end of the first animation would report false.
  bodyStateIsCustomAnimating = true;
  idlingTimer = idlingDuration;
  PlayIdle(loop, std::move(callback), canPlaySpecialAnim);
}

void GrownAnimal::PlayIdle(bool loop, Ending callback, bool canPlaySpecialAnim) {
  constexpr int kRare = 10;
  // The cheap conditions come first, so the dice are rolled only for an adult with the console
  // open.
  const bool isSpecial = canPlaySpecialAnim && IsAdult() && ConsoleListener::IsOpen() && Random::range(0, kRare) == 0;
  const auto name = isSpecial ? std::string("idle/bodyFrontLoveQA") : "idle/bodyFrontIdle0" + std::to_string(Random::range(2, 4));
  // The special animation never loops, and once it has played, `special` is false for the rest of
  // this idling. The timer is checked only when an animation completes, so a duration of 0 still
  // plays one animation and then reports true.
  PlayAnimation(name, loop && !isSpecial, TrackBody, [this, loop, callback = std::move(callback), special = canPlaySpecialAnim && !isSpecial] {
    // Another action has taken over the body, so the idling counts as failed and the new state is
    // not touched.
    if (bodyState() != Body::Idle) {
      if (callback) callback(false);
    } else if (idlingTimer > 0) {
      PlayIdle(loop, callback, special);
    } else {
      ChangeBodyState(Body::None);
      if (callback) callback(true);
    }
  });
}

void GrownAnimal::DropInto(glm::vec3 target, Ending callback, float speed) {
  AnalyticsWrapper::TrackEventOnce("Dragged Pet Into The Slot", "Dragged Pet Into The Slot");
  // The callback runs before the check, as it may give the creature an `interactingItem`. Only a
  // creature that is still Dragging and has none falls to the floor.
  const auto arrive = [this, callback = std::move(callback)](bool success) {
    handSpeed = glm::vec3(0);  // a creature that falls from here falls straight down
    if (callback) callback(success);
    // The thing may have ended the stay while the creature was in the air, or ends it now.
    if (success && bodyState() == Body::Dragging && !interactingItem) FallToFloor();
  };
  animalMotor->StartFlightInto(target, arrive, speed);
}

// ---- Animations for others

void GrownAnimal::AnimateBody(AnimationTrack track) {
  // Tracks other than the body, such as the face, leave the state alone, so a creature can change
  // its expression while it walks or sleeps.
  if (track == TrackBody && !bodyStateIsCustomAnimating) ChangeBodyState(Body::Animating);
}

void GrownAnimal::PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete, Progress onProgress) {
  // The state changes before the animation starts; the other way round, it could overwrite a state
  // set by `onComplete`.
  AnimateBody(track);
  Animal::PlayAnimation(name, loop, track, std::move(onComplete), std::move(onProgress));
}

std::shared_ptr<ISpineAnimationsController> GrownAnimal::PlayAnimationUntil(const std::string& name, AnimationTrack track) {
  AnimateBody(track);
  return Animal::PlayAnimationUntil(name, track);
}

void GrownAnimal::PlayAnimationFor(const std::string& name, int time, AnimationTrack track, Callback onComplete) {
  AnimateBody(track);
  Animal::PlayAnimationFor(name, time, track, std::move(onComplete));
}

void GrownAnimal::PlayLoopAnimation(const std::string& name, int loopCount, AnimationTrack track, Callback onComplete) {
  AnimateBody(track);
  Animal::PlayLoopAnimation(name, loopCount, track, std::move(onComplete));
}

// ---- Interruptions

bool GrownAnimal::IsInterruptible(bool isDrag) {
  // Manual wins over all else, and Tutorial comes next, so in a tutorial neither the thing nor the
  // body state is asked. `GetInterrupted` does not ask this method itself; that is up to its
  // callers.
  if (behaviourState == Behaviour::Manual) return false;
  if (behaviourState == Behaviour::Tutorial) return true;
  if (interactingItem && !interactingItem->CanInterrupt(Ref<GrownAnimal>(this), isDrag)) return false;
  switch (bodyState()) {
    case Body::Jumping:
    case Body::Falling:
    // These may be cut short by the player's hand but not by another action.
    case Body::Sleeping: return isDrag;
    case Body::Eating:
    case Body::Dragging: return false;
    default: return true;
  }
}

// Returns a callback for the end of the body's movement. The given callback follows once that has been called and
// `ActionEndEvent` has been raised, in whichever order.
GrownAnimal::Callback GrownAnimal::AfterAction(Callback callback) {
  // Both ends share one `Join`. If the body ends first, `hasOneEnded` turns true and nothing else
  // happens; `ActionEndEvent` then comes second and runs the callback. A third signal finds the
  // callback emptied.
  struct Join {
    Callback callback;
    HandlerToken handler;
    bool hasOneEnded = false;
  };
  const auto join = std::make_shared<Join>();
  join->callback = std::move(callback);
  const auto signal = [this, join] {
    const bool isFirst = !std::exchange(join->hasOneEnded, true);
    if (isFirst) return TraceCreature(*this, " Interrupt Callback Flag Set To True.");
    TraceCreature(*this, " Interrupt Complete.");
    if (const auto call = std::exchange(join->callback, {})) call();
  };
  join->handler = animalAI->ActionEndEvent.add([this, join, signal] {
    // The handler serves one event only. If it stayed, the end of a later action would count as
    // the second signal.
    animalAI->ActionEndEvent.remove(join->handler);
    signal();
  });
  return signal;
}

void GrownAnimal::GetInterrupted(bool instant, Callback callback) {
  TraceCreature(*this, " Getting Interrupted (state: " + std::to_string(static_cast<int>(bodyState())) + ").");
  const Ref<GrownAnimal> self(this);
  // Thing and state are read once, up front, because `Interrupt` below may change both while the
  // switch still has to end what was going on before.
  const auto item = interactingItem;
  const auto state = bodyState();
  const bool endsStay =
      item && (state == Body::Idle || state == Body::Eating || state == Body::Jumping || state == Body::Sleeping || state == Body::Animating);
  // The join has to listen before `Interrupt` is called, or an `ActionEndEvent` raised during that
  // call would be missed and the callback would never run.
  if (endsStay) callback = AfterAction(std::move(callback));
  // An idle body has no movement of its own to end, so the thing itself gets the callback. In the
  // other states the switch below passes it on.
  if (endsStay) item->Interrupt(self, instant, state == Body::Idle ? callback : Callback());

  switch (state) {
    case Body::None:
    case Body::Idle:
      // With `endsStay` the thing already holds the callback; a call here would count as one of
      // the two signals too early.
      if (!endsStay && callback) callback();
      return;
    case Body::Moving: return animalAI->InterruptMovement(instant, std::move(callback));
    case Body::Eating: return EndEating(instant, std::move(callback));
    case Body::Jumping:
      // `End` is also called for an instant interruption when no jump is under way.
      if (jumpingController && (jumpingController->isJumping || instant)) return jumpingController->End(instant, std::move(callback));
      if (callback) callback();
      return;
    case Body::Falling: return animalMotor->InterruptFall(instant, std::move(callback));
    case Body::Sleeping:
      if (sleepController && sleepController->IsSleeping) return sleepController->End(instant, std::move(callback));
      if (callback) callback();  // `sleepController` does not call back for a creature that is awake already
      return;
    case Body::Dragging:
      // The player may have dropped the creature into a place of the thing, and it still flies there. The thing has to know
      // that the end is instant, or it lets the creature jump out again.
      if (instant && item) item->Interrupt(self, true, {});
      return animalMotor->InterruptDrag(instant, std::move(callback));
    case Body::Animating: return EndAnimation(instant, std::move(callback));
    case Body::Communicating:
      throw std::logic_error("AnimalBase - GetInterrupted - Attempted to interrupt in Communicating state. Communication is pending to be reworked");
  }
  throw std::logic_error("AnimalBase - GetInterrupted - body state handling not implemented");
}

void GrownAnimal::EndEating(bool instant, Callback callback) {
  // A gentle interruption lets the current bite finish.
  if (!instant) return WhenOver(skeletonAnimation->state()->current(TrackBody), std::move(callback));
  // `PlayAnimation` may set Animating, so None has to come after it.
  PlayAnimation("idle/bodyFrontIdle01", true, TrackBody);
  ChangeBodyState(Body::None);
  if (callback) callback();
}

void GrownAnimal::EndAnimation(bool instant, Callback callback) {
  const auto state = skeletonAnimation->state();
  if (!instant) {
    // Waits for the lowest track that is playing; with none playing, the callback runs at once.
    for (int track = TrackBody; track <= Track09; ++track)
      if (const auto entry = state->current(track)) return WhenOver(entry, std::move(callback));
    if (callback) callback();
    return;
  }
  state->setEmpty(TrackBody, 0);
  StopAnimationRoutines();
  // An interrupted takeout must not leave the currency in the paw, so the drop that was due at the
  // end of the animation happens now.
  if (const auto drop = std::exchange(currencyInPaw, {})) drop();
  if (callback) callback();
}

void GrownAnimal::WhenOver(Ref<TrackEntry> entry, Callback callback) {
  // Without a callback there is nothing to wait for, so no routine is started.
  if (callback) start(Await(entry, std::move(callback)));
}

// Calls back when the animation has reached its end once more, or when another one has replaced it.
Routine GrownAnimal::Await(Ref<TrackEntry> entry, Callback callback) {
  // Both parameters are taken by value because the routine outlives the call. With 3 completions
  // at the start it waits for the 4th, so a looping animation ends at the close of its current
  // round.
  const int before = entry ? entry->completions() : 0;
  co_await until([entry, before] { return !entry || entry->completions() > before; });
  callback();
}

}  // namespace nibbets
