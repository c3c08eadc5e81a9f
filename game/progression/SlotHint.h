#pragma once

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/house/Slot.h"

namespace nibbets {

// Shows a free place on a thing of the house while a creature is carried about.
class SlotHint : public Component {
 public:
  bool active = false;
  Ref<Transform> item;  // the thing it is shown on

  void ShowHint(Ref<Transform> parent, const Slot&, Ref<SkeletonRenderer>) {
    active = true;
    item = parent;
  }
  void HideHint() { active = false; }
};

}  // namespace nibbets
