#pragma once

#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// Sits beside a leaf's picture and tells the leaf when the picture comes into view or leaves it.
class VisibleEvents : public Component {
 public:
  Ref<BasePlatform> platform;
  void onBecameVisible() override {
    if (platform) platform->OnPlatformVisible();
  }
  void onBecameInvisible() override {
    if (platform) platform->OnPlatformInvisible();
  }
  static void describe(Type<VisibleEvents>& type) { type.field("platform", &VisibleEvents::platform); }
};

}  // namespace nibbets::JumperV3
