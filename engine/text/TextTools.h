#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/text/Culture.h"

namespace engine {

// Functions for texts that give the same result in all cultures.
class TextTools {
 public:
  static std::string trimmed(const std::string& text);
  static std::string withPlainBlanks(std::string text);  // replaces the narrow and unbreakable blanks that other programs write
  static std::string lower(const std::string& text);
  static std::string upper(const std::string& text);
  static bool contains(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }
  static std::string replaced(std::string text, const std::string& from, const std::string& to);

  // The length in 16-bit units, in which saved files and reports count.
  static std::size_t length16(const std::string& text);
  static std::string cut16(const std::string& text, std::size_t units);  // never cuts through a character

  static std::string percentDecoded(const std::string& text);  // "+" stays
  static std::string escapeUri(const std::string& text);       // all but A-Z a-z 0-9 - . _ ~

  // Fills in a pattern such as "{0} of {1:0.0}"; doubled braces write a single one. Numbers take the pattern behind the
  // colon. A place without a part stays as it is, so that the mistake can be seen.
  class Part;
  static std::string format(const std::string& pattern, const std::vector<Part>& parts, const Culture& culture = Culture::device());
};

// A text or a number that `format` fills in.
class TextTools::Part {
 public:
  Part(std::string text) : value_(std::move(text)) {}
  Part(const char* text) : value_(std::string(text)) {}
  Part(bool flag) : value_(std::string(flag ? "True" : "False")) {}
  Part(double number) : value_(number) {}
  Part(float number) : value_(number) {}
  template <std::integral T>
  Part(T number) : value_(static_cast<std::int64_t>(number)) {}

  std::string written(const std::string& pattern, const Culture& culture) const;

 private:
  std::variant<std::string, std::int64_t, float, double> value_;
};

}  // namespace engine
