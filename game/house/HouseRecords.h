#pragma once

#include <string>
#include <vector>

#include "game/creatures/growing/AnimalHouseData.h"
#include "game/house/purse/CollectibleData.h"

namespace nibbets {

// Writes and reads the texts in which the house is saved: records separated by `|`, with fields separated by `;`.
class HouseRecords {
 public:
  using Animals = std::vector<std::pair<std::string, std::shared_ptr<AnimalHouseData>>>;
  static std::string Write(const Animals& animals);
  static Animals ReadAnimals(const std::string& text);  // damaged records are left out
  static std::string Write(const std::vector<CollectibleRecord>& things);
  static std::vector<CollectibleRecord> ReadCollectables(const std::string& text);
};

}  // namespace nibbets
