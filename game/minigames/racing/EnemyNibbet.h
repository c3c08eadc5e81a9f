#pragma once

#include "engine/ui/UiRect.h"
#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// A friend who races along. It looks for faster or wider rafts, and is brought back when the player would lose sight of it.
class EnemyNibbet : public Nibbet {
 public:
  Ref<SceneObject> handlePrefab;  // on the progress bar; its first child is the picture
  float decidionTime = 1;         // seconds from one decision to the next
  float catchupCheckTime = 5;
  float catchupSpeed = 20.03f;

  void CreateHandle(Ref<Transform> parent);
  Ref<UiRect> GetRectTransform() const { return rectTransform; }
  void SetDecisionTime(float seconds) { decidionTime = seconds; }

  void Pause(bool pause);
  void Restart();  // out of the water
  void SpeedUp();  // the player has won: it need not be waited for long
  void TeleportToPlayer();

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<EnemyNibbet>& type);

 private:
  struct Neighbour {
    Ref<Platform> platform;  // none: water
    float faster = 0;        // than its own raft
    bool wider = false;
  };
  Routine MakeDecision();
  Routine CatchUp();
  JumpDirection Decide() const;
  Neighbour Look(float up) const;
  void OnJumpOnPlatform(Ref<Platform> from, Ref<Platform> to) override;
  void OnNibbetLose() override;

  RoutineHandle decisions, catchingUp;
  float originalSpeed = 0;  // of its raft, when it came there
  Ref<UiRect> rectTransform;
};

}  // namespace nibbets::PetsRacing
