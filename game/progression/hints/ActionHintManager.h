#pragma once

#include "game/progression/hints/ActionHint.h"

namespace nibbets {

// Shows only one hand at a time: the one with the most important hint.
class ActionHintManager : public Component {
 public:
  static inline Single<ActionHintManager> Instance;
  static inline StaticEvent<> OnHintShow, OnHintHide;

  Ref<SceneObject> hintObject, markerObject;  // templates of the hand and of its marker at the edge of the picture

  // Returns none while a story plays, or while a hand is shown that is at least as important.
  Ref<ActionHint> ShowHint(Ref<Transform> fromTransform, glm::vec3 fromOffset, Ref<Transform> toTransform, glm::vec3 toOffset,
                           ActionHint::MoveType moveType, float initialWaitTime, int priority);
  void HideHints();
  void HideHint(Ref<ActionHint> hint);
  Ref<ActionHint> GetActiveHint() const { return activeHint; }

  void onCreated() override { Instance.claim(this, Duplicate::RemoveComponent); }
  static void describe(Type<ActionHintManager>& type);

 private:
  Ref<SceneObject> MakeMarker(Ref<ActionHint> hint) const;
  static void Remove(Ref<ActionHint> hint);

  std::vector<Ref<ActionHint>> hints;
  Ref<ActionHint> activeHint;
  bool isClearing = false;
};

}  // namespace nibbets
