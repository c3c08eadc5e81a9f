#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/physics/Physics2D.h"
#include "game/minigames/racing/NibbetAnimations.h"
#include "game/minigames/racing/Platform.h"
#include "game/minigames/racing/Shadow.h"

namespace nibbets::PetsRacing {

class FinishPodium;
class StartLine;

// A creature in the race. It rides a raft, runs to a place near the front end of the raft, and hops to rafts in the next lanes.
// Where there is no raft, it falls into the water.
class Nibbet : public Component {
 public:
  static constexpr float kSpeedOnLand = 3;  // units a second, on the start bridge and the landing stage

  // ---- Settings
  float runSpeed = 0.2f;
  float jumpLength = 0.45f, jumpHeight = 0.8f;  // seconds in the air, and height above the straight line
  float jumpSpringHeight = 2;                   // the height when a spring throws it forward, which takes longer the further it is
  float jumpCircleCastSize = 0.4f;              // distance from which a raft still catches the creature
  Ref<NibbetAnimations> animationsController;
  Ref<SceneObject> LifeVestGO;
  Ref<PetsRacing::Shadow> Shadow;
  Ref<SortingGroup> sortingGroup;
  Ref<ParticleSystem> splash;
  SoundItem FailSound, jumpSound, fallInWaterReactionSFX;

  // ---- State
  std::string animalKey;
  Ref<Platform> currentPlatform;  // the last raft of the creature, also after it has left; may be destroyed
  Ref<StartLine> startLine;       // only while the creature stands on the start bridge
  Ref<FinishPodium> finishPodium;
  Ref<SceneObject> HandleImageGO;  // the creature's picture on the progress bar

  void TryJump(JumpDirection direction);
  bool CanReachRaft(JumpDirection direction) const { return static_cast<bool>(LandingTowards(direction).platform); }
  void TryJumpForward();  // called by a spring that throws the creature to the next raft
  void AttachToPlatform(Ref<Platform> platform, glm::vec2 position, bool instant, JumpDirection direction);
  void RemoveFromPlatform();
  void FinishLevel();

  void SetAtTheEnd(bool end) { atTheEnd = end; }
  bool IsAtTheEndOfPlatform() const { return atTheEnd; }
  void SetCanJump(bool can) { canJump = can; }
  bool IsJumping() const { return isJumping; }
  bool IsInWater() const { return isInWater; }
  bool IsFinished() const { return didFinish; }
  bool IsOut() const { return gameEnded; }
  float GetProgression() const { return progression; }
  float GetProgressionNormalized() const;
  int GetFinishedPlace() const { return finishedPlace; }  // from 0

  void SetSkin(const std::string& skin);
  void SetLayer(int layer) { sortingGroup->sortingOrder = layer; }
  void SetRunSpeed(float speed) { runSpeed = speed; }
  void SetHandleSprite();
  Ref<PetsRacing::Shadow> GetShadow() const { return Shadow; }
  Ref<NibbetAnimations> GetAnimationsController() const { return animationsController; }

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<Nibbet>& type);

 protected:
  virtual void OnJumpOnPlatform(Ref<Platform> /*from*/, Ref<Platform> /*to*/) {}
  virtual void OnNibbetLose() {}
  virtual void OnNibbetWin() { gameEnded = true; }
  virtual bool IsPaddling() const { return false; }
  virtual void OnTakeOff() {}

  void LeaveWater();  // lets the creature race again
  bool CanJump() const { return canJump && !isJumping && !gameEnded && !didFinish; }
  bool IsOnPlatform() const { return currentPlatform && currentPlatform->AttachedIndex(*this) >= 0; }

  bool gameEnded = false;  // the creature cannot jump any more: it has finished or is in the water

 private:
  struct Landing {
    Ref<Platform> platform;  // none if the creature would land in the water
    glm::vec2 place{0};      // in the local space of `platform`
  };
  Landing LandingTowards(JumpDirection direction) const;
  Landing FindLanding(const Physics2D::Hits& hits) const;
  void Move();
  void Fly();
  void Land();
  void RunOn();
  float StoppingPlace() const;  // x on the raft, counted from its middle
  float NearestFreePlace(float wanted) const;
  void TakeOff(glm::vec3 to, float seconds, float height, JumpDirection direction);
  void JumpIntoWater(JumpDirection direction);
  bool LastChance();
  void OnNibbetFail();

  float progression = 0;
  bool didFinish = false, atTheEnd = false, canJump = true;
  bool jumpingToWater = false, isInWater = false, crossedTheLine = false;
  bool isJumping = false;
  glm::vec3 jumpStart{0}, jumpPos{0};  // in the raft's local space, or world positions for a fall into the water
  float timer = 0, jumpTime = 0, height = 0;
  float width = 1;  // measured once, while the creature stands
  int finishedPlace = 0;
  RoutineHandle giveUp;
};

}  // namespace nibbets::PetsRacing
