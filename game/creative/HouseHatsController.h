#pragma once

#include "game/creative/HatController.h"
#include "game/creatures/growing/AnimalStage.h"

namespace nibbets {

class MovingUIInventoryItem;

// Knows the heads in the house on which a hat can be dropped: those of the adults.
class HouseHatsController : public Component {
 public:
  static inline Single<HouseHatsController> Instance;

  std::vector<Ref<HatController>> hatControllers;  // some of the creatures may be gone

  bool TryAddHatToList(const std::string& animalKey, AnimalStages::AnimalStage stage);
  void SetHat(Ref<HatController> controller, std::shared_ptr<CraftedHat> hat) { controller->SetHat(std::move(hat)); }
  // Returns the first head within the distance. Only x and y count, not how far back in the room the creature stands.
  Ref<HatController> CheckIfOverAnimal(Ref<MovingUIInventoryItem> item, glm::vec3 worldPosition, float distance) const;

  void OnItemDragStart(const MovingUIInventoryItem& item);
  void OnItemDragEnd(const MovingUIInventoryItem& item);
  bool IsItemBeingDragged() const { return isDragged; }

  void onCreated() override;

 private:
  void HouseController_OnHouseControllerLoad();
  bool isDragged = false;
};

}  // namespace nibbets
