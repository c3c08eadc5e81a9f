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

// A moment as clocks and calendars show it, to a ten-millionth of a second, from the year 1 on.
class DateTime {
 public:
  enum class Kind { Unspecified, Utc, Local };
  static constexpr std::int64_t kTicksPerSecond = 10'000'000;

  DateTime() = default;  // the first moment of the year 1
  // Throws for a date that no calendar has.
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
  int fraction() const { return static_cast<int>(ticks_ % kTicksPerSecond); }  // in ticks
  std::int64_t ticks() const { return ticks_; }
  Kind kind() const { return kind_; }

  DateTime toLocal() const;  // an unspecified one counts as UTC
  DateTime toUtc() const;    // an unspecified one counts as local
  double unixSeconds() const;

  DateTime operator+(double seconds) const;  // stays within the years 1 to 9999
  // By what the clock shows; only if one of the two is in UTC and the other is not, by the moments they mean.
  double operator-(const DateTime& other) const { return static_cast<double>(ticksAfter(other)) / kTicksPerSecond; }
  bool operator==(const DateTime& other) const { return ticksAfter(other) == 0; }
  std::strong_ordering operator<=>(const DateTime& other) const { return ticksAfter(other) <=> 0; }

  // 2024-01-31T08:05:09.0000000Z, or with an offset, or with nothing behind; reads back exactly.
  std::string iso() const;
  // yyyy MM dd HH mm ss fff, and MMMM for the English name of the month; anything in quotes stands as it is.
  std::string write(const std::string& pattern, const Culture& culture = Culture::invariant()) const;
  std::string write(const Culture& culture) const { return write(culture.datePattern + " " + culture.timePattern, culture); }

  // Only what `iso` gives, to the letter.
  static std::optional<DateTime> tryParseIso(const std::string& text);
  // What `write(culture)` gives, dates alone, "yyyy-MM-dd HH:mm:ss" and the ISO form, also without seconds or fraction.
  static std::optional<DateTime> tryParse(const std::string& text, const Culture& culture = Culture::invariant());
  static DateTime parse(const std::string& text, const Culture& culture = Culture::invariant());

  // "Europe/Vienna"; "" for that of the device.
  static void setTimeZone(const std::string& name);

 private:
  static std::optional<DateTime> read(const std::string& text, const std::string& pattern, const Culture& culture);
  static std::int64_t zoneOffset(std::int64_t ticks, bool isLocal);
  std::int64_t ticksAfter(const DateTime& other) const;

  std::int64_t ticks_ = 0;
  Kind kind_ = Kind::Unspecified;
};

}  // namespace engine
