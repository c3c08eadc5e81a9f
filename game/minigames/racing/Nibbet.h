#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/physics/Physics2D.h"
#include "game/minigames/racing/NibbetAnimations.h"
#include "game/minigames/racing/Platform.h"
#include "game/minigames/racing/Shadow.h"

namespace nibbets::PetsRacing {

class FinishPodium;
class StartLine;

// A creature in the race. It rides a raft, runs along it to a place near its front end, and hops to the rafts of the
// lanes beside it; where none is, it falls into the water.
class Nibbet : public Component {
 public:
  // ---- Settings
  float runSpeed = 0.2f;
  float jumpLength = 0.45f, jumpHeight = 0.8f;          // seconds in the air, and how high above the straight way
  float jumpSpringLength = 0.8f, jumpSpringHeight = 2;  // the same when a spring throws it forward
  float jumpCircleCastSize = 0.4f;                      // how near a raft has to be to catch it
  Ref<NibbetAnimations> animationsController;
  Ref<SceneObject> LifeVestGO;
  Ref<PetsRacing::Shadow> Shadow;
  Ref<SortingGroup> sortingGroup;
  Ref<ParticleSystem> splash;
  SoundItem FailSound, jumpSound, fallInWaterReactionSFX;

  // ---- Where it is
  std::string animalKey;
  Ref<Platform> currentPlatform;  // outlives its leaving, and may be gone
  Ref<StartLine> startLine;       // while it stands on the start bridge
  Ref<FinishPodium> finishPodium;
  Ref<SceneObject> HandleImageGO;  // its picture on the progress bar

  void TryJump(JumpDirection direction);
  bool CanReachRaft(JumpDirection direction) const { return static_cast<bool>(LandingTowards(direction).platform); }
  void TryJumpForward();  // a spring threw it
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

  void LeaveWater();  // and may race again
  bool CanJump() const { return canJump && !isJumping && !gameEnded && !didFinish; }
  bool IsOnPlatform() const { return currentPlatform && currentPlatform->AttachedIndex(*this) >= 0; }

  bool gameEnded = false;  // it jumps no more

 private:
  struct Landing {
    Ref<Platform> platform;  // none: water
    glm::vec2 place{0};      // on it
  };
  Landing LandingTowards(JumpDirection direction) const;
  Landing FindLanding(const Physics2D::Hits& hits) const;
  void Move();
  void Fly();
  void Land();
  void RunOn();
  glm::vec3 StoppingPlace() const;
  void TakeOff(glm::vec3 to, float seconds, float height, JumpDirection direction);
  void JumpIntoWater(JumpDirection direction);
  bool LastChance();
  void OnNibbetFail();

  float progression = 0;
  bool didFinish = false, atTheEnd = false, canJump = true;
  bool jumpingToWater = false, isInWater = false, crossedTheLine = false;
  bool isJumping = false;
  glm::vec3 jumpStart{0}, jumpPos{0};  // on its raft, or in the world on the way into the water
  float timer = 0, jumpTime = 0, height = 0;
  float width = 1;  // standing, whatever it does now
  int finishedPlace = 0;
  RoutineHandle giveUp;
};

}  // namespace nibbets::PetsRacing
