#pragma once

#include <cstddef>
#include <string>
#include <vector>

namespace engine {

// What texts need everywhere, the same in all cultures.
class TextTools {
 public:
  static std::string trimmed(const std::string& text);
  static std::string lower(const std::string& text);
  static std::string upper(const std::string& text);
  static bool contains(const std::string& text, const std::string& part) { return text.find(part) != std::string::npos; }
  static std::string replaced(std::string text, const std::string& from, const std::string& to);

  // Saved files and reports count in 16-bit units.
  static std::size_t length16(const std::string& text);
  static std::string cut16(const std::string& text, std::size_t units);  // never through a letter

  static std::string percentDecoded(const std::string& text);  // "+" stays
  static std::string escapeUri(const std::string& text);       // all but A-Z a-z 0-9 - . _ ~

  // "{0} of {1:0.0}", with doubled braces for plain ones. Numbers take the pattern behind the colon.
  class Part;
  static std::string format(const std::string& pattern, const std::vector<Part>& parts);
};

// A text or a number that is put into a format.
class TextTools::Part {
 public:
  Part(std::string text) : text_(std::move(text)) {}
  Part(const char* text) : text_(text) {}
  Part(double number) : number_(number), isNumber_(true) {}
  Part(float number) : number_(number), isNumber_(true), isFloat_(true) {}
  Part(int number) : number_(number), isNumber_(true) {}
  Part(std::int64_t number) : text_(std::to_string(number)), number_(static_cast<double>(number)), isNumber_(true) {}
  Part(bool flag) : text_(flag ? "True" : "False") {}
  std::string written(const std::string& pattern) const;

 private:
  std::string text_;
  double number_ = 0;
  bool isNumber_ = false;
  bool isFloat_ = false;
};

}  // namespace engine
