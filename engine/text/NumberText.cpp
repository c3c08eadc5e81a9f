/*
 * Turns numbers into decimal text and back, with the decimal sign taken from the culture. For
 * writing, a finite number first becomes a row of digits with an exponent, which is then laid out
 * plainly, with a power of ten, or by a pattern. For reading, blanks and, in the generous style,
 * currency signs and separators are taken off, the culture's decimal sign becomes a point, and
 * std::from_chars must use up the whole text. Text that cannot be read gives an empty optional
 * instead of an exception.
 */
#include "engine/text/NumberText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "engine/text/TextTools.h"

namespace engine {
namespace {

// The digits of a number, and where its decimal point is: 0.digits × 10^exponent.
struct Digits {
  std::string digits;
  int exponent = 0;
  bool negative = false;
};

// Takes a whole number such as 120 or the scientific form of std::to_chars, both without a sign.
// 1.5e+16 gives the digits 15 and the exponent 17, one more than written, because the point moves
// in front of the first digit. Without an e the length of the text is the exponent: 120 gives 12
// and 3.
Digits digitsIn(std::string text, bool negative) {
  const auto e = std::min(text.find('e'), text.size());
  Digits result{text.substr(0, e), e < text.size() ? std::atoi(text.c_str() + e + 1) + 1 : static_cast<int>(e), negative};
  std::erase(result.digits, '.');
  while (result.digits.size() > 1 && result.digits.back() == '0') result.digits.pop_back();
  // Zero has one fixed form without a sign, so -0.0 is written as 0.
  if (result.digits == "0") return {"0", 1, false};
  return result;
}

// Rounds to `count` significant digits; one of them stands before the point, hence count - 1. With
// 15 digits, 0.1 + 0.2 comes out as 0.3 and not as 0.30000000000000004.
Digits digitsOf(double value, int count) {
  std::array<char, 64> buffer{};
  const auto end = std::to_chars(buffer.data(), buffer.data() + buffer.size(), std::abs(value), std::chars_format::scientific, count - 1).ptr;
  return digitsIn(std::string(buffer.data(), end), std::signbit(value));
}

// As few digits as still read back to the same number.
template <class T>
Digits shortestDigits(T value) {
  std::array<char, 64> buffer{};
  const auto end = std::to_chars(buffer.data(), buffer.data() + buffer.size(), std::abs(value), std::chars_format::scientific).ptr;
  return digitsIn(std::string(buffer.data(), end), std::signbit(value));
}

std::string laidOut(const Digits& number, int precision, char decimal) {
  std::string text = number.negative ? "-" : "";
  const int power = number.exponent - 1;
  // The precision only chooses the notation here and cuts no digits. With 15, 1e14 stays plain and
  // 1e15 becomes 1E+15; at the small end 0.0001 stays plain and 0.00001 becomes 1E-05.
  if (power < -4 || power >= precision) {
    text += number.digits[0];
    if (number.digits.size() > 1) text += decimal + number.digits.substr(1);
    const int size = std::abs(power);
    text += power < 0 ? "E-" : "E+";
    if (size < 10) text += '0';
    return text + std::to_string(size);
  }
  // The digits 12 with the exponent -3 give 0.00012.
  if (number.exponent <= 0) return text + "0" + decimal + std::string(static_cast<std::size_t>(-number.exponent), '0') + number.digits;
  const auto whole = static_cast<std::size_t>(number.exponent);
  // Puts back the zeros that `digitsIn` took off: 12 with the exponent 3 is 120.
  if (number.digits.size() <= whole) return text + number.digits + std::string(whole - number.digits.size(), '0');
  return text + number.digits.substr(0, whole) + decimal + number.digits.substr(whole);
}

std::string special(double value) {
  // Has to come first: NaN < 0 is false, so NaN would otherwise be written as Infinity.
  if (std::isnan(value)) return "NaN";
  return value < 0 ? "-Infinity" : "Infinity";
}

// Both parts are without sign and point. The whole part is empty, not 0, for a number below 1.
struct Fixed {
  std::string whole;
  std::string fraction;
};

// Rounds a number to so many places behind the decimal point, halves away from zero.
Fixed rounded(const Digits& number, std::size_t places) {
  // The zeros in front fill the places between the decimal point and the first digit; one more is for a carry.
  std::string digits = std::string(static_cast<std::size_t>(std::max(0, -number.exponent) + 1), '0') + number.digits;
  const auto point = static_cast<std::size_t>(std::max(number.exponent, 0) + 1);
  const auto wanted = point + places;
  // The digit at `wanted` decides the rounding, so it must exist even if the number has fewer
  // places.
  if (digits.size() < wanted + 1) digits.append(wanted + 1 - digits.size(), '0');
  bool carry = digits[wanted] >= '5';
  digits.resize(wanted);
  // 9.96 to one place: 0996 is cut to 099 with a carry, which runs forward and makes it 100, that
  // is, 10 and 0. The zero in front stops the carry at the latest.
  for (auto i = digits.size(); carry && i-- > 0;) {
    carry = digits[i] == '9';
    digits[i] = carry ? '0' : static_cast<char>(digits[i] + 1);
  }
  auto whole = digits.substr(0, point);
  whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size()));
  return {whole, digits.substr(point)};
}

// Writes a number in a form such as "0.0#", which holds only 0, # and one point.
std::string inForm(const Digits& number, const std::string& form, char decimal) {
  const auto point = std::min(form.find('.'), form.size());
  const auto fractionForm = form.substr(std::min(point + 1, form.size()));
  const auto leastWhole = static_cast<std::size_t>(std::ranges::count(form.substr(0, point), '0'));
  // Without a 0 behind the point, rfind gives npos, and adding 1 wraps to 0, so no place is
  // obligatory. In 0.0# one is: 2.5 stays 2.5, and 2 becomes 2.0.
  const auto leastFraction = std::min(fractionForm.rfind('0') + 1, fractionForm.size());
  auto [whole, fraction] = rounded(number, fractionForm.size());
  // Tested after rounding, so that -0.04 in the form 0.0 gives 0.0 and not -0.0.
  const bool isZero = whole.empty() && fraction.find_first_not_of('0') == std::string::npos;
  while (fraction.size() > leastFraction && fraction.back() == '0') fraction.pop_back();
  // 0.5 has an empty whole part here: the form 0.0 makes it 0.5, while #.0 leaves .5.
  if (whole.size() < leastWhole) whole.insert(0, leastWhole - whole.size(), '0');
  std::string text = number.negative && !isZero ? "-" : "";
  text += whole;
  if (!fraction.empty()) text += decimal + fraction;
  return text;
}

std::string inPattern(Digits number, const std::string& pattern, char decimal) {
  const bool isNamed = pattern.size() <= 3 && pattern.find_first_not_of("0123456789", 1) == std::string::npos;
  if (isNamed && (pattern[0] == 'P' || pattern[0] == 'D')) {
    std::size_t count = pattern[0] == 'P' ? 2 : 1;
    if (pattern.size() > 1) count = static_cast<std::size_t>(std::atoi(pattern.c_str() + 1));
    if (pattern[0] == 'D') return inForm(number, std::string(count, '0'), decimal);
    // Moves the point instead of multiplying by 100, which could change the digits: 0.256 with P1
    // gives 25.6 %.
    number.exponent += number.digits == "0" ? 0 : 2;
    return inForm(number, "0." + std::string(count, '0'), decimal) + " %";
  }
  // Only the first run of 0, # and points is the form. Everything around it is copied, later zeros
  // too, and a minus stands directly before the digits, behind any text in front.
  const auto start = std::min(pattern.find_first_of("0#."), pattern.size());
  const auto end = std::min(pattern.find_first_not_of("0#.", start), pattern.size());
  return pattern.substr(0, start) + inForm(number, pattern.substr(start, end - start), decimal) + pattern.substr(end);
}

constexpr int kDoubleDigits = 15;
constexpr int kFloatDigits = 7;

bool isDigit(char c) { return c >= '0' && c <= '9'; }

// Removes the currency sign and the group separators, and puts a minus in front that was written behind the number or
// as a pair of brackets.
std::string simplified(std::string text, const Culture& culture) {
  // Two signs are not merged: (5-) becomes --5 in the next step, which `tryReal` then refuses.
  if (text.starts_with('(') && text.ends_with(')')) text = '-' + TextTools::trimmed(text.substr(1, text.size() - 2));
  if (text.ends_with('-') || text.ends_with('+')) text = text.back() + TextTools::trimmed(text.substr(0, text.size() - 1));
  // Only a currency sign at either end is removed: one country's sign is the E of exponents.
  const std::size_t start = text.starts_with('-') || text.starts_with('+');
  if (text.compare(start, culture.currency.size(), culture.currency) == 0)
    text.erase(start, culture.currency.size());
  else if (text.ends_with(culture.currency))
    text.erase(text.size() - culture.currency.size());
  text = text.substr(0, start) + TextTools::trimmed(text.substr(start));
  // The separator is a single char, but the typographic apostrophe takes several bytes in UTF-8,
  // so it is made plain before the search.
  if (culture.group == '\'') text = TextTools::replaced(text, "’", "'");
  // Removes only separators that follow a digit of the whole part.
  for (auto i = std::min(text.find(culture.decimal), text.size()); i-- > 1;)
    if (text[i] == culture.group && isDigit(text[i - 1])) text.erase(i, 1);
  return text;
}

}  // namespace

std::string NumberText::write(double value, const Culture& culture) {
  return std::isfinite(value) ? laidOut(digitsOf(value, kDoubleDigits), kDoubleDigits, culture.decimal) : special(value);
}

std::string NumberText::write(float value, const Culture& culture) {
  return std::isfinite(value) ? laidOut(digitsOf(value, kFloatDigits), kFloatDigits, culture.decimal) : special(value);
}

std::string NumberText::writeExactly(double value, const Culture& culture) {
  return std::isfinite(value) ? laidOut(shortestDigits(value), kDoubleDigits, culture.decimal) : special(value);
}

// The value must stay a float up to std::to_chars: 0.1f gives 0.1, but widened to a double it
// would need 0.10000000149011612.
std::string NumberText::writeExactly(float value, const Culture& culture) {
  return std::isfinite(value) ? laidOut(shortestDigits(value), kFloatDigits, culture.decimal) : special(value);
}

std::string NumberText::write(double value, const std::string& pattern, const Culture& culture) {
  return std::isfinite(value) ? inPattern(digitsOf(value, kDoubleDigits), pattern, culture.decimal) : special(value);
}

std::string NumberText::write(float value, const std::string& pattern, const Culture& culture) {
  return std::isfinite(value) ? inPattern(digitsOf(value, kFloatDigits), pattern, culture.decimal) : special(value);
}

// Works on the text of the integer, so large values keep all digits, which a double could not
// hold. Cutting off the minus also avoids negating the smallest value, which would overflow.
std::string NumberText::writeWhole(std::int64_t value, const std::string& pattern, const Culture& culture) {
  auto digits = std::to_string(value);
  if (value < 0) digits.erase(0, 1);
  return inPattern(digitsIn(digits, value < 0), pattern, culture.decimal);
}

std::optional<std::int64_t> NumberText::tryInteger(const std::string& given) {
  auto text = TextTools::trimmed(given);
  // std::from_chars takes a minus but no plus. "+-5" keeps its plus and therefore fails, instead
  // of being read as -5.
  if (text.starts_with('+') && !text.starts_with("+-")) text.erase(0, 1);
  std::int64_t value = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), value);
  return !text.empty() && result.ec == std::errc() && result.ptr == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

std::optional<double> NumberText::tryReal(const std::string& given, const Culture& culture, NumberStyle style) {
  auto text = TextTools::trimmed(TextTools::withPlainBlanks(given));
  if (style == NumberStyle::Any) text = simplified(text, culture);
  if (text == "NaN") return std::nan("");
  if (text == "Infinity" || text == "-Infinity") return text[0] == '-' ? -INFINITY : INFINITY;
  // A point that is still there is refused rather than taken for a decimal sign. Group points are
  // gone by now only in the style Any.
  if (culture.decimal != '.') {
    if (text.find('.') != std::string::npos) return std::nullopt;
    std::replace(text.begin(), text.end(), culture.decimal, '.');
  }
  const bool isSigned = text.starts_with('+') || text.starts_with('-');
  const char* start = text.c_str() + isSigned;
  // Keeps out a second sign and the words inf and nan, which std::from_chars would accept. ".5"
  // passes; a lone point or an empty text does not.
  if (!isDigit(*start) && !(*start == '.' && isDigit(start[1]))) return std::nullopt;
  // std::from_chars leaves this untouched when the number is out of range, so the 0 is the result
  // for 1e-400.
  double value = 0;
  const auto result = std::from_chars(start, text.c_str() + text.size(), value);
  if (result.ptr != text.c_str() + text.size()) return std::nullopt;
  // A number that is too small counts as zero; one that is too large cannot be read.
  if (result.ec == std::errc::result_out_of_range && text.find('-', 1) == std::string::npos) return std::nullopt;
  return text[0] == '-' ? -value : value;
}

std::optional<bool> NumberText::tryBool(const std::string& text) {
  const auto word = TextTools::lower(TextTools::trimmed(text));
  if (word == "true") return true;
  if (word == "false") return false;
  return std::nullopt;
}

// std::nearbyint follows the current rounding mode; the halves go to even, 2.5 to 2 and 3.5 to 4,
// as long as the default mode is set.
double NumberText::roundToEven(double value) { return std::nearbyint(value); }

}  // namespace engine
