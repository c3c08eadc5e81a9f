/*
 * Reads numbers whose decimal mark is not known in advance. Text that holds both a point and a
 * comma is tried with the device's culture, the remembered one and then the whole list; other text
 * is read with a point as the decimal mark. A failed attempt is logged and becomes an empty
 * result, so the caller gets its default instead of an exception.
 */
#include "framework/MathUtils.h"

#include <algorithm>
#include <cmath>

#include "engine/text/Culture.h"
#include "engine/text/NumberText.h"
#include "framework/Prelude.h"

namespace nibbets {
namespace {

// The culture that could read the last number; it is tried first for the next one.
Static<const Culture*> culture_info;

std::optional<double> TryCulture(const std::string& text, const Culture& culture) {
  try {
    return NumberText::parse<double>(text, culture, NumberStyle::Any);
  } catch (const std::exception& error) {
    Log::info(std::string("ParseDouble parse failed with error: ") + error.what());
    return std::nullopt;
  }
}

std::optional<double> ParseWithAnyCulture(const std::string& text) {
  if (auto value = TryCulture(text, Culture::device())) return value;
  if (*culture_info)
    if (auto value = TryCulture(text, **culture_info)) return value;
  for (auto* culture : Culture::all()) {
    const auto value = TryCulture(text, *culture);
    if (!value) continue;
    culture_info = culture;
    return value;
  }
  return std::nullopt;
}

}  // namespace

double MathUtils::ParseDouble(const std::string& text, double otherwise) {
  if (text.find('.') != std::string::npos && text.find(',') != std::string::npos) return ParseWithAnyCulture(text).value_or(otherwise);
  // A lone comma is taken as the decimal mark: "1,5" becomes "1.5", and "1,000" is read as 1.
  auto plain = text;
  std::replace(plain.begin(), plain.end(), ',', '.');
  return TryCulture(plain, Culture::invariant()).value_or(otherwise);
}

float MathUtils::ParseFloat(const std::string& text, float otherwise) {
  const auto value = static_cast<float>(ParseDouble(text, otherwise));
  return std::isnan(value) ? otherwise : value;
}

}  // namespace nibbets
