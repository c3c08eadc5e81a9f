#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/skeletons/SpineTracks.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/creatures/bodies/JumpingController.h"
#include "game/minigames/jumper/GridTile.h"

namespace nibbets::JumperV3 {

class GameManager;
class LevelGenerator;

enum class PlayerState { StandingStart = 0, Standing = 1, Jumping = 2, Falling = 3, FlyingUp = 4 };
enum class Side { Left = 0, Right = 1 };

// The creature that climbs the tower. It jumps up to the left or right, falls where no leaf holds it, and can fly on a rocket.
class PlayerController : public Component {
 public:
  static constexpr float FALL_CONSTANT_FACTOR = 20, FALL_DAMPING_FACTOR = 2;
  Event<int> OnJump;                    // the creature has landed; with its row
  Event<int> OnFlownRows;               // with the number of rows flown since the last call
  static inline StaticEvent<> OnMoved;  // the player has asked for a jump

  // ---- Settings
  Ref<LevelGenerator> levelGenerator;
  Ref<GameManager> gameManager;
  Ref<JumpingController> jumpingController;
  Ref<CircleCollider2D> magnetRangeCollider;
  engine::AnimationReference idle, fall, mountJetPackStart, flyUp, jumpStartLeft, jumpStartRight, jumpLeft, jumpRight;
  Ref<ParticleSystem> jumpOnParticle, leafBreakParticle, collectCurrencyParticle;
  SoundItem jumpSound, fallSound;
  std::vector<SoundItem> reactionJumpSounds, reactionfallSounds, reactionPickUpSounds, reactionUseBoostSounds, reactionWinSounds;

  // ---- State
  Ref<GridTile> currentTile;  // cell on which the creature stands; none in the air and on the ground
  PlayerState playerState = PlayerState::StandingStart;
  int playerHeight = 0;  // rows
  bool jetpackActive = false;
  bool IsInAir() const { return playerState >= PlayerState::Jumping; }

  void PLayerInput(Side side);
  void JumpToTile(glm::ivec2 position);
  void JumpToFinish(Ref<GridTile> tile);
  void FallDown(Ref<GridTile> fromTile, bool justDown);
  bool FlyUp(glm::ivec2 from, int levelsUp, std::function<void()> onEnd);  // returns false if the creature is in the air already
  void OnPauseGame(bool pause);

  void SetSkin(const std::string& skin);
  Ref<CircleCollider2D> GetMagnetCollider() const { return magnetRangeCollider; }
  void PlayLeafBreakParticle() { leafBreakParticle->play(); }
  void PlayCollectCurrencyParticle() { collectCurrencyParticle->play(); }
  void PlayPickUpReactionSound();
  void PlayUseBoosterReactionSound();
  void PlayWinReactionSound();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<PlayerController>& type);

 private:
  static constexpr int NO_JUMP = -1;
  static constexpr float HEIGHT_ON_PLATFORM = 0.2f, GROUND = -3;
  static constexpr float JUMP_SECONDS = 0.5f, FLIGHT_SECONDS = 4, MOUNT_SECONDS = 0.2f, MOUNT_HEIGHT = 0.9f;

  static glm::vec3 PlaceOn(const GridTile& tile) { return tile.GetPlatformPos() + glm::vec3(0, HEIGHT_ON_PLATFORM, 0); }
  glm::ivec2 CellAbove(Side side) const;
  void TakeOff();  // leaves the current leaf
  void Jump(glm::vec3 to, std::function<void()> onGround);
  void Land(Ref<GridTile> tile);
  void PerformQueuedJump();
  void Rest();
  void Fall(Ref<GridTile> fromTile, Ref<GridTile> target);
  void TurnTowards(const GridTile& tile);
  void Play(const engine::AnimationReference& movement, bool loop);
  void PassRows();  // reports flown rows to the boosters that end after a number of rows
  void EndFlight(Ref<GridTile> target, const std::function<void()>& onEnd);

  std::shared_ptr<ISpineAnimationsController> body;
  Tween flyingUpDescr, fallingDescr;
  int queuedJump = NO_JUMP;
  int lastFlyingHeight = 0;
};

}  // namespace nibbets::JumperV3
