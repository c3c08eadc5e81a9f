/*
 * Keeps the register of described classes and enumerations, and moves records between memory and
 * JSON by their descriptions. `typeOf` builds one TypeInfo for each class, and `Types::insert`
 * files a pointer to it under its name, so that a text can lead to the class. The record functions
 * walk the fields of such a description and leave the converting to each field. A class must be
 * added before its name is looked up, as an unknown name just gives null.
 */
#include "engine/types/Type.h"

#include <charconv>
#include <cstdlib>

#include "engine/core/Log.h"

namespace engine {
namespace {

// The descriptions of all classes. They never change, so they are kept when the engine starts anew.
struct Registry {
  std::vector<const TypeInfo*> types;
  std::unordered_map<std::string, const TypeInfo*> byName;
  std::unordered_map<std::type_index, EnumInfo> enumerations;
};

Registry& registry() {
  // Made at first use, so static initialisers can register in any order, and never deleted, so it
  // outlasts other statics.
  static Registry* const registry = new Registry;
  return *registry;
}

}  // namespace

const std::string* EnumInfo::nameOf(std::int64_t value) const {
  for (auto& [text, number] : values)
    if (number == value) return &text;
  return nullptr;
}

// Names win over numbers. A number must fill the whole text, so "3" is read and "3x" is not, but
// it need not be a listed value.
std::optional<std::int64_t> EnumInfo::parse(const std::string& nameOrNumber) const {
  for (auto& [text, number] : values)
    if (text == nameOrNumber) return number;
  std::int64_t number = 0;
  const auto* end = nameOrNumber.data() + nameOrNumber.size();
  const auto result = std::from_chars(nameOrNumber.data(), end, number);
  return result.ec == std::errc() && result.ptr == end ? std::optional(number) : std::nullopt;
}

const EnumInfo* EnumInfo::of(std::type_index type) {
  const auto found = registry().enumerations.find(type);
  return found == registry().enumerations.end() ? nullptr : &found->second;
}

Mortal* ValueReader::resolve(const std::string&) { return nullptr; }
Mortal* ValueReader::resolveAsset(const std::string&, bool (*)(Mortal*)) { return nullptr; }

void ValueReader::complain(const std::string& what) const {
  if (!where.empty()) Log::error(where + ": " + what);
}

// Fails only if the JSON is no object; a bad member is reported and the others are still read. A
// null that a field refuses is passed over silently.
bool readRecord(const TypeInfo& type, void* record, const Json& json, ValueReader& reader) {
  if (!json.isObject()) return false;
  // Reads the fields in the order of the description, not of the file: a slider needs its range before its value.
  for (auto& field : type.fields) {
    const auto* member = json.find(field->name);
    // A class may describe a field under the name of an inherited one. `field` searches from the
    // back and gives the later one, so the earlier is skipped here.
    if (!member || type.field(field->name) != field.get()) continue;
    if (!field->read(record, *member, reader) && !member->isNull())
      reader.complain("\"" + field->name + "\" of " + type.name + " cannot be " + member->dump().substr(0, 60));
  }
  for (auto& [name, member] : json.members())
    if (!type.field(name)) reader.complain(type.name + " has no field \"" + name + "\"");
  return true;
}

Json writeRecord(const TypeInfo& type, const void* record) {
  auto json = Json::object();
  for (auto& field : type.fields) json.set(field->name, field->write(record));
  return json;
}

void copyRecord(const TypeInfo& type, void* to, const void* from, ValueCopier& copier) {
  for (auto& field : type.fields) field->copy(to, from, copier);
}

bool TypeInfo::isA(const TypeInfo& other) const {
  if (this == &other) return true;
  for (auto* base : bases)
    if (base->isA(other)) return true;
  return false;
}

const FieldInfo* TypeInfo::field(const std::string& wanted) const {
  for (auto field = fields.rbegin(); field != fields.rend(); ++field)
    if ((*field)->name == wanted) return field->get();
  return nullptr;
}

// Looks at its own methods before those of the bases, so a class hides an inherited method of the
// same name.
const MethodInfo* TypeInfo::method(const std::string& wanted) const {
  for (auto& method : methods)
    if (method.name == wanted) return &method;
  for (auto* base : bases)
    if (auto* found = base->method(wanted)) return found;
  return nullptr;
}

void Types::insert(TypeInfo& info, const std::string& name) {
  info.name = name;
  // `emplace` leaves an existing entry alone: adding a class again under its name changes nothing,
  // and a second class of that name enters neither `byName` nor `types`.
  if (registry().byName.emplace(name, &info).second) {
    registry().types.push_back(&info);
  } else if (registry().byName[name] != &info) {
    Log::error("Two classes are called \"" + name + "\"; the first one keeps the name");
  }
}

void Types::insert(std::type_index type, EnumInfo info) { registry().enumerations[type] = std::move(info); }

const TypeInfo* Types::find(const std::string& name) {
  const auto found = registry().byName.find(name);
  return found == registry().byName.end() ? nullptr : found->second;
}

// This is the live list, so adding a class during a loop over it may invalidate the loop.
const std::vector<const TypeInfo*>& Types::all() { return registry().types; }

}  // namespace engine
