/*
 * Blends colour and alpha independently, each along its own list of keys, and joins them into one
 * RGBA value. The constructor sorts both lists by place, which the blending relies on. In JSON
 * each key is a row that starts with its place, followed by red, green and blue or by the alpha.
 */
#include "engine/data/Gradient.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

template <class Key>
std::vector<Key> inOrder(std::vector<Key> keys) {
  // A stable sort keeps keys at the same place in their given order, which decides the values on
  // either side of a jump.
  std::stable_sort(keys.begin(), keys.end(), [](const Key& a, const Key& b) { return a.place < b.place; });
  return keys;
}

// The member pointer picks the field to blend, so that one function serves both kinds of key.
// Outside the keys the nearest end value holds.
template <class Key, class V>
V mixed(const std::vector<Key>& keys, V Key::*value, float place, V otherwise) {
  if (keys.empty()) return otherwise;
  const auto next = std::find_if(keys.begin(), keys.end(), [&](const Key& key) { return key.place > place; });
  if (next == keys.begin()) return keys.front().*value;
  if (next == keys.end()) return keys.back().*value;
  const auto& before = *std::prev(next);
  // `next` lies strictly behind `place` and `before` does not, so the divisor is above 0. With
  // keys at 0.2 and 0.6, place 0.3 mixes in a quarter of the later value.
  return glm::mix(before.*value, (*next).*value, (place - before.place) / (next->place - before.place));
}

// Reads a list of rows with `length` numbers each; returns false for anything else.
bool readNumbers(const Json& json, std::size_t length, std::vector<glm::vec4>& rows) {
  if (!json.isNull() && !json.isArray()) return false;
  for (auto& item : json.items()) {
    if (item.size() != length) return false;
    // A row has room for four numbers, so `length` must not exceed 4.
    glm::vec4 row(0);
    for (std::size_t i = 0; i < length; ++i) {
      if (!item[i].isNumber()) return false;
      row[static_cast<int>(i)] = static_cast<float>(item[i].number());
    }
    rows.push_back(row);
  }
  return true;
}

}  // namespace

Gradient::Gradient(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas)
    : colours_(inOrder(std::move(colours))), alphas_(inOrder(std::move(alphas))) {}

glm::vec4 Gradient::at(float place) const {
  // Without colour keys the result is white, without alpha keys opaque.
  return {mixed(colours_, &ColourKey::colour, place, glm::vec3(1)), mixed(alphas_, &AlphaKey::alpha, place, 1.0f)};
}

bool Value<Gradient>::read(Gradient& value, const Json& json, ValueReader&) {
  std::vector<glm::vec4> colourRows, alphaRows;
  // Both lists must pass before `value` is replaced, so a failed read leaves the old gradient
  // whole.
  if (!json.isObject() || !readNumbers(json["colours"], 4, colourRows) || !readNumbers(json["alphas"], 2, alphaRows)) return false;
  std::vector<Gradient::ColourKey> colours;
  std::vector<Gradient::AlphaKey> alphas;
  for (auto& row : colourRows) colours.push_back({row[0], {row[1], row[2], row[3]}});
  for (auto& row : alphaRows) alphas.push_back({row[0], row[1]});
  value = Gradient(std::move(colours), std::move(alphas));
  return true;
}

Json Value<Gradient>::write(const Gradient& value) {
  auto colours = Json::array(), alphas = Json::array();
  // The order of numbers must match the row indices in read.
  for (auto& key : value.colours()) colours.add(Json::array().add(key.place).add(key.colour.r).add(key.colour.g).add(key.colour.b));
  for (auto& key : value.alphas()) alphas.add(Json::array().add(key.place).add(key.alpha));
  return Json::object().set("colours", colours).set("alphas", alphas);
}

}  // namespace engine
