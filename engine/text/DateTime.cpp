/*
 * Holds a moment as ticks of 100 nanoseconds since the start of year 1, with a kind that says how
 * to take them: UTC, local or unspecified. Calendar fields are worked out from the ticks when
 * asked for, and ICU gives the zone's offset. `write` and `read` split patterns with the same
 * `nextToken`, so a pattern means the same in both directions. `tryParse` first completes the text
 * to the full ISO form for `tryParseIso`, then tries patterns. Impossible dates throw in the
 * constructor, while `fromTicks` moves ticks outside the years 1 to 9999 to the nearest end.
 */
#include "engine/text/DateTime.h"

#include <unicode/timezone.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <memory>

#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/text/TextTools.h"

namespace engine {
namespace {

using namespace std::chrono;

constexpr std::int64_t kTicksPerDay = DateTime::kTicksPerSecond * 86400;
const sys_days kFirstDay{year{1} / 1 / 1};
// The last tick of year 9999, one before year 10000 begins.
const std::int64_t kLastTick = (sys_days{10000y / 1 / 1} - kFirstDay).count() * kTicksPerDay - 1;
const std::int64_t kUnixStart = (sys_days{1970y / 1 / 1} - kFirstDay).count() * kTicksPerDay;

Static<std::string> zoneName;

constexpr const char* kMonths[] = {"January", "February", "March",     "April",   "May",      "June",
                                   "July",    "August",   "September", "October", "November", "December"};

// The division drops the time of day. It rounds down only because ticks aren't negative.
year_month_day calendar(std::int64_t ticks) { return year_month_day(kFirstDay + days(ticks / kTicksPerDay)); }

std::string padded(std::int64_t number, int width) {
  auto text = std::to_string(number);
  // Longer numbers aren't cut: width 1 leaves 2024 whole, width 2 makes "07" of 7.
  return text.size() < static_cast<std::size_t>(width) ? std::string(static_cast<std::size_t>(width) - text.size(), '0') + text : text;
}

// Width 4 gives "March", 3 "Mar", 2 "03" and 1 "3". Names are English in all cultures, and `month`
// has to be from 1 to 12.
std::string monthText(int month, int width) {
  const std::string name = kMonths[month - 1];
  if (width >= 4) return name;
  if (width == 3) return name.substr(0, 3);
  return padded(month, width);
}

// Returns the next part of a date pattern: a run of the same letter, a quoted text or a single sign.
std::string nextToken(const std::string& pattern, std::size_t& at) {
  const auto start = at;
  if (pattern[at] == '\'') {
    // The opening quote stays in the token, so that callers can tell text from fields; the closing
    // one is skipped. Without a closing quote the text goes on to the pattern's end.
    const auto end = std::min(pattern.find('\'', at + 1), pattern.size());
    at = std::min(end + 1, pattern.size());
    return pattern.substr(start, end - start);
  }
  while (at < pattern.size() && pattern[at] == pattern[start]) ++at;
  // Only letters form runs; of other signs one is taken at a time.
  if (!std::isalpha(static_cast<unsigned char>(pattern[start]))) at = start + 1;
  return pattern.substr(start, at - start);
}

// Completes a date to the full ISO form, since servers leave out parts that are zero, and write a blank for the T.
std::string withAllIsoParts(std::string text) {
  // Other shapes go back unchanged, and `tryParseIso` then refuses them.
  if (text.size() < 10 || text[4] != '-') return text;
  if (text.size() == 10) text += "T00:00";
  if (text[10] == ' ') text[10] = 'T';
  // "2024-03-05T14:30Z" has its Z where the second colon belongs, and becomes
  // "2024-03-05T14:30:00Z"; the fraction added below makes it "2024-03-05T14:30:00.0000000Z".
  if (text.size() < 17 || text[16] != ':') text.insert(std::min<std::size_t>(16, text.size()), ":00");
  // Searched from behind the T, since the date has minus signs of its own.
  const auto zone = std::min(text.find_first_of("Z+-", 11), text.size());
  const auto seconds = std::min<std::size_t>(19, zone);
  auto fraction = text.substr(seconds, zone - seconds);
  if (fraction.empty()) fraction += '.';
  // A point and seven digits: ".5" is filled up to ".5000000", and digits beyond the seventh are
  // cut off.
  fraction.resize(8, '0');
  return text.substr(0, seconds) + fraction + text.substr(zone);
}

}  // namespace

void DateTime::setTimeZone(const std::string& name) { zoneName = name; }

// Returns what has to be added to UTC to get local time, summer time included. `isLocal` tells
// whether `ticks` are local or UTC, which matters near a clock change. An empty zone name means
// the device's zone.
std::int64_t DateTime::zoneOffset(std::int64_t ticks, bool isLocal) {
  const std::unique_ptr<icu::TimeZone> zone(zoneName->empty() ? icu::TimeZone::createDefault()
                                                              : icu::TimeZone::createTimeZone(icu::UnicodeString::fromUTF8(*zoneName)));
  int raw = 0, summer = 0;
  UErrorCode status = U_ZERO_ERROR;
  // ICU counts milliseconds from 1970, so the start is shifted and 10000 ticks make one.
  zone->getOffset(static_cast<double>((ticks - kUnixStart) / 10000), isLocal, raw, summer, status);
  return static_cast<std::int64_t>(raw + summer) * 10000;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second, int millisecond, Kind kind) : kind_(kind) {
  const year_month_day date{std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)), std::chrono::day(static_cast<unsigned>(day))};
  // `ok` knows the length of months and leap years, so February 30 is refused, as are hour 24 and
  // second 60.
  if (!date.ok() || year < 1 || year > 9999 || hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59 || millisecond < 0 ||
      millisecond > 999)
    throw DateError("there is no such date and time: " + std::to_string(year) + "-" + std::to_string(month) + "-" + std::to_string(day));
  ticks_ = (sys_days(date) - kFirstDay).count() * kTicksPerDay + ((hour * 60LL + minute) * 60 + second) * kTicksPerSecond + millisecond * 10000LL;
}

DateTime DateTime::fromTicks(std::int64_t ticks, Kind kind) {
  DateTime date;
  date.ticks_ = std::clamp<std::int64_t>(ticks, 0, kLastTick);
  date.kind_ = kind;
  return date;
}

DateTime DateTime::fromUnixMilliseconds(std::int64_t milliseconds) { return fromTicks(kUnixStart + milliseconds * 10000, Kind::Utc); }
DateTime DateTime::utcNow() { return fromUnixMilliseconds(Time::unixMilliseconds()); }
DateTime DateTime::now() { return utcNow().toLocal(); }

int DateTime::year() const { return static_cast<int>(calendar(ticks_).year()); }
int DateTime::month() const { return static_cast<int>(static_cast<unsigned>(calendar(ticks_).month())); }
int DateTime::day() const { return static_cast<int>(static_cast<unsigned>(calendar(ticks_).day())); }

// An unspecified time counts as UTC here, but as local time in `toUtc`.
DateTime DateTime::toLocal() const { return kind_ == Kind::Local ? *this : fromTicks(ticks_ + zoneOffset(ticks_, false), Kind::Local); }
DateTime DateTime::toUtc() const { return kind_ == Kind::Utc ? *this : fromTicks(ticks_ - zoneOffset(ticks_, true), Kind::Utc); }
double DateTime::unixSeconds() const { return static_cast<double>(toUtc().ticks_ - kUnixStart) / kTicksPerSecond; }

DateTime DateTime::operator+(double seconds) const {
  // Limited before rounding, so that a huge number of seconds can't overflow; ticks plus or minus
  // `kLastTick` still fit into 64 bits, and `fromTicks` brings the sum back into range.
  const auto most = static_cast<double>(kLastTick);
  return fromTicks(ticks_ + std::llround(std::clamp(seconds * kTicksPerSecond, -most, most)), kind_);
}

std::int64_t DateTime::ticksAfter(const DateTime& other) const {
  // Local and unspecified times are compared as they stand. Only when just one of the two is UTC
  // are both converted.
  if ((kind_ == Kind::Utc) == (other.kind_ == Kind::Utc)) return ticks_ - other.ticks_;
  return toUtc().ticks_ - other.toUtc().ticks_;
}

std::string DateTime::iso() const {
  auto text = write("yyyy-MM-dd'T'HH:mm:ss.fffffff");
  if (kind_ == Kind::Utc) return text + "Z";
  if (kind_ == Kind::Unspecified) return text;
  const auto minutes = zoneOffset(ticks_, true) / kTicksPerSecond / 60;
  // The sign is written apart from the absolute values: -210 minutes give "-03:30", where a signed
  // division would put a minus into both parts.
  return text + (minutes < 0 ? "-" : "+") + padded(std::abs(minutes) / 60, 2) + ":" + padded(std::abs(minutes) % 60, 2);
}

std::string DateTime::write(const std::string& pattern, const Culture& culture) const {
  std::string text;
  for (std::size_t at = 0; at < pattern.size();) {
    const auto token = nextToken(pattern, at);
    const int width = static_cast<int>(token.size());
    switch (token[0]) {
      case '\'': text += token.substr(1); break;
      case 'y': text += padded(width == 2 ? year() % 100 : year(), width); break;
      case 'M': text += monthText(month(), width); break;
      case 'd': text += padded(day(), width); break;
      case 'H': text += padded(hour(), width); break;
      // Hours 0 and 12 both become 12, and 13 becomes 1.
      case 'h': text += padded((hour() + 11) % 12 + 1, width); break;
      case 'm': text += padded(minute(), width); break;
      case 's': text += padded(second(), width); break;
      // Filled up to seven digits before it is cut: 50000 ticks are "0050000", so "fff" writes
      // "005". It is cut, not rounded.
      case 'f': text += padded(fraction(), 7).substr(0, static_cast<std::size_t>(width)); break;
      case 'a': text += hour() < 12 ? culture.am : culture.pm; break;
      default: text += token;
    }
  }
  return text;
}

std::optional<DateTime> DateTime::read(const std::string& text, const std::string& pattern, const Culture& culture) {
  // Fields that the pattern lacks keep these values, so a date alone means midnight.
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;
  std::optional<bool> isAfternoon;
  std::size_t here = 0;
  // Reads up to `most` digits and moves `here` behind them; without a digit it returns nothing and
  // `here` stays.
  const auto number = [&](int most) -> std::optional<int> {
    std::size_t end = here;
    while (end < text.size() && end - here < static_cast<std::size_t>(most) && std::isdigit(static_cast<unsigned char>(text[end]))) ++end;
    if (end == here) return std::nullopt;
    const int value = std::atoi(text.substr(here, end - here).c_str());
    here = end;
    return value;
  };
  const auto fieldOf = [&](char letter) -> int* {
    switch (letter) {
      case 'M': return &month;
      case 'd': return &day;
      case 'H':
      case 'h': return &hour;
      case 'm': return &minute;
      case 's': return &second;
      default: return nullptr;
    }
  };
  for (std::size_t at = 0; at < pattern.size();) {
    const auto token = nextToken(pattern, at);
    int* const field = fieldOf(token[0]);
    if (token[0] == 'y') {
      const auto start = here;
      const auto value = number(4);
      if (!value) return std::nullopt;
      year = *value;
      // The digits count, not the value: "29" is 2029 and "30" is 1930, but "0029" is the year 29.
      if (here - start <= 2) year += *value < 30 ? 2000 : 1900;
    } else if (field) {
      const auto value = number(2);
      if (!value) return std::nullopt;
      *field = *value;
    } else if (token[0] == 'a') {
      for (const bool afternoon : {false, true}) {
        const auto& word = afternoon ? culture.pm : culture.am;
        // Once the morning's word has matched, the afternoon's is skipped. Upper and lower case
        // have to agree.
        if (isAfternoon || text.compare(here, word.size(), word) != 0) continue;
        isAfternoon = afternoon;
        here += word.size();
      }
      if (!isAfternoon) return std::nullopt;
    } else {
      const auto literal = token[0] == '\'' ? token.substr(1) : token;
      if (text.compare(here, literal.size(), literal) != 0) return std::nullopt;
      here += literal.size();
    }
  }
  // Text left over is a failure; thus a date with a time doesn't pass for a date alone.
  if (here != text.size()) return std::nullopt;
  // 12 AM becomes 0, 12 PM stays 12 and 3 PM becomes 15.
  if (isAfternoon) hour = hour % 12 + (*isAfternoon ? 12 : 0);
  // The constructor checks the ranges, so the 31st of February ends as nothing here.
  try {
    return DateTime(year, month, day, hour, minute, second);
  } catch (const DateError&) {
    return std::nullopt;
  }
}

std::optional<DateTime> DateTime::tryParseIso(const std::string& text) {
  constexpr std::size_t kLength = std::string_view("0000-00-00T00:00:00.0000000").size();
  // With every digit made a 0, one comparison checks all places at once, and `number` below meets
  // nothing but digits.
  std::string shape = text;
  for (char& c : shape)
    if (c >= '0' && c <= '9') c = '0';
  const auto zone = shape.substr(std::min(kLength, shape.size()));
  if (!shape.starts_with("0000-00-00T00:00:00.0000000") || (zone != "" && zone != "Z" && zone != "+00:00" && zone != "-00:00")) return std::nullopt;
  const auto number = [&](std::size_t at, std::size_t digits) { return std::stoi(text.substr(at, digits)); };
  try {
    auto date = DateTime(number(0, 4), number(5, 2), number(8, 2), number(11, 2), number(14, 2), number(17, 2));
    date.ticks_ += number(20, 7);
    if (zone.empty()) return date;
    if (zone == "Z") return fromTicks(date.ticks_, Kind::Utc);
    // The sign is at `kLength`, the hours begin one behind it and the minutes four.
    const auto offset = (number(kLength + 1, 2) * 60LL + number(kLength + 4, 2)) * 60 * kTicksPerSecond;
    // A zone with a plus is ahead of UTC, so its offset is taken off: 14:00+02:00 is 12:00 UTC.
    // The result is then given in the local zone, not in that of the text.
    return fromTicks(date.ticks_ + (zone[0] == '-' ? offset : -offset), Kind::Utc).toLocal();
  } catch (const DateError&) {
    return std::nullopt;
  }
}

std::optional<DateTime> DateTime::tryParse(const std::string& given, const Culture& culture) {
  const auto text = TextTools::trimmed(TextTools::withPlainBlanks(given));
  if (auto date = tryParseIso(withAllIsoParts(text))) return date;
  // The culture's own date order comes first and decides for texts such as 03/04/2024. Each date
  // is tried with the culture's time, with seconds, with minutes and alone.
  for (const std::string& date : {culture.datePattern, std::string("yyyy-MM-dd")})
    for (const std::string& time : {" " + culture.timePattern, std::string(" HH:mm:ss"), std::string(" HH:mm"), std::string()})
      if (auto found = read(text, date + time, culture)) return found;
  return std::nullopt;
}

DateTime DateTime::parse(const std::string& text, const Culture& culture) {
  if (const auto date = tryParse(text, culture)) return *date;
  throw DateError("\"" + text + "\" is no date");
}

}  // namespace engine
