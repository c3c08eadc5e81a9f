#pragma once

#include "framework/Prelude.h"

namespace nibbets {

class HatchableBox;

// A marker above something that the player could do next. It can be pressed.
class ItemHint : public Component {};

// Shows the markers of the house, and keeps them in sight at the edges of the picture.
class HintManager : public Component {
 public:
  static inline Single<HintManager> Instance;
  Ref<SceneObject> buyableParticlesPrefab;

  Ref<ItemHint> ShowItemHint(glm::vec3, Ref<HatchableBox>) { return {}; }
  void RemoveHint(Ref<ItemHint> hint) {
    if (hint) destroy(Ref<SceneObject>(hint->object));
  }

  void onCreated() override { Instance.claim(this); }
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<HintManager>& type) { type.field("buyableParticlesPrefab", &HintManager::buyableParticlesPrefab); }
};

}  // namespace nibbets
