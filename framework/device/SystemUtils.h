#pragma once

#include <optional>
#include <string>

#include "engine/text/DateTime.h"

namespace nibbets {

// Facts about the application and the device.
class SystemUtils {
 public:
  static constexpr double MAX_DATE_DIFF_SECONDS = 604800;

  static std::string GetBundleID();
  static std::string GetBundleID(const std::string& bundle_id);
  // "1.2.3" becomes 1002003; -1 for a text that is no version.
  static int ConvertVersionStringToCode(const std::string& version);
  static std::string ConvertVersionCodeToString(int code);
  // Reads dates in the format of any culture. In a date more than a week ahead, day and month are taken to be swapped.
  static engine::DateTime DateTimeParse(const std::string& date_string, std::optional<engine::DateTime> otherwise = {});
  static std::string GetSystemLanguageISOCode();

  static std::string ConvertDoubleNullableToString(std::optional<double> value);
  static double ConvertDoubleNullableToDouble(std::optional<double> value) { return value.value_or(0); }
  static std::string ConvertIntegerNullableToString(std::optional<int> value) { return value ? std::to_string(*value) : ""; }
  static int ConvertIntegerNullableToInteger(std::optional<int> value) { return value.value_or(0); }

 private:
  static engine::DateTime GetValidatedDate(engine::DateTime date, engine::DateTime otherwise);
};

}  // namespace nibbets
