#pragma once

#include "game/backbone/Registry.h"
#include "game/creatures/growing/AnimalData.h"

namespace nibbets {

// The table of all creatures. Its order is theirs wherever they are listed.
class AnimalManagerData : public Registry<AnimalManagerData, AnimalData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple animal managers!";
  std::vector<Row> animalDict;
  std::vector<Row>& Rows() { return animalDict; }

  AnimalData GetValue(const std::string& key) const {  // an empty row when there is none
    const auto* row = Find(key);
    return row ? row->Value : AnimalData();
  }
  bool ValueExists(const std::string& key) const { return Find(key); }
  // Requirements may also name "any" creature, which comes last.
  std::vector<std::string> Keys() const {
    auto keys = Registry::Keys();
    keys.push_back(kAny);
    return keys;
  }
  int GetIndex(const std::string& key) const {  // among the keys; -1 when there is none
    const int index = Registry::GetIndex(key);
    return index < 0 && key == kAny ? static_cast<int>(All().size()) : index;
  }

  static void describe(Type<AnimalManagerData>& type) { type.field("animalDict", &AnimalManagerData::animalDict); }

 private:
  static constexpr const char* kAny = "any";
};

}  // namespace nibbets
