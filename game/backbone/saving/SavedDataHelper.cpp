/*
 * Checks saved steps against their range and reads dates, falling back to a looser parser when the
 * ISO form does not match.
 */
#include "game/backbone/saving/SavedDataHelper.h"

#include "framework/device/SystemUtils.h"

namespace nibbets {

int SavedDataHelper::ReadStep(const std::string& key, int last, int when_damaged) {
  const int step = SavedData::ReadInt(key, 0, when_damaged);
  if (step >= 0 && step <= last) return step;
  Log::warning("Saved \"" + key + "\" is " + std::to_string(step) + ", which is impossible, and counts as " + std::to_string(when_damaged));
  // Writes the replacement back, so that later reads find it: with `last` 3, a saved 5 is
  // overwritten by `when_damaged`.
  SavedData::SetInt(key, when_damaged);
  return when_damaged;
}

bool SavedDataHelper::TryGetUnfixedDateTime(const std::string& text, DateTime& date) {
  if (text.find_first_not_of(" \t\r\n") == std::string::npos) {
    date = DateTime();
    return true;
  }
  const auto exact = DateTime::tryParseIso(text);
  // The date is filled in either way; the result only tells whether the text was in the exact
  // form.
  date = exact ? *exact : SystemUtils::DateTimeParse(text, DateTime::now());
  return exact.has_value();
}

}  // namespace nibbets
