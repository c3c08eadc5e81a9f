#pragma once

#include "engine/ui/Image.h"
#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

// A tile of the collection: shows a creature at its present stage, or a dark egg if the player does not have the creature yet.
class EggUI : public Component {
 public:
  std::string animalKey;
  Ref<SceneObject> questionMarkObject;
  Ref<Image> mainImage;  // if not set, the `Image` of the same object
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
