#pragma once

#include <map>

#include "engine/ui/Layouts.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

class EggUI;

// The collection of all creatures of the game; those that the player does not have yet are shown as dark eggs. A tap on a creature
// that lives in the house moves the camera to it.
class PetsCollectionUI : public UserInterfaceBase {
 public:
  static inline Single<PetsCollectionUI> Instance;
  static inline StaticEvent<> OnOpen, OnClose;

  Ref<SceneObject> eggPrefab;  // an EggUI that can be pressed
  glm::vec4 lockedEggColor{1};
  Ref<UiRect> content;
  Ref<ContentFitter> contentSizeFitter;
  Ref<GridLayout> gridLayout;
  SoundItem uiClickSound;

  void Open() override;  // closes the window if it is open
  void Close() override;
  void UpdateEgg(const std::string& animalKey);
  void PlayUIClickSound();

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<PetsCollectionUI>& type);

 private:
  void MakeEggs();
  void Settle();
  void OnEggClick(const std::string& animalKey);

  std::map<std::string, Ref<EggUI>> animalEggs;
};

}  // namespace nibbets
