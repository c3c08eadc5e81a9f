/*
 * Moves a creature along an arc, or up and down on the spot, in step with its body animations. The
 * three jump methods fill an `Arc` for `Begin`, which drops the old routines and starts `Jump`:
 * run-up, flight, landing, then `Finish`. `Bounce` starts `Bouncing`, with `UpAndDown` running
 * beside it for the height, and reaches `Finish` too. Both kinds share the callbacks, `isJumping`
 * and `currentJump`.
 */
#include "game/creatures/bodies/JumpingController.h"

#include "game/creatures/bodies/Smoke.h"

namespace nibbets {

void JumpingController::describe(Type<JumpingController>& type) {
  using J = JumpingController;
  type.field("jumpStartLeftRefs", &J::jumpStartLeftRefs).field("jumpStartRightRefs", &J::jumpStartRightRefs);
  type.field("jumpFlyLeftRefs", &J::jumpFlyLeftRefs).field("jumpFlyRightRefs", &J::jumpFlyRightRefs);
  type.field("jumpEndStrictLeftRefs", &J::jumpEndStrictLeftRefs).field("jumpEndStrictRightRefs", &J::jumpEndStrictRightRefs);
  type.field("jumpEndLeftRefs", &J::jumpEndLeftRefs).field("jumpEndRightRefs", &J::jumpEndRightRefs).field("bounceRefs", &J::bounceRefs);
  type.field("defaultTime", &J::defaultTime).field("defaultHeight", &J::defaultHeight);
  type.field("slideDistancePerSecond", &J::slideDistancePerSecond).field("slideCurve", &J::slideCurve);
  type.field("smokeTemplate", &J::smokeTemplate);
}

void JumpingController::Init() {
  BaseAnimationController::Init();
  AddRefs(jumpStartLefts, jumpStartLeftRefs, TrackBody);
  AddRefs(jumpStartRights, jumpStartRightRefs, TrackBody);
  AddRefs(jumpFlyLefts, jumpFlyLeftRefs, TrackBody);
  AddRefs(jumpFlyRights, jumpFlyRightRefs, TrackBody);
  AddRefs(jumpEndStrictLefts, jumpEndStrictLeftRefs, TrackBody);
  AddRefs(jumpEndStrictRights, jumpEndStrictRightRefs, TrackBody);
  AddRefs(jumpEndLefts, jumpEndLeftRefs, TrackBody);
  AddRefs(jumpEndRights, jumpEndRightRefs, TrackBody);
  AddRefs(bounces, bounceRefs, TrackBody);
}

void JumpingController::JumpToDynamic(glm::vec3 end, float, JumpLandingType type, bool jumpInLocalSpace, Ending onEnd, Callback onHit,
                                      bool instantStart) {
  // Ten units take 10 / 5 = 2 seconds; two units would take 0.4 and are raised to 0.8.
  const float time = std::max(glm::distance(Place(jumpInLocalSpace), end) / JUMP_TIME_CONSTANT, MIN_JUMP_TIME);
  const float height = std::clamp(4 * time * time, MIN_HEIGTH, MAX_HEIGHT);
  Begin({end, time, height, type, jumpInLocalSpace, instantStart}, std::move(onEnd), std::move(onHit));
}

void JumpingController::JumpTo(glm::vec3 end, float time, float height, JumpLandingType type, bool jumpInLocalSpace, Ending onEnd, Callback onHit) {
  Begin({end, time, height, type, jumpInLocalSpace, false}, std::move(onEnd), std::move(onHit));
}

void JumpingController::JumpToInstant(glm::vec3 end, float time, float height, JumpLandingType type, bool jumpInLocalSpace, Ending onEnd,
                                      Callback onHit) {
  Begin({end, time, height, type, jumpInLocalSpace, true}, std::move(onEnd), std::move(onHit));
}

void JumpingController::Begin(Arc arc, Ending onEnd, Callback onHit) {
  if (arc.time == -1) arc.time = defaultTime;
  if (arc.height == -1) arc.height = defaultHeight;
  // One listener serves all later jumps, since it reads the callbacks that are set when an event
  // arrives.
  if (!IsListening())
    Listen([this](const std::string& event) {
      if (event == "slideStart") startSlide = true;
      // A copy, because the callback may start another jump and so replace `onGroundHit` while it
      // runs.
      const auto tell = onGroundHit;
      if (event == "groundHit" && tell) tell();
    });
  // The old routines stop before the callbacks change, so that a dropped jump cannot report its
  // end to the new caller.
  currentJump.stop();
  upAndDown.stop();
  onJumpEnd = std::move(onEnd);
  onGroundHit = std::move(onHit);
  Keep(start(Jump(arc)));
}

// Ignores a jump that is over already: its callback may have started the next one, which `currentJump` must keep.
void JumpingController::Keep(RoutineHandle routine) {
  if (routine.isRunning()) currentJump = routine;
}

Routine JumpingController::Jump(Arc arc) {
  progress = 0;
  isJumping = true;
  const auto begin = Place(arc.isLocal);
  // A jump straight up or in depth only, with equal x, counts as one to the right.
  const auto direction = begin.x > arc.end.x ? Direction::Left : Direction::Right;
  const bool isLeft = direction == Direction::Left;
  if (!arc.isInstant) co_await PlayedOut(Play(isLeft ? jumpStartLefts : jumpStartRights, false));

  Play(isLeft ? jumpFlyLefts : jumpFlyRights, true);
  // With a time of 0 the loop is skipped and the creature is put at the end directly.
  for (float timer = 0; timer < arc.time;) {
    timer += Time::delta();
    const float t = timer / arc.time;
    progress = t;
    co_await nextFrame();
    // 4 * t * (1 - t) is 0 at both ends and 1 halfway, so with a height of 1 the creature is 0.75
    // above the straight way at t = 0.25 and 1 above it at t = 0.5.
    Put(glm::mix(begin, arc.end, std::min(t, 1.f)) + glm::vec3(0, 4 * arc.height * t * (1 - t), 0), arc.isLocal);
  }
  progress = 1;
  // The last step may overshoot: at t = 1.1 the arc would lie 0.44 heights below the end. This
  // puts the creature exactly there.
  Put(arc.end, arc.isLocal);

  // The upper bound is left out, so this gives `Instant` or `Slide`, never `None`.
  if (arc.landing == JumpLandingType::Any) arc.landing = static_cast<JumpLandingType>(Random::range(1, 3));
  if (arc.landing == JumpLandingType::Slide) co_await Slide(arc, direction);
  if (arc.landing == JumpLandingType::Instant) co_await PlayedOut(Play(isLeft ? jumpEndStrictLefts : jumpEndStrictRights, false));
  // Set before `Finish`, whose callback may start a jump with a progress of its own.
  progress = -1;
  Finish();
}

Routine JumpingController::Slide(Arc arc, Direction direction) {
  // Forgets an event from an earlier landing, which would start the slide too soon.
  startSlide = false;
  const auto landing = Play(direction == Direction::Left ? jumpEndLefts : jumpEndRights, false);
  // Without a "slideStart" event the wait ends when the landing animation is complete or replaced; then nothing slides.
  const auto slides = [this, landing] { return startSlide || !landing || landing->isComplete(); };
  co_await until(slides);
  // The slide lasts for the rest of the landing animation. If that is 1 second long and the event
  // comes at 0.4, the creature slides for 0.6 seconds, which is 0.36 units at the default speed.
  const float time = startSlide && landing ? landing->length() - landing->animationTime() : 0;
  if (time > 0) PuffSmoke(smokeTemplate, transform, time);
  const auto way = glm::vec3(direction == Direction::Left ? -1 : 1, 0, 0) * slideDistancePerSecond * time;
  for (float timer = 0; timer < time;) {
    timer += Time::delta();
    Put(arc.end + way * std::clamp(slideCurve.at(timer / time), 0.f, 1.f), arc.isLocal);
    co_await nextFrame();
  }
  startSlide = false;
  // Ends the slide at its full length whatever the curve says; with a time of 0 this is the
  // landing point.
  Put(arc.end + way, arc.isLocal);
}

void JumpingController::Bounce(int amountOfBounces, float, float height, Ending onEnd, float delay, Callback onBounceStart, Callback onBounceEnd) {
  onJumpEnd = std::move(onEnd);
  onGroundHit = {};  // left over from the last jump; bounces report their landings through `onBounceEnd`
  Keep(start(Bouncing(amountOfBounces, height, delay, std::move(onBounceStart), std::move(onBounceEnd))));
}

Routine JumpingController::Bouncing(int amount, float height, float delay, Callback onBounceStart, Callback onBounceEnd) {
  isJumping = true;
  for (int i = 0; i < amount; ++i) {
    if (onBounceStart) onBounceStart();
    const auto bounce = Play(bounces, false);
    // Without an entry the creature does not rise and nothing is waited for, but both callbacks
    // still come.
    if (bounce) upAndDown = start(UpAndDown(bounce->length(), height));
    co_await PlayedOut(bounce);
    if (onBounceEnd) onBounceEnd();
    // The delay also follows the last bounce, so `Finish` comes that much later.
    co_await seconds(delay);
  }
  Finish();
}

Routine JumpingController::UpAndDown(float duration, float height) {
  const Curve curve({{0, 0, 0, 0}, {0.5f, 1, 0.5f, 0.5f}, {1, 0, 0, 0}});
  // Taken anew for each bounce and restored after it, so the creature must be standing on the
  // ground when this starts.
  const float floor = transform->position().y;
  const auto rise = [this](float y) {
    // x and z are read afresh so that only the height is overwritten.
    const auto place = transform->position();
    transform->setPosition({place.x, y, place.z});
  };
  for (float timer = 0; timer < duration; timer += Time::delta()) {
    rise(floor + height * curve.at(timer / duration));
    co_await nextFrame();
  }
  rise(floor);
}

void JumpingController::Finish() {
  isJumping = false;
  // Cleared before the callbacks, so that a jump started by one of them keeps its handle.
  currentJump = {};
  const auto ended = std::exchange(endCallback, {});
  const auto tell = onJumpEnd;  // a copy, since the callback may start the next jump and replace `onJumpEnd`
  // False if an `End` callback was waiting, even though the jump was completed.
  if (tell) tell(!ended);
  if (ended) ended();
}

void JumpingController::End(bool instant, Callback callback) {
  // Combined with a callback that may still be waiting from an earlier `End`.
  endCallback = Both(std::move(endCallback), std::move(callback));
  // The jump goes on, and `Finish` calls the stored callback.
  if (!instant) return;
  currentJump.stop();
  upAndDown.stop();  // the creature may still be in the air; the caller of an instant `End` decides where it goes
  isJumping = false;
  const auto ended = std::exchange(endCallback, {});
  const auto tell = onJumpEnd;
  if (tell) tell(false);
  if (ended) ended();
}

}  // namespace nibbets
