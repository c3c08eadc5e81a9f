#pragma once

#include "engine/ui/Image.h"
#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

// One place in the collection: a creature as it looks by now, or, while the player does not have it, its egg in the
// shade.
class EggUI : public Component {
 public:
  std::string animalKey;
  Ref<SceneObject> questionMarkObject;
  Ref<Image> mainImage;  // its own, if not set
  glm::vec4 lockedEggColor{1};

  void UpdateEggSprite();

  void onCreated() override;
  void onStarted() override { AnimalManager::OnAnimalStateChanged.add(this, &EggUI::OnAnimalStateChanged); }
  static void describe(Type<EggUI>& type);

 private:
  void OnAnimalStateChanged(const std::string&, AnimalManager::AnimalStage) { UpdateEggSprite(); }
  void Show(const std::shared_ptr<Sprite>& sprite, float margin);
};

}  // namespace nibbets
