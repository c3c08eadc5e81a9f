/*
 * Moves the creature through the tower, with `playerState` deciding which actions are open.
 * `PLayerInput` turns a tap into a jump; where the target cell has a usable leaf the jump ends in
 * `Land`, otherwise `FallDown` takes over, while `FlyUp` and `EndFlight` carry the rocket flight.
 * Falls and flights that end on a leaf below the finish go through `Land` too, so leaf callbacks,
 * `OnJump` and the kept tap are handled in one place. `currentTile` is emptied when the creature
 * leaves a cell and set again on landing.
 */
#include "game/minigames/jumper/PlayerController.h"

#include <cmath>

#include "engine/motion/TweenMaker.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/minigames/jumper/BasePlatform.h"
#include "game/minigames/jumper/GameManager.h"
#include "game/minigames/jumper/JumperUI.h"
#include "game/minigames/jumper/LevelGenerator.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::JumperV3 {
namespace {

constexpr int kBodyTrack = 0;

// Rounds down and not towards zero, so that a height below zero, such as the ground at -3, gives a
// negative row and never row 0.
int RowAt(float y) { return static_cast<int>(std::floor(y / Grid::height)); }

}  // namespace

// ---- Lifecycle

void PlayerController::onCreated() {
  jumpingController->Init();
  body = std::make_shared<SpineAnimationsController>(Ref<Skeletal>(jumpingController->object->get<SkeletonRenderer>()));
  if (!reactionUseBoostSounds.empty()) reactionUseBoostSounds[0].minDelay = GameManager::MIN_PICKUP_SOUND_INTERVAL;
  gameManager->OnPause.add(this, &PlayerController::OnPauseGame);
}

void PlayerController::onStarted() { Rest(); }

// `playerHeight` is refreshed first, because `PassRows` compares it with the last reported row.
void PlayerController::onFrame() {
  const float y = transform->position().y;
  playerHeight = RowAt(y);
  if (JumperUI::Instance) JumperUI::Instance->SetProgress(y / Grid::height);
  if (playerState == PlayerState::FlyingUp) PassRows();
}

void PlayerController::OnPauseGame(bool pause) {
  // The rocket's mounting and flight share one tween handle, the hop and the drop of a fall share
  // the other, so these two cover each stage of both movements.
  for (auto* movement : {&flyingUpDescr, &fallingDescr})
    if (pause)
      movement->pause();
    else
      movement->resume();
}

void PlayerController::SetSkin(const std::string& skin) {
  auto& skeleton = *jumpingController->object->get<SkeletonRenderer>()->skeleton();
  skeleton.setSkin(skin);
  // Resets the slots after the change, so that they show the attachments of the new skin.
  skeleton.setToSetUpPose();
}

void PlayerController::PlayPickUpReactionSound() { SoundManager::PlayRandom(reactionPickUpSounds); }
void PlayerController::PlayUseBoosterReactionSound() { SoundManager::PlayRandom(reactionUseBoostSounds); }
void PlayerController::PlayWinReactionSound() { SoundManager::PlayRandom(reactionWinSounds); }

// ---- Player input

// A tap in the second half of a jump is kept, and `PerformQueuedJump` carries it out after the landing.
void PlayerController::PLayerInput(Side side) {
  if (!gameManager->isGameRunning || !levelGenerator->IsGenerating() || AdServices::state() == AdServices::STATE_SHOWING_AD) return;
  OnMoved();
  if (IsInAir()) {
    // At progress 0.7 the side is kept, at 0.3 the tap is dropped. Taps during a rocket flight are
    // ignored.
    if (!jetpackActive) queuedJump = jumpingController->GetProgress() > 0.5f ? static_cast<int>(side) : NO_JUMP;
  } else if (playerState == PlayerState::Standing && currentTile && currentTile->Row() + 1 >= gameManager->currentLevelHeight) {
    // The next row would be the finish: with a level height of 30, a creature in row 29 gives 29 +
    // 1 >= 30.
    JumpToFinish(levelGenerator->SpawnPlatform(CellAbove(side), PlatformType::Finish, false));
  } else {
    JumpToTile(CellAbove(side));
  }
}

glm::ivec2 PlayerController::CellAbove(Side side) const {
  if (currentTile) return side == Side::Left ? Grid::UpLeft(currentTile->gridPos) : Grid::UpRight(currentTile->gridPos);
  // Without a current cell the creature stands on the ground, so both choices lie at grid height
  // 0: the cell found from its x position for left, the one `Grid::gap` further for right.
  const auto ground = LevelGenerator::GetGridPos(transform->position().x, 0);
  return {side == Side::Left ? ground.x : ground.x + Grid::gap, 0};
}

// Drops the kept tap if the creature falls again, because it has landed on a leaf that is rolled up.
void PlayerController::PerformQueuedJump() {
  // The kept tap is cleared before it is used, so it is carried out once at most.
  const int side = std::exchange(queuedJump, NO_JUMP);
  if (side != NO_JUMP && !IsInAir()) PLayerInput(static_cast<Side>(side));
}

// ---- Jumping

void PlayerController::TakeOff() {
  // The cell may have lost its leaf meanwhile, hence the second check. The leaf is told before the
  // cell is forgotten.
  if (currentTile && currentTile->platform()) currentTile->platform()->OnJumpOffPlatform();
  currentTile = {};
}

void PlayerController::Jump(glm::vec3 to, std::function<void()> onGround) {
  // Set before `TakeOff`, so that a `FallDown` called while the old leaf is being left returns at
  // once.
  playerState = PlayerState::Jumping;
  TakeOff();
  SoundManager::Play(&jumpSound);
  SoundManager::PlayRandom(reactionJumpSounds);
  const auto onEnd = [this](bool) {
    // The landing may already have started a queued jump or a fall, whose animation must not be
    // replaced by the idle one.
    if (playerState == PlayerState::Standing && !jumpingController->isJumping) Rest();
  };
  jumpingController->JumpToInstant(to, JUMP_SECONDS, -1, JumpLandingType::Instant, false, onEnd, std::move(onGround));
}

// The target cell may be new or out of view: `SpawnPlatform` makes or restores it first, which shows whether it has a leaf.
void PlayerController::JumpToTile(glm::ivec2 position) {
  const auto tile = levelGenerator->SpawnPlatform(position, false);
  if (tile->platform() && tile->canBeInteracted) return Jump(PlaceOn(*tile), [this, tile] { Land(tile); });
  // No leaf to land on. Unlike `Jump`, this branch must not set an air state itself, since
  // `FallDown` would then do nothing.
  TakeOff();
  SoundManager::Play(&jumpSound);
  SoundManager::PlayRandom(reactionJumpSounds);
  queuedJump = NO_JUMP;
  FallDown(tile, false);
}

// Works like `Land`, but does not perform a kept tap, so the creature stays on the finish.
void PlayerController::JumpToFinish(Ref<GridTile> tile) {
  Jump(PlaceOn(*tile), [this, tile] {
    playerState = PlayerState::Standing;
    gameManager->EndGame(true);
    currentTile = tile;
    tile->platform()->OnJumpOnPlatform();
    OnJump(tile->Row());
  });
}

// `SpawnPlatform` brings the leaf back if it was taken away during the jump. `OnJumpOnPlatform` may let the creature fall again.
void PlayerController::Land(Ref<GridTile> tile) {
  levelGenerator->SpawnPlatform(tile->gridPos, false);
  // Must precede `OnJumpOnPlatform`, because `FallDown` refuses to start while the state counts as
  // being in the air.
  playerState = PlayerState::Standing;
  currentTile = tile;
  tile->platform()->OnJumpOnPlatform();
  OnJump(tile->Row());
  jumpOnParticle->play();
  // Comes last, so that the row just reached is reported before the next jump begins.
  PerformQueuedJump();
}

void PlayerController::Play(const engine::AnimationReference& movement, bool loop) {
  body->SetAnimation(movement.skeleton->animation(movement.animation), kBodyTrack, loop);
}

void PlayerController::Rest() { Play(idle, true); }

// ---- Falling

void PlayerController::FallDown(Ref<GridTile> fromTile, bool justDown) {
  // Keeps a second fall from starting over a jump, a flight or a fall that is still running.
  if (IsInAir()) return;
  if (!fromTile) {
    playerState = PlayerState::StandingStart;
    return;
  }
  // The landing place is chosen here, before any movement, and passed along to `Fall`. None means
  // that no leaf was found and the creature drops to the ground.
  const auto target = levelGenerator->GetPlatformBelow(fromTile->gridPos);
  currentTile = {};
  playerState = PlayerState::Falling;
  levelGenerator->ChangeGenerateTime(LevelGenerator::FAST_GENERATE_TIME);
  // With `justDown` the creature drops from where it is. Otherwise it first hops to the empty
  // place in `fromTile` and falls from there.
  if (justDown) return Fall(fromTile, target);
  TurnTowards(*fromTile);
  fallingDescr =
      tween(object).moveTo(PlaceOn(*fromTile), JUMP_SECONDS).ease(Ease::OutSine).onComplete([this, fromTile, target] { Fall(fromTile, target); });
}

void PlayerController::TurnTowards(const GridTile& tile) {
  // An equal x counts as right. The start animation plays once, then the air animation loops until
  // `Fall` replaces it on the same track.
  const bool isLeft = transform->position().x > tile.GetPlatformPos().x;
  Play(isLeft ? jumpStartLeft : jumpStartRight, false);
  const auto& inAir = isLeft ? jumpLeft : jumpRight;
  body->AddToPlaySequence(inAir.skeleton->animation(inAir.animation), kBodyTrack, true, 0);
}

// The creature falls down to the ground when `target` is none.
void PlayerController::Fall(Ref<GridTile> fromTile, Ref<GridTile> target) {
  SoundManager::Play(&fallSound);
  Play(fall, false);
  SoundManager::PlayRandom(reactionfallSounds);
  // A fall to the ground counts the grid height twice, which makes it last longer.
  const int height = target ? fromTile->gridPos.y - target->gridPos.y : 2 * fromTile->gridPos.y;
  Log::info("falling height: " + std::to_string(height) + (target ? "" : " (falling down to y:0)"));
  // The time grows with the root of the height: 20 gives 1 second, 80 gives 2. A height of 180
  // would give 3, which is cut to 2 above a leaf but kept for a fall to the ground.
  const float time = std::sqrt(static_cast<float>(height) / FALL_CONSTANT_FACTOR);
  const auto end = target ? PlaceOn(*target) : glm::vec3(transform->position().x, GROUND, 0);
  fallingDescr = tween(object).moveTo(end, target ? std::min(time, FALL_DAMPING_FACTOR) : time).ease(Ease::InCubic).onComplete([this, target] {
    levelGenerator->ChangeGenerateTime(LevelGenerator::USUAL_GENERATE_TIME);
    // The state and the idle animation are set before `Land` or `PerformQueuedJump`, since either
    // can start a new movement that must not be overwritten.
    playerState = target ? PlayerState::Standing : PlayerState::StandingStart;
    Rest();
    if (target)
      Land(target);
    else
      PerformQueuedJump();
  });
}

// ---- Flying

bool PlayerController::FlyUp(glm::ivec2 from, int levelsUp, std::function<void()> onEnd) {
  // In this case `onEnd` is not called, so the caller has to go by the result.
  if (IsInAir()) return false;
  const auto target = levelGenerator->GetPlatformAbove(from, levelsUp);
  TakeOff();
  playerState = PlayerState::FlyingUp;
  jetpackActive = true;
  Play(mountJetPackStart, false);
  // Rows are counted from the take-off, so earlier jumps are not reported as flown.
  lastFlyingHeight = playerHeight;
  levelGenerator->ChangeGenerateTime(LevelGenerator::FAST_GENERATE_TIME);
  const auto above = transform->position() + glm::vec3(0, MOUNT_HEIGHT, 0);
  flyingUpDescr = tween(object).moveTo(above, MOUNT_SECONDS).ease(Ease::OutBack).onComplete([this, target, onEnd = std::move(onEnd)] {
    Play(flyUp, false);
    flyingUpDescr =
        tween(object).moveTo(PlaceOn(*target), FLIGHT_SECONDS).ease(Ease::InOutSine).onComplete([this, target, onEnd] { EndFlight(target, onEnd); });
    // Checked on each step, because the target may lie beyond the finish. The flight is then cut
    // short, and the cancelled tween no longer pulls against the jump to the finish.
    flyingUpDescr.onStep([this, target, onEnd] {
      if (RowAt(transform->position().y) < gameManager->currentLevelHeight) return;
      flyingUpDescr.cancel();
      EndFlight(target, onEnd);
    });
  });
  return true;
}

// Reports only new rows: from 10 to 12 it sends 2. A frame without progress, or one that dips back
// after the overshoot of mounting, sends nothing and leaves the mark as it is.
void PlayerController::PassRows() {
  const int rows = playerHeight - lastFlyingHeight;
  if (rows <= 0) return;
  lastFlyingHeight = playerHeight;
  OnFlownRows(rows);
}

// A flight that reaches the finish ends with a jump onto it, any other one on the leaf `target`.
void PlayerController::EndFlight(Ref<GridTile> target, const std::function<void()>& onEnd) {
  // Usual generation and a standing state are restored before the landing, which may itself start
  // a fall and change both again.
  levelGenerator->ChangeGenerateTime(LevelGenerator::USUAL_GENERATE_TIME);
  jetpackActive = false;
  playerState = PlayerState::Standing;
  Rest();
  if (target->Row() < gameManager->currentLevelHeight)
    Land(target);
  else
    JumpToFinish(levelGenerator->SpawnPlatform({target->gridPos.x, gameManager->currentLevelHeight * Grid::height}, PlatformType::Finish, false));
  // Runs after the landing on a leaf, but when the jump to the finish has only begun.
  onEnd();
}

void PlayerController::describe(Type<PlayerController>& type) {
  using Self = PlayerController;
  type.field("levelGenerator", &Self::levelGenerator).field("gameManager", &Self::gameManager).field("jumpingController", &Self::jumpingController);
  type.field("magnetRangeCollider", &Self::magnetRangeCollider);
  type.field("idle", &Self::idle).field("fall", &Self::fall).field("mountJetPackStart", &Self::mountJetPackStart).field("flyUp", &Self::flyUp);
  type.field("jumpStartLeft", &Self::jumpStartLeft).field("jumpStartRight", &Self::jumpStartRight);
  type.field("jumpLeft", &Self::jumpLeft).field("jumpRight", &Self::jumpRight);
  type.field("jumpOnParticle", &Self::jumpOnParticle).field("leafBreakParticle", &Self::leafBreakParticle);
  type.field("collectCurrencyParticle", &Self::collectCurrencyParticle).field("jumpSound", &Self::jumpSound).field("fallSound", &Self::fallSound);
  type.field("reactionJumpSounds", &Self::reactionJumpSounds).field("reactionfallSounds", &Self::reactionfallSounds);
  type.field("reactionPickUpSounds", &Self::reactionPickUpSounds).field("reactionUseBoostSounds", &Self::reactionUseBoostSounds);
  type.field("reactionWinSounds", &Self::reactionWinSounds);
}

}  // namespace nibbets::JumperV3
