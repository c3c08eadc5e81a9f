/*
 * Builds cultures from ICU's locale data, reduced to what `DateTime` can write and read back.
 * `find` brings a tag into one form, makes its culture on first use and hands out the same object
 * from then on; `all` and `setDevice` go through it too. Where ICU gives something that doesn't
 * fit, `make` keeps the default values of the class, which are those of the invariant culture.
 */
#include "engine/text/Culture.h"

#include <unicode/datefmt.h>
#include <unicode/dcfmtsym.h>
#include <unicode/dtfmtsym.h>
#include <unicode/locid.h>
#include <unicode/smpdtfmt.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <map>
#include <memory>
#include <mutex>
#include <set>

#include "engine/core/Static.h"

namespace engine {
namespace {

// Replaces special blanks by plain ones, and removes invisible characters.
std::string plain(const icu::UnicodeString& text) {
  icu::UnicodeString result;
  for (int i = 0; i < text.length(); ++i) {
    const char16_t c = text[i];
    if (c == 0xA0 || c == 0x202F || c == 0x2009)
      result.append(u' ');
    else if (c != 0x200E && c != 0x200F && c != 0x61C)
      result.append(c);
  }
  std::string utf8;
  result.toUTF8String(utf8);
  return utf8;
}

// Takes ownership of the format. Null or another kind of format gives an empty pattern, which
// `isReadable` refuses.
std::string pattern(icu::DateFormat* format) {
  const std::unique_ptr<icu::DateFormat> owned(format);
  icu::UnicodeString text;
  if (auto* simple = dynamic_cast<icu::SimpleDateFormat*>(format)) simple->toPattern(text);
  return plain(text);
}

// Makes "dd.MM.yyyy" of "dd.MM.yy", so that the century isn't lost; a pattern without a year stays
// as it is.
std::string withFullYear(const std::string& pattern) {
  const auto first = pattern.find('y');
  if (first == std::string::npos) return pattern;
  const auto last = pattern.find_first_not_of('y', first);
  return pattern.substr(0, first) + "yyyy" + (last == std::string::npos ? "" : pattern.substr(last));
}

// True for a pattern that `DateTime` can also read: numbers, literal signs and, in times, AM or PM.
bool isReadable(const std::string& pattern, const std::string& letters) {
  bool quoted = false;
  for (char c : pattern) {
    if (c == '\'') quoted = !quoted;
    if (!quoted && std::isalpha(static_cast<unsigned char>(c)) && letters.find(c) == std::string::npos) return false;
  }
  // Three or more M stand for a month's name, but `DateTime::read` takes months as numbers.
  return !pattern.empty() && pattern.find("MMM") == std::string::npos;
}

// The first variable that isn't empty decides. An ending such as ".UTF-8" may stay, since `find`
// cuts it off.
std::string deviceTag() {
  for (auto* name : {"LC_ALL", "LC_NUMERIC", "LANG"}) {
    const char* value = std::getenv(name);
    if (!value || !*value) continue;
    const std::string tag = value;
    return tag == "POSIX" || tag == "C" || tag.starts_with("C.") ? "en-US" : tag;
  }
  return "en-US";
}

std::string tagOf(const icu::Locale& locale) {
  std::string tag = locale.getBaseName();
  std::replace(tag.begin(), tag.end(), '_', '-');
  return tag;
}

bool isKnownLanguage(const icu::Locale& locale) {
  int count = 0;
  const auto* known = icu::Locale::getAvailableLocales(count);
  // Compares languages alone, so that a known language with an unknown region passes.
  return std::any_of(known, known + count, [&](auto& one) { return !std::strcmp(one.getLanguage(), locale.getLanguage()); });
}

// The culture of the device; null until it is asked for or set. Background workers write texts, too, so it is read
// without a lock.
class DeviceCulture : Resettable {
 public:
  std::atomic<const Culture*> current = nullptr;

 private:
  void reset() override { current = nullptr; }
};
DeviceCulture deviceCulture;

}  // namespace

Culture Culture::make(const std::string& tag) {
  Culture culture;
  culture.tag = tag;
  UErrorCode status = U_ZERO_ERROR;
  // Forces the Gregorian calendar and ASCII digits, also where the country's own habit is another.
  const auto name = tag + "@calendar=gregorian;numbers=latn";
  const icu::Locale locale(name.c_str());
  const icu::DecimalFormatSymbols symbols(locale, status);
  const auto symbol = [&](icu::DecimalFormatSymbols::ENumberFormatSymbol kind) { return plain(symbols.getSymbol(kind)); };
  // One char has to hold the sign, so everything but a comma becomes a point.
  culture.decimal = symbol(icu::DecimalFormatSymbols::kDecimalSeparatorSymbol) == "," ? ',' : '.';
  auto group = symbol(icu::DecimalFormatSymbols::kGroupingSeparatorSymbol);
  // The typographic apostrophe takes three bytes in UTF-8, too many for the single char of
  // `group`.
  if (group == "’") group = "'";
  // First the counterpart of the decimal sign, so that the two always differ. ICU's own sign
  // replaces it if it is one byte and not the decimal sign; a narrow blank has become a plain one
  // by now and passes.
  culture.group = culture.decimal == ',' ? '.' : ',';
  if (group.size() == 1 && group[0] != culture.decimal) culture.group = group[0];
  culture.currency = symbol(icu::DecimalFormatSymbols::kCurrencySymbol);
  const auto date = withFullYear(pattern(icu::DateFormat::createDateInstance(icu::DateFormat::kShort, locale)));
  if (isReadable(date, "dMy")) culture.datePattern = date;
  const auto time = pattern(icu::DateFormat::createTimeInstance(icu::DateFormat::kMedium, locale));
  if (isReadable(time, "Hhmsa")) culture.timePattern = time;
  const icu::DateFormatSymbols words(locale, status);
  int count = 0;
  const auto* halves = words.getAmPmStrings(count);
  // Equal words couldn't tell morning from afternoon when read back, so AM and PM stay then.
  if (count == 2 && plain(halves[0]) != plain(halves[1])) {
    culture.am = plain(halves[0]);
    culture.pm = plain(halves[1]);
  }
  return culture;
}

const Culture& Culture::invariant() {
  static const Culture invariant;
  return invariant;
}

const std::vector<const Culture*>& Culture::all() {
  // Made on the first call and not deleted, so that the pointers hold until the program ends. The
  // set sorts the tags and drops duplicates.
  static const auto* const all = [] {
    std::set<std::string> tags;
    int count = 0;
    const auto* locales = icu::Locale::getAvailableLocales(count);
    for (int i = 0; i < count; ++i) tags.insert(tagOf(locales[i]));
    auto* list = new std::vector<const Culture*>{&invariant()};
    for (auto& tag : tags)
      if (!tag.empty() && tag.find("POSIX") == std::string::npos) list->push_back(&find(tag));
    return list;
  }();
  return *all;
}

const Culture& Culture::find(const std::string& tag) {
  static std::mutex mutex;
  static auto* const known = new std::map<std::string, const Culture*>;
  // "pt_BR.UTF-8" is cut to "pt_BR"; `tagOf` later makes "pt-BR" of it, so both spellings share
  // one entry.
  const icu::Locale locale(tag.substr(0, tag.find_first_of(".@")).c_str());
  if (tag.empty() || !isKnownLanguage(locale)) return invariant();
  // Held while the culture is made, so that threads asking for the same tag get one object.
  const std::scoped_lock lock(mutex);
  auto& culture = (*known)[tagOf(locale)];
  if (!culture) culture = new Culture(make(tagOf(locale)));
  return *culture;
}

const Culture& Culture::device() {
  // The environment is read on first use, and not at all if `setDevice` was called before.
  if (!deviceCulture.current) setDevice(deviceTag());
  return *deviceCulture.current;
}

void Culture::setDevice(const std::string& tag) { deviceCulture.current = &find(tag); }

}  // namespace engine
