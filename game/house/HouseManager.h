#pragma once

#include "game/house/HouseRecords.h"
#include "game/house/purse/ICollectable.h"

namespace nibbets {

// Remembers where the creatures of the house are and what lies on its floor, also while the player is elsewhere, and
// saves it when the game is put away.
class HouseManager : public Component {
 public:
  static constexpr const char* AnimalString = "Animal_House_Data";
  static constexpr const char* collectableString = "GroundCollectables";
  static inline Single<HouseManager> Instance;

  std::vector<CollectibleRecord> collectablesData;  // what lies on the floor; the things themselves hold the same records

  std::shared_ptr<AnimalHouseData> GetAnimalHouseData(const std::string& animalKey) const;  // none when there is none
  void AddAnimalHouseData(const std::string& animalKey);                                    // a grown creature's
  void AddBabyAnimalHouseData(const std::string& animalKey);

  void AddCollectable(Ref<ICollectable> collectable);
  void RemoveCollectable(Ref<ICollectable> collectable, bool tryUpdate);
  const std::vector<CollectibleRecord>& GetCollectablesData() const { return collectablesData; }
  void SaveCollectableItems();

  void onCreated() override;
  void onStarted() override;
  void onPaused(bool paused) override;
  void onDestroyed() override;

 private:
  void SaveAnimalsData();
  void OnSceneCovered(const std::string&) { RememberWalkers(); }  // the player leaves the house
  void RememberWalkers();
  void Remember(const std::string& animalKey, glm::vec3 position, const AnimalNeeds& needs);

  HouseRecords::Animals animalsData;
};

}  // namespace nibbets
