#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>

#include "engine/text/Culture.h"

namespace engine {

struct DateError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// A date and time of day, to a ten-millionth of a second, from the year 1 to 9999.
class DateTime {
 public:
  enum class Kind { Unspecified, Utc, Local };
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;

  DateTime() = default;  // the first moment of the year 1
  // Throws when there is no such date or time.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0, int millisecond = 0, Kind kind = Kind::Unspecified);
  static DateTime now();  // local, by the device clock
  static DateTime utcNow();
  static DateTime fromUnixMilliseconds(std::int64_t milliseconds);  // in UTC
  static DateTime fromTicks(std::int64_t ticks, Kind kind = Kind::Unspecified);

  int year() const;
  int month() const;
  int day() const;
  int hour() const { return static_cast<int>(ticks_ / kTicksPerSecond / 3600 % 24); }
  int minute() const { return static_cast<int>(ticks_ / kTicksPerSecond / 60 % 60); }
  int second() const { return static_cast<int>(ticks_ / kTicksPerSecond % 60); }
  int fraction() const { return static_cast<int>(ticks_ % kTicksPerSecond); }  // of the second, in ticks
  std::int64_t ticks() const { return ticks_; }
  Kind kind() const { return kind_; }

  DateTime toLocal() const;  // an unspecified one counts as UTC
  DateTime toUtc() const;    // an unspecified one counts as local
  double unixSeconds() const;

  DateTime operator+(double seconds) const;  // stays within the years 1 to 9999
  // Compares what the clocks show. Only if one of the two is in UTC and the other is not, compares the moments that
  // they mean.
  double operator-(const DateTime& other) const { return static_cast<double>(ticksAfter(other)) / kTicksPerSecond; }
  bool operator==(const DateTime& other) const { return ticksAfter(other) == 0; }
  std::strong_ordering operator<=>(const DateTime& other) const { return ticksAfter(other) <=> 0; }

  // Writes 2024-01-31T08:05:09.0000000Z for UTC, with an offset for a local time, and with neither for an unspecified
  // one. `tryParseIso` reads the text back exactly.
  std::string iso() const;
  // Patterns have yyyy MM dd HH mm ss fff, and MMMM for the English name of the month; text in quotes is copied.
  std::string write(const std::string& pattern, const Culture& culture = Culture::invariant()) const;
  std::string write(const Culture& culture) const { return write(culture.datePattern + " " + culture.timePattern, culture); }

  // Reads only texts that `iso` may have written.
  static std::optional<DateTime> tryParseIso(const std::string& text);
  // Reads what `write(culture)` writes, dates alone, "yyyy-MM-dd HH:mm:ss", and the ISO form, also without seconds or
  // fraction.
  static std::optional<DateTime> tryParse(const std::string& text, const Culture& culture = Culture::invariant());
  static DateTime parse(const std::string& text, const Culture& culture = Culture::invariant());

  // A name such as "Europe/Vienna"; "" for the device's own time zone.
  static void setTimeZone(const std::string& name);

 private:
  static std::optional<DateTime> read(const std::string& text, const std::string& pattern, const Culture& culture);
  static std::int64_t zoneOffset(std::int64_t ticks, bool isLocal);
  std::int64_t ticksAfter(const DateTime& other) const;

  std::int64_t ticks_ = 0;
  Kind kind_ = Kind::Unspecified;
};

}  // namespace engine
