/*
 * Reads a saved date: blank text gives a default date and true, ISO text its date and true, and
 * anything else the result of DateTimeParse and false.
 */
#include "game/backbone/SavedDataHelper.h"

#include "framework/SystemUtils.h"

namespace nibbets {

bool SavedDataHelper::TryGetUnfixedDateTime(const std::string& text, DateTime& date) {
  if (text.find_first_not_of(" \t\r\n") == std::string::npos) {
    date = DateTime();
    return true;
  }
  const auto exact = DateTime::tryParseIso(text);
  date = exact ? *exact : SystemUtils::DateTimeParse(text, DateTime::now());
  return exact.has_value();
}

}  // namespace nibbets
