#pragma once

#include "engine/physics/Collider2D.h"
#include "game/minigames/golf/RewardItem.h"

namespace nibbets::Golf {

// The root of a level. It knows where the ball falls in, how far the view may go, which stars there are and which buttons the
// level needs.
class LevelManager : public Component {
 public:
  Ref<Collider2D> spawnBounds, levelCollider;
  std::vector<RewardItem> rewards;
  std::shared_ptr<Sprite> levelBackgroundSprite;
  bool isBackgroundRepeating = false;

  Rect GetPlayerSpawnBounds() const { return spawnBounds->confines(); }
  Ref<Collider2D> GetLevelCollider() const { return levelCollider; }
  const std::vector<RewardItem>& GetRewards() const { return rewards; }
  bool IsColorActive(InteractableColor color) const;

  void BeginAgain();     // puts all parts but the stars back into their first state
  void NoteCollected();  // updates `wasCollected` of all rewards
  int CollectedCount() const;
  bool AreAllRequiredCollected() const;

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<LevelManager>& type);

 private:
  std::vector<Ref<Interactable>> interactables;
};

}  // namespace nibbets::Golf
