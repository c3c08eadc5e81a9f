#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

class DoorLoadMinigame;

// A creature that has grown up. It may go into all open rooms of the house, and through the doors of the mini-games.
class Adult : public GrownAnimal {
 public:
  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  bool IsAdult() const override { return true; }
  void WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) override;
  void EatFood(const std::string& foodKey, Callback callback) override;
  bool DropIntoDoor(DoorLoadMinigame& door);  // out of the player's hand; false if the adult cannot enter now

 private:
  void Drop() override;
  Ref<DoorLoadMinigame> DoorBehind() const;
};

}  // namespace nibbets
