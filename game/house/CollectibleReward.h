/*
 * Holds the record of a reward lying on the floor and shows or hides the reward through its scale.
 */
#pragma once

#include "game/house/ICollectable.h"

namespace nibbets {

// Stars and other rewards on the floor of the house.
class CollectibleReward : public Component, public ICollectable {
 public:
  std::shared_ptr<CollectibleData> data = std::make_shared<CollectibleData>();
  glm::vec3 dropForce{0};
  std::shared_ptr<CollectibleData> GetData() override { return data; }

  // The position is read here, so the object must be in place beforehand. A reward that starts
  // invisible has scale 0 until StartDropAnimation sets it to 1.
  void Init(const std::string& currencyName, int amount, bool startInvisible, glm::vec3 force, bool showHintIfNotPickedUp, const std::string& id,
            bool expires, bool dropAnimated) {
    *data = {CollectibleType::Currency, transform->position(), currencyName, amount, showHintIfNotPickedUp, id, expires, dropAnimated};
    dropForce = force;
    if (startInvisible) transform->setLocalScale(0);
  }
  void StartDropAnimation() { transform->setLocalScale(1); }
};

}  // namespace nibbets
