/*
 * Answers lookups of sounds by name or guid; a lookup without a match gives null or an empty
 * string.
 */
#include "game/backbone/sounds/SoundManagerData.h"

namespace nibbets {

std::shared_ptr<AudioClip> SoundManagerData::GetClip(const std::string& name) const {
  const auto* row = Find(name);
  return row ? row->Value : nullptr;
}

std::string SoundManagerData::GetName(const std::string& guid) const {
  // Rows without a guid would otherwise match.
  if (guid.empty()) return "";
  for (auto& row : All())
    if (row.Guid == guid) return row.Key;
  return "";
}

std::string SoundManagerData::GetGuid(const std::string& name) const {
  const auto* row = name.empty() ? nullptr : Find(name);
  return row ? row->Guid : "";
}

}  // namespace nibbets
