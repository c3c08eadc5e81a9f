#pragma once

#include "game/progression/hints/ActionHint.h"

namespace nibbets {

// Sees to it that only one hand at a time shows the player something: what matters most.
class ActionHintManager : public Component {
 public:
  static inline Single<ActionHintManager> Instance;
  static inline StaticEvent<> OnHintShow, OnHintHide;

  Ref<SceneObject> hintObject, markerObject;  // templates of the hand and of its sign at the edge of the picture

  // None when something that matters as much is being shown, or a story is being played.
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
