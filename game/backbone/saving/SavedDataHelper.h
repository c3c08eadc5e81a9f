#pragma once

#include "engine/data/Json.h"
#include "engine/text/DateTime.h"
#include "engine/types/Type.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

// Reads and writes switches, dates and whole records in the saved data.
class SavedDataHelper {
 public:
  static bool GetBool(const std::string& key, bool defaultValue) { return SavedData::ReadInt(key, defaultValue) > 0; }
  static void SetBool(const std::string& key, bool value) { SavedData::SetInt(key, value); }

  // Reads how far something has come; 0 when nothing is saved. A value outside 0 to `last` is logged and replaced by
  // `when_damaged`.
  static int ReadStep(const std::string& key, int last, int when_damaged);

  static std::string DateToString(const DateTime& date) { return date.iso(); }
  static void SetDateTime(const std::string& key, const DateTime& date) { SavedData::SetString(key, DateToString(date)); }
  // True for an empty text, which gives the first of all days, and for a date in the game's own format. False when the
  // format had to be guessed.
  static bool TryGetUnfixedDateTime(const std::string& text, DateTime& date);
  static bool TryGetUnfixedDateTimeByKey(const std::string& key, DateTime& date) { return TryGetUnfixedDateTime(SavedData::GetString(key), date); }

  template <class T>
  static T GetFromJson(const std::string& key) {
    const auto text = SavedData::GetJSON(key);
    return text.find_first_not_of(" \t\r\n") == std::string::npos ? T() : fromJson<T>(Json::parse(text));
  }
  template <class T>
  static void SetAsJson(const std::string& key, const T& value) {
    SavedData::SetJSON(key, toJson(value).dump());
  }
};

}  // namespace nibbets
