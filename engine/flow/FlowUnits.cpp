/*
 * Lists the registered unit types, finds one by the name a graph uses, and judges whether an
 * output may feed an input. `FlowMachine` calls it while it reads a graph.
 */
#include "engine/flow/FlowUnits.h"

#include <set>

#include "engine/flow/FlowMachine.h"
#include "engine/flow/StockUnits.h"

namespace engine {

std::vector<FlowUnits::Entry> FlowUnits::all() {
  std::vector<Entry> entries;
  for (auto* type : Types::implementing<FlowUnit>()) {
    // A type without the "unit" attribute is still listed, under its type name and with no
    // category.
    const auto found = type->attributes.find("unit");
    const auto texts = found == type->attributes.end() ? Attributes() : found->second;
    const auto text = [&](const std::string& name, const std::string& otherwise) {
      const auto value = texts.find(name);
      return value == texts.end() ? otherwise : value->second;
    };
    entries.push_back({type, text("category", ""), text("title", type->name), text("subtitle", "")});
  }
  return entries;
}

const TypeInfo* FlowUnits::find(const std::string& title) {
  for (auto& entry : all())
    if (entry.title == title || entry.type->name == title) return entry.type;
  return nullptr;
}

// Numbers and bool convert among themselves, so int to float passes, while string to float or
// string to vec3 does not. Any pair with another type passes, as a Transform can give its position
// to a vec3.
bool FlowUnits::canConnect(std::type_index from, std::type_index to) {
  static const std::set<std::type_index> numbers{typeid(bool), typeid(int), typeid(std::int64_t), typeid(float), typeid(double)};
  static const std::set<std::type_index> plain{typeid(std::string), typeid(glm::vec3)};
  if (from == to) return true;
  const auto isPlain = [](std::type_index type) { return numbers.contains(type) || plain.contains(type); };
  if (numbers.contains(from) && numbers.contains(to)) return true;
  return !(isPlain(from) && isPlain(to));
}

}  // namespace engine
