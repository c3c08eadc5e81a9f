#pragma once

#include <map>
#include <memory>

#include "game/creatures/AnimalHouseData.h"
#include "game/house/ICollectable.h"

namespace nibbets {

// Remembers what changes all the time in the house, also while the player is elsewhere.
class HouseManager : public Component {
 public:
  static inline Single<HouseManager> Instance;

  std::vector<std::shared_ptr<CollectibleData>> collectablesData;  // what lies on the floor; shared with the things themselves
  std::map<std::string, std::shared_ptr<AnimalHouseData>> animalsData;  // by the creatures' keys

  // Where the creature is now, with its needs, which the record shares.
  void AddAnimalHouseData(const std::string& animalKey);
  void AddBabyAnimalHouseData(const std::string& animalKey);
  std::shared_ptr<AnimalHouseData> GetAnimalHouseData(const std::string& animalKey) const;
  void RemoveCollectable(Ref<ICollectable> collectable, bool tryUpdate);

  void onCreated() override {
    if (Instance.claim(this)) object->surviveSceneChanges();
  }
  void onDestroyed() override { Instance.release(this); }

 private:
  void Remember(const std::string& animalKey, glm::vec3 position, const AnimalNeeds& needs);
};

}  // namespace nibbets
