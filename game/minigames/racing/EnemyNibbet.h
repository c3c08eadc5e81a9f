#pragma once

#include "engine/ui/UiRect.h"
#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// Another creature of the player that takes part in the race. It hops to faster or wider rafts, and is moved near the player's
// creature when it is too far away.
class EnemyNibbet : public Nibbet {
 public:
  Ref<SceneObject> handlePrefab;  // the creature's mark on the progress bar; its first child is the picture
  float decidionTime = 1;         // seconds from one decision to the next
  float catchupCheckTime = 5;
  float catchupSpeed = 20.03f;

  void CreateHandle(Ref<Transform> parent);
  Ref<UiRect> GetRectTransform() const { return rectTransform; }
  void SetDecisionTime(float seconds) { decidionTime = seconds; }

  void Pause(bool pause);
  void Restart();  // brings the creature out of the water onto a raft
  void SpeedUp();  // called when the player has finished, so that the others arrive soon
  void TeleportToPlayer();

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<EnemyNibbet>& type);

 private:
  struct Neighbour {
    Ref<Platform> platform;  // none if there is only water
    float faster = 0;        // speed compared with the creature's own raft
    bool wider = false;
  };
  Routine MakeDecision();
  Routine CatchUp();
  JumpDirection Decide() const;
  Neighbour Look(float up) const;
  void OnJumpOnPlatform(Ref<Platform> from, Ref<Platform> to) override;
  void OnNibbetLose() override;

  RoutineHandle decisions, catchingUp;
  float originalSpeed = 0;  // speed of the creature's raft when it landed there
  Ref<UiRect> rectTransform;
};

}  // namespace nibbets::PetsRacing
