/*
 * Steers a rival with two routines that run side by side while the race is not paused. One looks
 * at the neighbouring lanes and hops to a better raft, the other compares the rival's progress
 * with the player's and moves it when the gap is too wide. A rival that was moved or came out of
 * the water boards through `GameManager::OnNibbetReachBridgeEnd`. It may not jump until it has
 * boarded, so the decisions leave it alone meanwhile.
 */
#include "game/minigames/racing/EnemyNibbet.h"

#include <numbers>

#include "game/minigames/racing/GameManager.h"
#include "game/minigames/racing/LevelGenerator.h"

namespace nibbets::PetsRacing {
namespace {

// Distances as shares of the course, from 0 to 1.
constexpr float kFarAway = 0.4f;
constexpr float kLastCatchUp = 0.6f;
constexpr float kNearlyThere = 0.93f;
constexpr float kSecondsOnSidePlatform = 1;

}  // namespace

// ---- Lifecycle

void EnemyNibbet::CreateHandle(Ref<Transform> parent) {
  const auto handle = instantiate(handlePrefab, parent);
  rectTransform = UiRect::of(handle.get());
  HandleImageGO = handle->transform->child(0)->object;
  SetHandleSprite();
}

void EnemyNibbet::onStarted() {
  Nibbet::onStarted();
  Pause(GameManager::Instance->gamePaused);
}

void EnemyNibbet::onFrame() {
  Nibbet::onFrame();
  if (IsFinished()) return;
  const auto player = GameManager::Instance->GetPlayerNibbet()->transform->position();
  animationsController->LookAt({player.x, player.y, -1});
}

void EnemyNibbet::Pause(bool pause) {
  // Both routines are stopped first in either case, so that a second call with `false` does not
  // leave two of each running. After a pause the waiting times begin anew.
  decisions.stop();
  catchingUp.stop();
  if (pause || IsFinished()) return;
  decisions = start(MakeDecision());
  catchingUp = start(CatchUp());
}

// A creature that fell into the water far outside the view comes out at the edge of the view, so that it is not left behind.
void EnemyNibbet::Restart() {
  if (!IsInWater()) return;
  LeaveWater();
  const auto view = LevelGenerator::Instance->GetView();
  auto place = transform->position();
  // With a view from 20 to 38, a creature at 12 comes out at 19, and one at 30 stays where it is.
  place.x = std::clamp(place.x, view.lower().x - 1, view.upper().x + 1);
  transform->setPosition(place);
  SetCanJump(false);
  GameManager::Instance->OnNibbetReachBridgeEnd(this, false, false);
}

void EnemyNibbet::OnNibbetLose() { Log::info("ENEMY Nibbet Lost"); }

// ---- Choosing a raft

Routine EnemyNibbet::MakeDecision() {
  while (!IsFinished()) {
    co_await seconds(decidionTime);
    if (!CanJump() || !IsOnPlatform()) continue;
    const auto direction = Decide();
    if (direction != JumpDirection::NONE) TryJump(direction);
  }
}

// Finds the raft ahead in the lane above (`up` = 1) or below (`up` = -1), with a diagonal ray that crosses this lane.
EnemyNibbet::Neighbour EnemyNibbet::Look(float up) const {
  // The way to the next lane along a diagonal is longer than the distance between the lanes by the
  // root of 2. With lanes 2 apart, the ray is 2.2 * 1.414, or about 3.1 units long.
  const float reach = (LevelGenerator::Instance->GetDistanceBetweenLanes() + 0.2f) * std::numbers::sqrt2_v<float>;
  Neighbour neighbour;
  for (auto& hit : Physics2D::rayAll(transform->position(), {1, up}, reach, Layers::mask({"MovingPlatform"})))
    if (const auto platform = hit.object->getInParents<Platform>(); platform && platform != currentPlatform) neighbour.platform = platform;
  if (!neighbour.platform) return neighbour;
  // Reads the creature's own raft, so `Decide` may be called only while it stands on one;
  // `MakeDecision` checks that first.
  neighbour.faster = neighbour.platform->GetPlatformSpeed() - currentPlatform->GetPlatformSpeed();
  neighbour.wider = neighbour.platform->GetExtents() > currentPlatform->GetExtents();
  return neighbour;
}

JumpDirection EnemyNibbet::Decide() const {
  const auto above = Look(1), below = Look(-1);
  const auto isWorthIt = [](const Neighbour& raft, float slowerAtMost) { return raft.faster > 0 || (raft.wider && raft.faster > -slowerAtMost); };
  if (above.platform && below.platform) {
    if (above.faster > 0 && below.faster > above.faster) return JumpDirection::UP;
    if (above.wider && above.faster > -0.5f) return JumpDirection::UP;
    if (below.faster > 0 && above.faster > below.faster) return JumpDirection::DOWN;
    return below.wider && below.faster > -0.5f ? JumpDirection::DOWN : JumpDirection::NONE;
  }
  // With a raft on one side only, a wider one may be up to 1.5 slower. From a raft with speed 3, a
  // wider one with speed 2 is worth it (-1 > -1.5), but one with speed 1 is not.
  if (above.platform && isWorthIt(above, 1.5f)) return JumpDirection::UP;
  if (below.platform && isWorthIt(below, 1.5f)) return JumpDirection::DOWN;
  return JumpDirection::NONE;
}

// ---- Staying near the player

Routine EnemyNibbet::CatchUp() {
  while (!IsFinished()) {
    co_await seconds(catchupCheckTime);
    if (gameEnded || !IsOnPlatform()) continue;
    const float players = GameManager::Instance->GetPlayerNibbet()->GetProgressionNormalized();
    // The gap counts in both directions, so a rival far ahead is brought back too. With the player
    // at 0.55, a rival at 0.1 is moved (0.45 > 0.4); with the player at 0.65, none is.
    if (std::abs(GetProgressionNormalized() - players) > kFarAway && players <= kLastCatchUp) TeleportToPlayer();
  }
}

void EnemyNibbet::TeleportToPlayer() {
  const auto side = LevelGenerator::Instance->CreateSidePlatform();
  // Without a side platform nothing has changed yet, and `CatchUp` tries again at its next check.
  if (!side) return;
  SetCanJump(false);
  RemoveFromPlatform();
  transform->setPosition(side->transform->child(0)->position());
  after(kSecondsOnSidePlatform, [this] { GameManager::Instance->OnNibbetReachBridgeEnd(this, false, false); });
}

void EnemyNibbet::OnJumpOnPlatform(Ref<Platform> from, Ref<Platform> to) {
  if (from && from->GetPlatformSpeed() == catchupSpeed) from->SetSpeed(originalSpeed, false);
  // Comes last, because the raft left behind still needs the old value above.
  originalSpeed = to->GetPlatformSpeed();
}

void EnemyNibbet::SpeedUp() {
  if (!IsFinished() && IsOnPlatform() && GetProgressionNormalized() < kNearlyThere) currentPlatform->SetSpeed(Platform::catchUpSpeed, true);
}

void EnemyNibbet::describe(Type<EnemyNibbet>& type) {
  using Self = EnemyNibbet;
  type.base<Nibbet>().field("handlePrefab", &Self::handlePrefab).field("decidionTime", &Self::decidionTime);
  type.field("catchupCheckTime", &Self::catchupCheckTime).field("catchupSpeed", &Self::catchupSpeed);
}

}  // namespace nibbets::PetsRacing
