#pragma once

#include "engine/ui/ScrollView.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets::HatDecoration {

// What lies around the hat: first the hats to choose from, then the stickers.
class HatUI : public UserInterfaceBase {
 public:
  static inline Single<HatUI> Instance;

  Ref<SceneObject> hatScrollView;
  Ref<UiRect> hatSelectionContent;
  Ref<SceneObject> gameUI;
  Ref<SceneObject> homeButton;
  Ref<ScrollView> stickerScrollRect;
  SoundItem ButtonClick;

  void HatSelectionStart();
  void GameplayStart();
  void Send();
  void ExitMinigame();
  // Also stops a list of stickers that is still moving.
  void DisableScroll();
  void EnableScroll() { stickerScrollRect->setEnabled(true); }

  void onCreated() override;
  static void describe(Type<HatUI>& type);
};

}  // namespace nibbets::HatDecoration
