/*
 * Turns alignment words or a list of numbers from content into the anchors of a rectangle, and
 * writes anchors back as four numbers.
 */
#include "engine/ui/Anchors.h"

#include <optional>
#include <sstream>

namespace engine {
namespace {

struct Word {
  const char* text;
  int axis;
  float place;
};
constexpr Word kWords[] = {{"left", 0, 0}, {"right", 0, 1}, {"bottom", 1, 0}, {"top", 1, 1}};

// A later word for the same axis replaces an earlier one; an unknown word fails the whole text.
std::optional<Anchors> parse(const std::string& text) {
  bool stretch = false;
  std::optional<float> place[2];
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    if (word == "center") continue;
    const auto* known = std::find_if(std::begin(kWords), std::end(kWords), [&](auto& w) { return word == w.text; });
    if (known != std::end(kWords))
      place[known->axis] = known->place;
    else if (word == "stretch")
      stretch = true;
    else
      return std::nullopt;
  }
  // An axis that no word names spans the parent with "stretch" and sits in the middle without it:
  // "stretch top" gives lower (0, 1) and upper (1, 1).
  Anchors anchors;
  for (int axis = 0; axis < 2; ++axis) {
    anchors.lower[axis] = place[axis].value_or(stretch ? 0 : 0.5f);
    anchors.upper[axis] = place[axis].value_or(stretch ? 1 : 0.5f);
  }
  return anchors;
}

}  // namespace

bool Value<Anchors>::read(Anchors& value, const Json& json, ValueReader& reader) {
  if (json.isText()) {
    const auto parsed = parse(json.text());
    if (parsed) value = *parsed;
    return parsed.has_value();
  }
  glm::vec4 numbers;
  if (!json.isArray() || json.size() % 2 != 0 || !Value<glm::vec4>::read(numbers, json, reader)) return false;
  const glm::vec2 lower(numbers.x, numbers.y);
  // Two numbers leave z and w unread, so the lower point must serve as both corners.
  value = {lower, json.size() == 4 ? glm::vec2(numbers.z, numbers.w) : lower};
  return true;
}

Json Value<Anchors>::write(const Anchors& value) { return Value<glm::vec4>::write({value.lower.x, value.lower.y, value.upper.x, value.upper.y}); }

}  // namespace engine
