#include "framework/saving/SavedData.h"

#include <cmath>

#include "engine/core/Tasks.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/platform/TextStore.h"
#include "engine/sdk/firebase/Firebase.h"
#include "engine/text/Culture.h"
#include "engine/text/NumberText.h"
#include "framework/MathUtils.h"
#include "framework/TimeUtils.h"
#include "framework/device/SystemUtils.h"
#include "framework/saving/SavedDataErrors.h"
#include "framework/saving/SavedDataFile.h"

namespace nibbets {
namespace {

constexpr const char* kDataPath = "android_persistentDataPath";
constexpr const char* kHasBackup = "PlayerPref_has_backup";

void ReportRecovery(const std::string& cause) { Firebase::current().logEvent("saved_data_recovered", Json::object().set("error_cause", cause)); }

const std::string* Find(const SavedData::Pairs& pairs, const std::string& key) {
  for (auto& pair : pairs)
    if (pair.first == key) return &pair.second;
  return nullptr;
}

std::string WithPlainQuotes(std::string text) {
  for (std::size_t at = 0; (at = text.find("\\\"", at)) != std::string::npos; ++at) text.erase(at, 1);
  return text;
}

std::string WithEscapedQuotes(const std::string& text) {
  std::string escaped;
  for (char c : text) {
    if (c == '"') escaped += '\\';
    escaped += c;
  }
  return escaped;
}

}  // namespace

const std::string* SavedData::Dictionary::find(const std::string& key) const {
  const auto place = places_.find(key);
  return place == places_.end() ? nullptr : &entries_[place->second]->second;
}

void SavedData::Dictionary::set(const std::string& key, const std::string& value) {
  const auto [place, isNew] = places_.emplace(key, entries_.size());
  if (isNew)
    entries_.emplace_back(std::in_place, key, value);
  else
    entries_[place->second]->second = value;
}

void SavedData::Dictionary::remove(const std::string& key) {
  const auto place = places_.find(key);
  if (place == places_.end()) return;
  entries_[place->second].reset();
  places_.erase(place);
  if (entries_.size() < 2 * places_.size() + 16) return;
  const auto kept = inOrder();
  clear();
  for (auto& [name, value] : kept) set(name, value);
}

void SavedData::Dictionary::clear() {
  places_.clear();
  entries_.clear();
}

SavedData::Pairs SavedData::Dictionary::inOrder() const {
  Pairs pairs;
  for (auto& entry : entries_)
    if (entry) pairs.push_back(*entry);
  return pairs;
}

void SavedData::Init() {
  pairs->emplace();
  player_id = "";
  has_modifications = false;
  session_num = 1;
  total_play_time = 0;
  first_launch_timestamp = 0;
  first_launch_version_code = 0;
  last_launch_version_code = 0;
  SavedDataErrors::Reset();

  LoadFile();
  preferences().set(kHasBackup, "1");
  SetInt("last_launch_version_code", SystemUtils::ConvertVersionStringToCode(settings().version));
  Save();
  initialized = true;
}

void SavedData::LoadFile() {
  const auto folder = Folders::data();
  const auto remembered = preferences().get(kDataPath, folder);
  if (remembered != folder) ReportRecovery("data_path_changed");
  const bool fileExists = Files::exists(Files::join(remembered, SavedDataFile::SAVED_DATA_FILE));
  const auto saved = SavedDataFile::GetSavedData();
  for (auto& [key, value] : saved) (*pairs)->set(key, value);
  ReconcileWithMirror();

  if ((*pairs)->empty()) return BeginNewPlayer();
  if (!fileExists)
    ReportRecovery("file_does_not_exist");
  else if (saved.empty())
    ReportRecovery("file_parse_failed");
  ReadKnownPlayer();
}

// After a sudden end, either the file or its mirror in the preference store may be the newer one. The newer one
// replaces the other as a whole: merging both would bring deleted entries back.
void SavedData::ReconcileWithMirror() {
  auto& mirror = preferences();
  const int saved = SavedDataFile::SaveNumberOf((*pairs)->inOrder());
  const int mirrored = SavedDataFile::SaveNumber(mirror.get(SavedDataFile::SAVE_NUMBER));
  if (saved > mirrored) mirror.removeAll();
  if (mirrored > saved) (*pairs)->clear();
  for (auto& [key, value] : mirror.all())
    if (key != kDataPath && key != kHasBackup && !(*pairs)->find(key)) (*pairs)->set(key, value);
  for (auto& [key, value] : (*pairs)->inOrder()) mirror.set(key, value);
  mirror.set(kDataPath, Folders::data());
  save_num = std::max(saved, mirrored);
}

void SavedData::ReadKnownPlayer() {
  first_run = false;
  player_id = GetString("player_id");
  session_num = ReadReservedInt("session_num") + 1;
  total_play_time = ReadReservedInt("total_play_time");
  first_launch_timestamp = GetDouble("first_launch_timestamp", 0);
  first_launch_version_code = ReadReservedInt("first_launch_version_code");
  last_launch_version_code = ReadReservedInt("last_launch_version_code");
}

// Logs a damaged number and returns 0, so that the game still starts.
int SavedData::ReadReservedInt(const std::string& key) {
  try {
    return GetInt(key, 0);
  } catch (const std::exception& error) {
    Log::error("SavedData::Init: \"" + key + "\" is damaged and starts again at 0: " + error.what());
    return 0;
  }
}

void SavedData::BeginNewPlayer() {
  first_run = true;
  first_launch_timestamp = static_cast<double>(Time::unixMilliseconds()) / 1000;
  first_launch_version_code = SystemUtils::ConvertVersionStringToCode(settings().version);
  Log::info("SavedData doesn't exist, creating new.");
  player_id = MakePlayerId();
}

std::string SavedData::MakePlayerId() {
  auto id = std::to_string(1000 + Time::unixMilliseconds() % 1000).substr(1);
  for (int i = 0; i < 13; ++i) {
    const int drawn = Random::range(48, 84);
    id += static_cast<char>(drawn < 58 ? drawn : drawn + 7);
  }
  return id;
}

std::string SavedData::GetString(const std::string& key, const std::string& default_val) {
  if (*pairs)
    if (const auto* value = (*pairs)->find(key)) return *value;
  return preferences().get(key, default_val);
}

void SavedData::SetString(const std::string& key, const std::string& val) {
  if (!*pairs) return;
  (*pairs)->set(key, val);
  preferences().set(key, val);
  SetModified();
}

int SavedData::GetInt(const std::string& key, int default_val) {
  if (!HasKey(key)) return default_val;
  return NumberText::parse<int>(GetString(key), Culture::device());
}

// Replaces a damaged number at once; otherwise each further read would log the same warning.
int SavedData::ReadInt(const std::string& key, int default_val, int when_damaged) {
  try {
    return GetInt(key, default_val);
  } catch (const std::exception& error) {
    Log::warning("Saved \"" + key + "\" is damaged and counts as " + std::to_string(when_damaged) + ": " + error.what());
    SetInt(key, when_damaged);
    return when_damaged;
  }
}

void SavedData::SetInt(const std::string& key, int val) { SetString(key, std::to_string(val)); }

double SavedData::GetDouble(const std::string& key, double default_val) {
  return HasKey(key) ? MathUtils::ParseDouble(GetString(key), default_val) : default_val;
}

void SavedData::SetDouble(const std::string& key, double val) { SetString(key, NumberText::write(val, Culture::device())); }

std::string SavedData::GetJSON(const std::string& key, const std::string& default_val) { return WithPlainQuotes(GetString(key, default_val)); }

void SavedData::SetJSON(const std::string& key, const std::string& val) { SetString(key, WithEscapedQuotes(val)); }

bool SavedData::HasKey(const std::string& key) {
  if (!*pairs) Init();
  return (*pairs)->find(key) || preferences().has(key);
}

void SavedData::DeleteKey(const std::string& key) {
  if (!*pairs) return;
  (*pairs)->remove(key);
  preferences().remove(key);
  SetModified();
}

void SavedData::SetModified() {
  if (*has_modifications) return;
  has_modifications = true;
  time_since_first_modification = 0;
}

void SavedData::Update() {
  const double delta = TimeUtils::capped_unscaled_delta_time();
  *total_play_time += delta;
  if (!*has_modifications) return;
  *time_since_first_modification += delta;
  if (*autosave_enabled && *time_since_first_modification >= *autosave_timeout) Save();
}

bool SavedData::Save() {
  StoreReservedValues();
  Write(SavedDataFile::GenerateJSON(*pairs ? (*pairs)->inOrder() : Pairs()));
  return true;
}

bool SavedData::Save(const Pairs& given) {
  if (!TakeReservedValues(given)) {
    Log::error("Failed parsing save parameters");
    Log::error("Failed saving data.");
    return false;
  }
  StoreReservedValues();
  auto numbered = given;
  std::erase_if(numbered, [](auto& pair) { return pair.first == SavedDataFile::SAVE_NUMBER; });
  numbered.emplace_back(SavedDataFile::SAVE_NUMBER, std::to_string(*save_num));
  Write(SavedDataFile::GenerateJSON(numbered));
  return true;
}

void SavedData::Write(const std::string& text) {
  SavedDataFile::Note(text, *save_num);
  SavedDataFile::SaveToFile(text);
  SavedDataFile::AddTaskToList(preferences().flushing());
  has_modifications = false;
}

bool SavedData::TakeReservedValues(const Pairs& given) {
  const auto take = [&](const char* key, auto&& read) {
    const auto* text = Find(given, key);
    if (!text) return false;
    try {
      read(*text);
      return true;
    } catch (const std::exception&) {
      return false;
    }
  };
  const auto& culture = Culture::device();
  return take("player_id", [](auto& text) { player_id = text; }) &&
         take("session_num", [&](auto& text) { session_num = NumberText::parse<int>(text, culture); }) &&
         take("total_play_time", [&](auto& text) { total_play_time = NumberText::parse<int>(text, culture); }) &&
         take("first_launch_timestamp", [&](auto& text) { first_launch_timestamp = NumberText::parse<double>(text, culture); }) &&
         take("first_launch_version_code", [&](auto& text) { first_launch_version_code = NumberText::parse<int>(text, culture); });
}

void SavedData::StoreReservedValues() {
  SetInt(SavedDataFile::SAVE_NUMBER, ++*save_num);
  SetString("player_id", *player_id);
  SetInt("session_num", *session_num);
  SetInt("total_play_time", static_cast<int>(std::nearbyint(*total_play_time)));  // rounds halves to the even number
  SetDouble("first_launch_timestamp", *first_launch_timestamp);
  SetInt("first_launch_version_code", *first_launch_version_code);
}

void SavedData::SetAutosaveTimeout(double seconds) { autosave_timeout = seconds; }
void SavedData::SetAutosaveState(bool enabled) { autosave_enabled = enabled; }

// First waits for all pending writes, which would otherwise restore the old data, and also empties the mirror in the
// preference store, from which the next start would restore it.
void SavedData::Clear() {
  drainTasks();
  SavedDataFile::DeleteFiles();
  preferences().removeAll();
  preferences().flush();
  if (*pairs) (*pairs)->clear();
}

void SavedData::Export(const std::string& sub_folder) {
  SavedDataFile::SaveToFile(SavedDataFile::GenerateJSON(*pairs ? (*pairs)->inOrder() : Pairs()), sub_folder);
}

}  // namespace nibbets
