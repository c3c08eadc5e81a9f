#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// The full-screen view in which an egg or a box is opened by tapping.
class HatchingUI : public UserInterfaceBase {
 public:
  static inline Single<HatchingUI> Instance;
  static bool IsOpen() { return Instance && Instance->isOpen(); }

  void onCreated() override {
    UserInterfaceBase::onCreated();
    Instance.claim(this, Duplicate::NewestWins);
  }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
