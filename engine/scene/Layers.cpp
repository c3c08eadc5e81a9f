/*
 * Translates between layer names and numbers through one fixed table, and combines names into bit
 * masks.
 */
#include "engine/scene/Layers.h"

#include <array>
#include <string_view>

#include "engine/core/Log.h"

namespace engine {
namespace {

// The index is the layer's number, so an insertion renumbers all that follow. "Ignore Raycast"
// must stay at 2, which `kAllButIgnored` and the other spelling in `number` rely on.
constexpr std::array<std::string_view, 13> names{
    "Default", "TransparentFX",         "Ignore Raycast", "Background",       "Water", "UI",        "ObjectOfInterest",
    "Animal",  "BackgroundRaycastable", "MovingPlatform", "WalkablePlatform", "Hat",   "PaintStamp"};

}  // namespace

int Layers::number(const std::string& name) {
  for (std::size_t i = 0; i < names.size(); ++i)
    if (names[i] == name) return static_cast<int>(i);
  if (name == "IgnoreRaycast") return 2;
  Log::error("There is no layer \"" + name + "\"");
  return -1;
}

std::string Layers::name(int layer) { return layer >= 0 && layer < static_cast<int>(names.size()) ? std::string(names[layer]) : std::string(); }

unsigned Layers::mask(const std::vector<std::string>& names) {
  unsigned mask = 0;
  // The parameter hides the table here. "Default" (0) and "Water" (4) give 1 | 16 = 17.
  for (auto& name : names)
    if (const int layer = number(name); layer >= 0) mask |= 1u << layer;
  return mask;
}

}  // namespace engine
