#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>
#include <limits>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

#include "engine/text/Culture.h"

namespace engine {

// Which numbers can be read. Plain: a sign, digits, a decimal point and an exponent. Any: also a sign behind the
// number, brackets for minus, group separators and a currency sign.
enum class NumberStyle { Plain, Any };

struct NumberError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Writes numbers as text, and reads them back.
class NumberText {
 public:
  // Writes up to 15 digits for a double and 7 for a float, without trailing zeros; very large and small numbers as
  // 1.5E+16.
  static std::string write(double value, const Culture& culture = Culture::invariant());
  static std::string write(float value, const Culture& culture = Culture::invariant());
  template <std::integral T>
  static std::string write(T value, const Culture& = Culture::invariant()) {
    if constexpr (std::same_as<T, bool>)
      return value ? "True" : "False";
    else
      return std::to_string(value);
  }
  // Writes the shortest text that reads back to the same number.
  static std::string writeExactly(double value, const Culture& culture = Culture::invariant());
  static std::string writeExactly(float value, const Culture& culture = Culture::invariant());

  // Writes by patterns such as 0.000, 0.##, 00 and P2, also with other letters around them: 0.0s. Halves are rounded
  // away from zero, on the digits that the plain text shows.
  static std::string write(double value, const std::string& pattern, const Culture& culture = Culture::invariant());
  static std::string write(float value, const std::string& pattern, const Culture& culture = Culture::invariant());
  template <std::integral T>
  static std::string write(T value, const std::string& pattern, const Culture& culture = Culture::invariant()) {
    return writeWhole(static_cast<std::int64_t>(value), pattern, culture);
  }

  template <class T>
  static std::optional<T> tryParse(const std::string& text, const Culture& culture = Culture::invariant(), NumberStyle style = NumberStyle::Plain) {
    if constexpr (std::integral<T>) {
      const auto whole = tryInteger(text);
      if (!whole || !std::in_range<T>(*whole)) return std::nullopt;
      return static_cast<T>(*whole);
    } else {
      const auto number = tryReal(text, culture, style);
      if (!number || (std::isfinite(*number) && std::abs(*number) > std::numeric_limits<T>::max())) return std::nullopt;
      return static_cast<T>(*number);
    }
  }
  template <class T>
  static T parse(const std::string& text, const Culture& culture = Culture::invariant(), NumberStyle style = NumberStyle::Plain) {
    if (const auto value = tryParse<T>(text, culture, style)) return *value;
    throw NumberError("\"" + text + "\" is no " + (std::integral<T> ? "whole " : "") + "number that fits");
  }

  static std::optional<bool> tryBool(const std::string& text);  // in any letter case

  // Rounds to a whole number, halves to the even neighbour.
  static double roundToEven(double value);

 private:
  static std::optional<std::int64_t> tryInteger(const std::string& text);
  static std::optional<double> tryReal(const std::string& text, const Culture& culture, NumberStyle style);
  static std::string writeWhole(std::int64_t value, const std::string& pattern, const Culture& culture);
};

}  // namespace engine
