#pragma once

#include "game/backbone/UserInterfaceBase.h"

namespace nibbets {

class Egg;
class EggBox;
class ItemBox;
class StickerBox;

// The full-screen view in which an egg or a box is opened by tapping.
class HatchingUI : public UserInterfaceBase {
 public:
  static inline Single<HatchingUI> Instance;

  static bool IsOpen() { return Instance && Instance->isOpen(); }
  using UserInterfaceBase::Open;
  void Open(Ref<Egg> egg, bool instant);
  void Open(Ref<ItemBox> itemBox);
  void Open(Ref<EggBox> eggBox);
  void Open(Ref<StickerBox> stickerBox);

  void onCreated() override {
    UserInterfaceBase::onCreated();
    Instance.claim(this, Duplicate::NewestWins);
  }
  void onDestroyed() override { Instance.release(this); }
};

}  // namespace nibbets
