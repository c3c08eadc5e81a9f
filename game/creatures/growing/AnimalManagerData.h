#pragma once

#include "game/backbone/Registry.h"
#include "game/creatures/growing/AnimalData.h"

namespace nibbets {

// The table of all creatures. Windows and lists show them in the order of this table.
class AnimalManagerData : public Registry<AnimalManagerData, AnimalData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple animal managers!";
  std::vector<Row> animalDict;
  std::vector<Row>& Rows() { return animalDict; }

  AnimalData GetValue(const std::string& key) const {  // an empty row for an unknown key
    const auto* row = Find(key);
    return row ? row->Value : AnimalData();
  }
  bool ValueExists(const std::string& key) const { return Find(key); }
  // Ends with "any", which requirements may name instead of a certain creature.
  std::vector<std::string> Keys() const {
    auto keys = Registry::Keys();
    keys.push_back(kAny);
    return keys;
  }
  int GetIndex(const std::string& key) const {  // in `Keys`; -1 for an unknown key
    const int index = Registry::GetIndex(key);
    return index < 0 && key == kAny ? static_cast<int>(All().size()) : index;
  }

  static void describe(Type<AnimalManagerData>& type) { type.field("animalDict", &AnimalManagerData::animalDict); }

 private:
  static constexpr const char* kAny = "any";
};

}  // namespace nibbets
