/*
 * Answers lookups between the names, guids, clips and indices of the registered table; until one
 * is loaded there are no rows, so a lookup gives null, -1 or an empty text.
 */
#include "game/backbone/SoundManagerData.h"

namespace nibbets {

const std::vector<SoundManagerData::Row>& SoundManagerData::Rows() {
  static const std::vector<Row> none;
  return Instance ? Instance->soundDict : none;
}

void SoundManagerData::onLoaded() {
  // The registered table may be loaded again; then only its listeners are told. A second table is
  // taken out of the data assets.
  if (!Instance || Instance.get() == this) {
    Instance.set(this);
    Update();
    return;
  }
  Log::error("Can't have multiple sound managers!");
  DataAssets::remove(Ref<DataAsset>(this));
}

void SoundManagerData::Update() {
  if (Instance) ValuesUpdated();
}

const std::vector<std::string>& SoundManagerData::Keys() {
  keys.clear();
  for (auto& row : Rows()) keys.push_back(row.Key);
  return keys;
}

std::shared_ptr<AudioClip> SoundManagerData::GetClip(const std::string& name) const {
  const auto* row = FindRow(Rows(), name);
  return row ? row->Value : nullptr;
}

int SoundManagerData::GetIndex(const std::string& key) const {
  const auto* row = FindRow(Rows(), key);
  // The rows lie side by side in a vector, so the third row gives 2.
  return row ? static_cast<int>(row - Rows().data()) : -1;
}

std::string SoundManagerData::GetName(const std::string& guid) const {
  // Otherwise an empty guid would match the first row without one.
  if (guid.empty()) return "";
  for (auto& row : Rows())
    if (row.Guid == guid) return row.Key;
  return "";
}

std::string SoundManagerData::GetGuid(const std::string& name) const {
  const auto* row = name.empty() ? nullptr : FindRow(Rows(), name);
  return row ? row->Guid : "";
}

}  // namespace nibbets
