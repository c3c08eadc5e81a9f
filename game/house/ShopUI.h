#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// The shop window, of which the free reward is left.
class ShopUI : public UserInterfaceBase {
 public:
  static inline Single<ShopUI> Instance;
  void onCreated() override {
    UserInterfaceBase::onCreated();
    Instance.claim(this, Duplicate::NewestWins);
  }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
