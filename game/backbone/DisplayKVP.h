#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace nibbets {

// A row of one of the game's tables: creatures, food, rooms, sounds. Code finds a row by its key; the identifier stays
// the same when the key is changed.
template <class T>
struct DisplayKVP {
  DisplayKVP() = default;
  DisplayKVP(std::string key, T value) : Key(std::move(key)), Value(std::move(value)) {}

  std::string Key;
  T Value{};
  std::string Guid;

  static void describe(engine::Type<DisplayKVP>& type) {
    type.field("Key", &DisplayKVP::Key).field("Value", &DisplayKVP::Value).field("Guid", &DisplayKVP::Guid);
  }
};

// The first row with this key, or none.
template <class T>
const DisplayKVP<T>* FindRow(const std::vector<DisplayKVP<T>>& rows, const std::string& key) {
  const auto found = std::find_if(rows.begin(), rows.end(), [&](auto& row) { return row.Key == key; });
  return found == rows.end() ? nullptr : &*found;
}

}  // namespace nibbets
