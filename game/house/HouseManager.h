#pragma once

#include "game/house/HouseRecords.h"
#include "game/house/purse/ICollectable.h"

namespace nibbets {

// Remembers where the creatures of the house are and what lies on its floor, also while the player is in other scenes, and
// saves both when the game pauses or ends.
class HouseManager : public Component {
 public:
  static constexpr const char* AnimalString = "Animal_House_Data";
  static constexpr const char* collectableString = "GroundCollectables";
  static inline Single<HouseManager> Instance;

  std::vector<CollectibleRecord> collectablesData;  // one for each thing on the floor, which shares the record

  std::shared_ptr<AnimalHouseData> GetAnimalHouseData(const std::string& animalKey) const;  // null for creatures without a record
  void AddAnimalHouseData(const std::string& animalKey);                                    // for kids and adults
  void AddBabyAnimalHouseData(const std::string& animalKey);

  void AddCollectable(Ref<ICollectable> collectable);
  void RemoveCollectable(Ref<ICollectable> collectable, bool tryUpdate);
  const std::vector<CollectibleRecord>& GetCollectablesData() const { return collectablesData; }
  void SaveCollectableItems();

  void onCreated() override;
  void onStarted() override;
  void onPaused(bool paused) override;

 private:
  void SaveAnimalsData();
  void OnSceneCovered(const std::string&) { RememberWalkers(); }  // last chance before a scene change destroys the creatures
  void RememberWalkers();
  void Remember(const std::string& animalKey, glm::vec3 position, const AnimalNeeds& needs);

  HouseRecords::Animals animalsData;
};

}  // namespace nibbets
