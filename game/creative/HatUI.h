/*
 * Makes the window reachable through `Instance` from its creation until it is destroyed; when a
 * second window is created, the newest one takes the place.
 */
#pragma once

#include "engine/ui/ScrollView.h"
#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

// The window in which hats are decorated.
class HatUI : public UserInterfaceBase {
 public:
  static inline Single<HatUI> Instance;
  Ref<ScrollView> stickerScrollRect;

  void onCreated() override {
    UserInterfaceBase::onCreated();
    Instance.claim(this, Duplicate::NewestWins);
  }
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<HatUI>& type) { type.base<UserInterfaceBase>().field("stickerScrollRect", &HatUI::stickerScrollRect); }
};

}  // namespace nibbets
