#pragma once

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// A creature that has grown up. It may go into all open rooms of the house, and through the doors of the mini-games.
class Adult : public GrownAnimal {
 public:
  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  bool IsAdult() const override { return true; }
  void WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) override;
  void EatFood(const std::string& foodKey, Callback callback) override;

 private:
  void Drop() override;
  bool DropIntoDoor();
};

}  // namespace nibbets
