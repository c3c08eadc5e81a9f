/*
 * Converts bundle names, version numbers, dates, languages and optional numbers between their
 * forms. Date reading is the one part with a memory: ParseWithAnyCulture tries culture after
 * culture and keeps the one that worked in current_culture, and GetValidatedDate then checks the
 * result against the clock. Unusable input leads to a fallback or -1 instead of an exception.
 */
#include "framework/device/SystemUtils.h"

#include <limits>

#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"
#include "engine/text/Culture.h"
#include "engine/text/NumberText.h"
#include "framework/Prelude.h"
#include "framework/SplitText.h"

namespace nibbets {
namespace {

// The culture that last succeeded in the full search; empty until then. It spares later dates in
// the same format that search.
Static<const Culture*> current_culture;

// The names are compared letter for letter with the platform's language name, so they must be
// spelled the same way.
const std::pair<const char*, const char*> kLanguages[] = {
    {"Afrikaans", "af"}, {"Arabic", "ar"},         {"Basque", "eu"},     {"Belarusian", "be"}, {"Bulgarian", "bg"},  {"Catalan", "ca"},
    {"Chinese", "zh"},   {"Czech", "cs"},          {"Danish", "da"},     {"Dutch", "nl"},      {"English", "en"},    {"Estonian", "et"},
    {"Faroese", "fo"},   {"Finnish", "fi"},        {"French", "fr"},     {"German", "de"},     {"Greek", "el"},      {"Hebrew", "he"},
    {"Hungarian", "hu"}, {"Icelandic", "is"},      {"Indonesian", "id"}, {"Italian", "it"},    {"Japanese", "ja"},   {"Korean", "ko"},
    {"Latvian", "lv"},   {"Lithuanian", "lt"},     {"Norwegian", "no"},  {"Polish", "pl"},     {"Portuguese", "pt"}, {"Romanian", "ro"},
    {"Russian", "ru"},   {"Serbo-Croatian", "sr"}, {"Slovak", "sk"},     {"Slovenian", "sl"},  {"Spanish", "es"},    {"Swedish", "sv"},
    {"Thai", "th"},      {"Turkish", "tr"},        {"Ukrainian", "uk"},  {"Vietnamese", "vi"},
};

std::optional<DateTime> TryCulture(const std::string& text, const Culture& culture) {
  try {
    return DateTime::parse(text, culture);
  } catch (const std::exception& error) {
    Log::info(std::string("DateTime parse failed with error: ") + error.what());
    return std::nullopt;
  }
}

std::optional<DateTime> ParseWithAnyCulture(const std::string& text) {
  // The order decides how an ambiguous text is read, because the first culture that accepts it
  // wins: 03/04 may be March or April.
  if (auto date = TryCulture(text, Culture::device())) return date;
  if (*current_culture)
    if (auto date = TryCulture(text, **current_culture)) return date;
  for (auto* culture : Culture::all()) {
    const auto date = TryCulture(text, *culture);
    if (!date) continue;
    current_culture = culture;
    return date;
  }
  return std::nullopt;
}

}  // namespace

std::string SystemUtils::GetBundleID() { return GetBundleID(settings().bundleIdentifier); }

// Only a leading "air." is cut off: "air.some.game" becomes "some.game", while "some.air.game"
// stays as it is.
std::string SystemUtils::GetBundleID(const std::string& bundle_id) {
  const std::string prefix = "air.";
  return bundle_id.starts_with(prefix) ? bundle_id.substr(prefix.size()) : bundle_id;
}

int SystemUtils::ConvertVersionStringToCode(const std::string& version) {
  const std::string place = "SystemUtils.ConvertVersionStringToCode(string version) - ";
  std::int64_t code = 0;
  for (auto& part : Split(version, '.')) {
    const auto number = NumberText::tryParse<int>(part, Culture::device());
    if (!number) {
      Log::error(place + "string parameter couldn't be converted into an int");
      return -1;
    }
    // For "1.2.3" the code goes 1, 1002, 1002003. Each part has room for 0 to 999, and codes
    // compare well only between versions with equally many parts, as "1.2" gives just 1002.
    code = code * 1000 + *number;
    if (code <= std::numeric_limits<int>::max() && code >= std::numeric_limits<int>::min()) continue;
    Log::error(place + "CHECKED and CAUGHT: the code of \"" + version + "\" is too large");
    return -1;
  }
  return static_cast<int>(code);
}

// Undoes the code of a three-part version, but joins with underscores: 1002003 gives 1, then 1002
// - 1000 = 2, then 3, so "1_2_3".
std::string SystemUtils::ConvertVersionCodeToString(int code) {
  const int major = code / 1000000;
  return std::to_string(major) + "_" + std::to_string(code / 1000 - major * 1000) + "_" + std::to_string(code % 1000);
}

DateTime SystemUtils::DateTimeParse(const std::string& date_string, std::optional<DateTime> otherwise) {
  const auto fallback = otherwise ? *otherwise : DateTime::now();
  const auto date = ParseWithAnyCulture(date_string);
  return date ? GetValidatedDate(*date, fallback) : fallback;
}

DateTime SystemUtils::GetValidatedDate(DateTime date, DateTime otherwise) {
  // The difference is signed, so a past date of whatever age is plausible and only one a week or
  // more ahead is not.
  const auto isPlausible = [](const DateTime& d) { return (d - DateTime::now()) < MAX_DATE_DIFF_SECONDS; };
  if (isPlausible(date)) return date;
  try {
    // Day and month change places. Read on 10 May, a text taken as 5 December becomes 12 May, two
    // days ahead, and is accepted. A day that cannot be a month, such as 25, ends in the fallback.
    const auto swapped = DateTime(date.year(), date.day(), date.month(), date.hour(), date.minute(), date.second());
    const auto earlier = std::min(date, swapped);
    return isPlausible(earlier) ? earlier : otherwise;
  } catch (const std::exception& error) {
    Log::info(std::string("GetValidatedDate failed to retrieve alternative date with error: ") + error.what());
    return otherwise;
  }
}

std::string SystemUtils::GetSystemLanguageISOCode() {
  const auto language = platform().language();
  for (auto& [name, code] : kLanguages)
    if (language == name) return code;
  return "en";
}

std::string SystemUtils::ConvertDoubleNullableToString(std::optional<double> value) {
  // An empty text keeps a missing value distinct from 0.
  return value ? NumberText::writeExactly(*value, Culture::device()) : "";
}

}  // namespace nibbets
