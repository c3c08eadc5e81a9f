/*
 * Trims, replaces, measures and escapes UTF-8 text, and fills numbers and texts into patterns.
 * Most functions work byte by byte and rely on UTF-8 marking the bytes inside a character; only
 * the change of letter case goes through ICU. `format` finds the places in a pattern, reads their
 * index with NumberText, and lets each part write itself, with NumberText again for numbers.
 */
#include "engine/text/TextTools.h"

#include <unicode/locid.h>
#include <unicode/unistr.h>

#include "engine/text/NumberText.h"

namespace engine {
namespace {

std::string utf8(const icu::UnicodeString& text) {
  std::string result;
  text.toUTF8String(result);
  return result;
}

int hexDigit(char c) {
  if (c >= '0' && c <= '9') return c - '0';
  if (c >= 'a' && c <= 'f') return c - 'a' + 10;
  if (c >= 'A' && c <= 'F') return c - 'A' + 10;
  return -1;
}

}  // namespace

// Knows only one-byte blanks; `withPlainBlanks` has to run first if others may stand at the ends.
std::string TextTools::trimmed(const std::string& text) {
  constexpr const char* blanks = " \t\r\n\f\v";
  const auto first = text.find_first_not_of(blanks);
  return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string TextTools::withPlainBlanks(std::string text) {
  for (auto* blank : {"\u00A0", "\u202F", "\u2009"}) text = replaced(std::move(text), blank, " ");
  return text;
}

std::string TextTools::lower(const std::string& text) { return utf8(icu::UnicodeString::fromUTF8(text).toLower(icu::Locale::getRoot())); }
std::string TextTools::upper(const std::string& text) { return utf8(icu::UnicodeString::fromUTF8(text).toUpper(icu::Locale::getRoot())); }

std::string TextTools::replaced(std::string text, const std::string& from, const std::string& to) {
  // An empty text is found at every position, so the loop would never end.
  if (from.empty()) return text;
  // Goes on behind the inserted text, so that replacing a with aa ends too.
  for (auto at = text.find(from); at != std::string::npos; at = text.find(from, at + to.size())) text.replace(at, from.size(), to);
  return text;
}

// Counts the first byte of each character and skips those of the form 10xxxxxx. Characters of four
// bytes, such as emoji, need two units in UTF-16.
std::size_t TextTools::length16(const std::string& text) {
  std::size_t length = 0;
  for (unsigned char byte : text)
    if ((byte & 0xC0) != 0x80) length += byte >= 0xF0 ? 2 : 1;
  return length;
}

std::string TextTools::cut16(const std::string& text, std::size_t units) {
  std::size_t length = 0;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto byte = static_cast<unsigned char>(text[i]);
    if ((byte & 0xC0) == 0x80) continue;
    length += byte >= 0xF0 ? 2 : 1;
    // Cuts before the first character that does not fit, so the result may be a unit short: an
    // emoji with a limit of 1 gives an empty text.
    if (length > units) return text.substr(0, i);
  }
  return text;
}

std::string TextTools::percentDecoded(const std::string& text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // A percent sign without two hex digits behind it is copied as it is. Decoded text is not
    // decoded again: %2541 gives %41.
    const int high = text[i] == '%' && i + 2 < text.size() ? hexDigit(text[i + 1]) : -1;
    const int low = high >= 0 ? hexDigit(text[i + 2]) : -1;
    if (low >= 0) {
      result += static_cast<char>(high * 16 + low);
      i += 2;
    } else {
      result += text[i];
    }
  }
  return result;
}

std::string TextTools::escapeUri(const std::string& text) {
  std::string result;
  // The bytes must be unsigned, for std::isalnum and as an index after the shift. Each byte is
  // escaped by itself: é becomes %C3%A9.
  for (unsigned char c : text) {
    if (std::isalnum(c) || c == '-' || c == '.' || c == '_' || c == '~') {
      result += static_cast<char>(c);
    } else {
      result += '%';
      result += "0123456789ABCDEF"[c >> 4];
      result += "0123456789ABCDEF"[c & 15];
    }
  }
  return result;
}

std::string TextTools::Part::written(const std::string& pattern, const Culture& culture) const {
  if (auto* text = std::get_if<std::string>(&value_)) return *text;
  return std::visit(
      [&](auto number) -> std::string {
        if constexpr (std::is_arithmetic_v<decltype(number)>)
          return pattern.empty() ? NumberText::write(number, culture) : NumberText::write(number, pattern, culture);
        // Reached only for the text alternative, which std::visit must compile although it has
        // returned above.
        return {};
      },
      value_);
}

std::string TextTools::format(const std::string& pattern, const std::vector<Part>& parts, const Culture& culture) {
  std::string result;
  for (std::size_t i = 0; i < pattern.size(); ++i) {
    const char c = pattern[i];
    // Doubled braces are tested before places, so {{0}} writes {0}.
    if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
      result += c;
      ++i;
      continue;
    }
    const auto end = c == '{' ? pattern.find('}', i) : std::string::npos;
    if (end == std::string::npos) {
      result += c;
      continue;
    }
    const auto inside = pattern.substr(i + 1, end - i - 1);
    const auto colon = std::min(inside.find(':'), inside.size());
    const auto index = NumberText::tryParse<std::size_t>(inside.substr(0, colon));
    // Without a colon the pattern is empty. An index such as -1 or x cannot be read as
    // std::size_t, so its place is copied with its braces.
    result += index && *index < parts.size() ? parts[*index].written(inside.substr(std::min(colon + 1, inside.size())), culture) : "{" + inside + "}";
    // Continues behind the place; braces in an inserted text are therefore never taken for places.
    i = end;
  }
  return result;
}

}  // namespace engine
