#include "engine/text/NumberText.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>

#include "engine/text/TextTools.h"

namespace engine {
namespace {

// The digits of a number and where its point stands: 0.digits × 10^exponent.
struct Digits {
  std::string digits;
  int exponent = 0;
  bool negative = false;
};

Digits digitsOf(double value, int count) {
  std::array<char, 64> buffer{};
  const auto end = std::to_chars(buffer.data(), buffer.data() + buffer.size(), std::abs(value), std::chars_format::scientific, count - 1).ptr;
  const std::string text(buffer.data(), end);
  const auto e = text.find('e');
  Digits result{text.substr(0, e), std::atoi(text.c_str() + e + 1) + 1, std::signbit(value) && value != 0};
  std::erase(result.digits, '.');
  while (result.digits.size() > 1 && result.digits.back() == '0') result.digits.pop_back();
  if (value == 0) result.exponent = 1;
  return result;
}

std::string laidOut(const Digits& number, int precision, char decimal) {
  std::string text = number.negative ? "-" : "";
  const int power = number.exponent - 1;
  if (power < -4 || power >= precision) {
    text += number.digits[0];
    if (number.digits.size() > 1) text += decimal + number.digits.substr(1);
    const int size = std::abs(power);
    return text + (power < 0 ? "E-" : "E+") + (size < 10 ? "0" : "") + std::to_string(size);
  }
  if (number.exponent <= 0) return text + "0" + decimal + std::string(static_cast<std::size_t>(-number.exponent), '0') + number.digits;
  const auto whole = static_cast<std::size_t>(number.exponent);
  if (number.digits.size() <= whole) return text + number.digits + std::string(whole - number.digits.size(), '0');
  return text + number.digits.substr(0, whole) + decimal + number.digits.substr(whole);
}

std::string special(double value) { return std::isnan(value) ? "NaN" : value < 0 ? "-Infinity" : "Infinity"; }

// Decimal text of the default digits, rounded half away from zero at `places`.
std::string fixedText(double value, int places) {
  auto number = digitsOf(value, 15);
  std::string digits = std::string(static_cast<std::size_t>(std::max(0, -number.exponent) + 1), '0') + number.digits;
  int point = std::max(number.exponent, 0) + 1;
  const auto wanted = static_cast<std::size_t>(point + places);
  if (digits.size() < wanted + 1) digits.append(wanted + 1 - digits.size(), '0');
  bool carry = digits[wanted] >= '5';
  digits.resize(wanted);
  for (auto i = digits.size(); carry && i-- > 0;) {
    carry = digits[i] == '9';
    digits[i] = carry ? '0' : static_cast<char>(digits[i] + 1);
  }
  auto whole = digits.substr(0, static_cast<std::size_t>(point));
  whole.erase(0, std::min(whole.find_first_not_of('0'), whole.size() - 1));
  const auto fraction = digits.substr(static_cast<std::size_t>(point));
  const bool isZero = digits.find_first_not_of('0') == std::string::npos;
  return std::string(number.negative && !isZero ? "-" : "") + whole + (places > 0 ? "." + fraction : "");
}

}  // namespace

std::string NumberText::written(double value, int digits, const Culture& culture) {
  return std::isfinite(value) ? laidOut(digitsOf(value, digits), digits, culture.decimal) : special(value);
}

std::string NumberText::write(double value, const Culture& culture) { return written(value, 15, culture); }
std::string NumberText::write(float value, const Culture& culture) { return written(value, 7, culture); }

std::string NumberText::writeExactly(double value, const Culture& culture) {
  if (!std::isfinite(value)) return special(value);
  for (int digits = 1; digits < 17; ++digits) {
    const auto text = written(value, digits, Culture::invariant());
    double back = 0;
    std::from_chars(text.data(), text.data() + text.size(), back);
    if (back == value) return laidOut(digitsOf(value, digits), 15, culture.decimal);
  }
  return laidOut(digitsOf(value, 17), 15, culture.decimal);
}

std::string NumberText::write(double value, const std::string& pattern, const Culture& culture) {
  if (!std::isfinite(value)) return special(value);
  if (pattern.starts_with('P')) {
    const int places = pattern.size() > 1 ? std::atoi(pattern.c_str() + 1) : 2;
    auto text = fixedText(value * 100, places);
    std::replace(text.begin(), text.end(), '.', culture.decimal);
    return text + " %";
  }
  const auto point = std::min(pattern.find('.'), pattern.size());
  const auto wholeZeros = static_cast<std::size_t>(std::count(pattern.begin(), pattern.begin() + static_cast<std::ptrdiff_t>(point), '0'));
  const auto fraction = point < pattern.size() ? pattern.substr(point + 1) : "";
  const auto needed = static_cast<std::size_t>(std::count(fraction.begin(), fraction.end(), '0'));
  const auto text = fixedText(value, static_cast<int>(fraction.size()));
  const bool negative = text.starts_with('-');
  const auto unsignedText = text.substr(negative);
  auto whole = unsignedText.substr(0, unsignedText.find('.'));
  auto rest = unsignedText.find('.') == std::string::npos ? "" : unsignedText.substr(unsignedText.find('.') + 1);
  while (rest.size() > needed && rest.back() == '0') rest.pop_back();
  if (whole == "0" && wholeZeros == 0) whole.clear();
  if (whole.size() < wholeZeros) whole.insert(0, wholeZeros - whole.size(), '0');
  return (negative ? "-" : "") + whole + (rest.empty() ? "" : culture.decimal + rest);
}

std::optional<std::int64_t> NumberText::tryInteger(const std::string& given) {
  auto text = TextTools::trimmed(given);
  if (text.starts_with('+')) text.erase(0, 1);
  std::int64_t value = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), value);
  return !text.empty() && result.ec == std::errc() && result.ptr == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

std::optional<double> NumberText::tryReal(std::string text, const Culture& culture, NumberStyle style) {
  text = TextTools::trimmed(text);
  bool negative = false;
  if (style == NumberStyle::Any) {
    if (!culture.currency.empty())
      if (const auto sign = text.find(culture.currency); sign != std::string::npos) text = TextTools::trimmed(text.erase(sign, culture.currency.size()));
    if (text.starts_with('(') && text.ends_with(')')) {
      negative = true;
      text = text.substr(1, text.size() - 2);
    }
    if (text.size() > 1 && (text.back() == '-' || text.back() == '+')) {
      negative = text.back() == '-';
      text.pop_back();
    }
    // Group separators stand between digits of the whole part.
    const auto point = std::min(text.find(culture.decimal), text.size());
    for (auto i = point; i-- > 1;)
      if (text[i] == culture.group && std::isdigit(static_cast<unsigned char>(text[i - 1]))) text.erase(i, 1);
  }
  if (text == "NaN") return std::nan("");
  if (text == "Infinity" || text == "-Infinity") return text[0] == '-' ? -INFINITY : INFINITY;
  if (culture.decimal != '.') {
    if (text.find('.') != std::string::npos) return std::nullopt;
    std::replace(text.begin(), text.end(), culture.decimal, '.');
  }
  if (text.starts_with('+')) text.erase(0, 1);
  if (text.empty() || !(std::isdigit(static_cast<unsigned char>(text.back())) || text.back() == '.') || text.find_first_of("xXiInN") != std::string::npos)
    return std::nullopt;
  double value = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), value);
  if (result.ec != std::errc() || result.ptr != text.data() + text.size()) return std::nullopt;
  return negative ? -value : value;
}

std::optional<bool> NumberText::tryBool(const std::string& text) {
  const auto word = TextTools::lower(TextTools::trimmed(text));
  return word == "true" ? std::optional(true) : word == "false" ? std::optional(false) : std::nullopt;
}

double NumberText::roundToEven(double value) { return std::nearbyint(value); }

}  // namespace engine
