#include "engine/scene/SceneReader.h"

#include "engine/core/Log.h"
#include "engine/scene/ContentReader.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Templates.h"
#include "engine/scene/UnderConstruction.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

// Reads the fields of one object's components; references such as "./Slot" are looked up from that object.
class FieldReader : public ContentReader {
 public:
  FieldReader(std::string where, const SceneReader& scene, const SceneObject& from) : ContentReader(std::move(where)), scene_(scene), from_(from) {}
  Mortal* resolve(const std::string& reference) override {
    auto* found = scene_.find(reference, from_);
    return found ? found : ContentReader::resolve(reference);
  }

 private:
  const SceneReader& scene_;
  const SceneObject& from_;
};

constexpr const char* kOwnNames = "names in templates";  // what the templates of an object call it; added by `SceneReader::contentOf`

// The component of this type that has `skip` others of the same type before it; null when there are too few.
Json* componentOfType(Json& components, const std::string& type, int skip) {
  for (std::size_t i = 0; i < components.size(); ++i) {
    if (components[i]["type"].text() != type) continue;
    if (skip == 0) return &components.item(i);
    --skip;
  }
  return nullptr;
}

}  // namespace

// Applies what a scene writes beside "template" to that one copy of the template: components are matched by their type,
// children by their name, and what has no match is added.
Json SceneReader::merged(const Json& base, const Json& changes) {
  auto result = base;
  for (auto& [name, value] : changes.members()) {
    if (name == "components")
      mergeComponents(result.member("components"), value);
    else if (name == "children")
      mergeChildren(result.member("children"), value);
    else if (name != "template")
      result.set(name, value);
  }
  return result;
}

void SceneReader::mergeComponents(Json& result, const Json& changes) {
  std::map<std::string, int> seen;  // by type: the second change of a type goes to the second component of that type
  for (auto& change : changes.items()) {
    const auto& type = change["type"].text();
    Json* match = componentOfType(result, type, seen[type]);
    ++seen[type];
    if (!match) {
      result.add(change);
      continue;
    }
    for (auto& [name, value] : change.members()) match->set(name, value);
  }
}

void SceneReader::mergeChildren(Json& result, const Json& changes) {
  for (auto& change : changes.items()) {
    Json* match = nullptr;
    for (std::size_t i = 0; i < result.size() && !match; ++i)
      if (result[i]["name"].text() == change["name"].text()) match = &result.item(i);
    if (match && !change.has("template"))
      *match = merged(*match, change);
    else
      result.add(change);
  }
}

// Replaces "template" by the content of that template. Without it the object stays empty: the components that are written
// beside it are only changes, and would fail in each frame.
Json SceneReader::expanded(const Json& json) const {
  if (!json.has("template")) return json;
  const auto& names = json["template"];
  const auto base = contentOf(names.isText() ? Json::array().add(names) : names, json["name"].text("object"));
  auto changes = json;
  if (base.isNull())
    for (auto* parts : {"components", "children"}) changes.remove(parts);
  auto result = expanded(merged(base, changes));
  if (!result.has("name") && names.isText()) result.set("name", names);
  return result;
}

// Applies each of the templates over those before it. Returns null if there is none of them.
Json SceneReader::contentOf(const Json& templates, const std::string& object) const {
  Json result;
  auto ownNames = Json::array();
  for (auto& name : templates.items()) {
    const auto content = Templates::json(name.text());
    if (!content.isObject()) {
      Log::error(file_ + ", " + object + ": there is no template \"" + name.text() + "\"");
      continue;
    }
    const auto one = expanded(content);
    for (auto& own : one[kOwnNames].items()) ownNames.add(own);
    if (one.has("name")) ownNames.add(one["name"]);
    result = merged(result, one);
    result.set(kOwnNames, ownNames);
  }
  return result;
}

SceneObject* SceneReader::build(const Json& json, Transform* parent) {
  const FieldsPending pending;
  const auto content = expanded(json);
  auto& world = World::current();
  auto* object = world.make(content["name"].text("object"), parent, asTemplate_);
  if (parent == nullptr || tops_.empty()) tops_.push_back(object);
  if (json.has("template")) copies_[object] = content[kOwnNames];
  object->tag = content["tag"].text();
  const auto& layer = content["layer"];
  object->layer = layer.isText() ? std::max(Layers::number(layer.text()), 0) : static_cast<int>(layer.integer());
  world.setFlags(*object, content["active"].boolean(true));

  auto place = Json::object();
  for (auto* name : {"position", "rotation", "scale"}) {
    const auto& value = content[name];
    if (value.isNull()) continue;
    // Most objects turn in the plane only, so a single number is the angle about z.
    place.set(name, name == std::string("rotation") && value.isNumber() ? Json::array().add(0).add(0).add(value) : value);
  }
  ValueReader reader(file_ + ", " + object->path());
  readRecord(object->transform->type(), object->transform, place, reader);

  buildComponents(*object, content["components"]);
  for (auto& child : content["children"].items()) build(child, object->transform);
  return object;
}

void SceneReader::buildComponents(SceneObject& object, const Json& components) {
  for (auto& json : components.items()) {
    const auto& name = json["type"].text();
    const auto* type = Types::find(name);
    if (!type) {
      Log::error(file_ + ", " + object.path() + ": there is no component \"" + name + "\"");
      continue;
    }
    auto* component = World::current().attach(object, *type);
    if (!component) continue;
    World::current().setEnabledFlag(*component, json["enabled"].boolean(true));
    auto fields = json;
    fields.remove("type");
    fields.remove("enabled");
    fields_.push_back({component, std::move(fields)});
  }
}

void SceneReader::readFields() {
  const FieldsPending pending;
  for (auto& [component, json] : fields_) {
    const auto& type = component->type();
    FieldReader reader(file_ + ", " + component->object->path(), *this, *component->object);
    readRecord(type, type.self(component), json, reader);
  }
  fields_.clear();
}

SceneObject* SceneReader::findBelow(SceneObject& top, const std::string& path) {
  const auto slash = path.find('/');
  if (top.name == path.substr(0, slash)) {
    if (slash == std::string::npos) return &top;
    if (auto below = top.transform->find(path.substr(slash + 1))) return below->object;
  }
  for (auto* child : top.transform->children())
    if (auto* found = findBelow(*child->object, path)) return found;
  return nullptr;
}

// A template refers to itself by its own name, also in a copy that is called otherwise.
SceneObject* SceneReader::findInCopy(SceneObject& copy, const std::string& path) const {
  if (auto* found = findBelow(copy, path)) return found;
  const auto slash = path.find('/');
  for (auto& own : copies_.at(&copy).items()) {
    if (own.text() != path.substr(0, slash)) continue;
    if (slash == std::string::npos) return &copy;
    if (auto below = copy.transform->find(path.substr(slash + 1))) return below->object;
  }
  return nullptr;
}

Mortal* SceneReader::find(const std::string& reference, const SceneObject& from) const {
  // "Bed@Slot" names the first Slot component on the object "Bed", "Bed@Slot#2" the second one.
  const auto at = reference.find('@');
  const auto path = reference.substr(0, at);
  SceneObject* object = nullptr;
  if (path.empty() || path == ".") {
    object = const_cast<SceneObject*>(&from);
  } else if (path.starts_with("./")) {
    if (auto below = from.transform->find(path.substr(2))) object = below->object;
  } else {
    for (const auto* place = from.transform; place && !object; place = place->parent())
      if (copies_.contains(place->object)) object = findInCopy(*place->object, path);
    for (auto top = tops_.begin(); top != tops_.end() && !object; ++top) object = findBelow(**top, path);
  }
  if (!object || at == std::string::npos) return object;
  auto type = reference.substr(at + 1);
  int skip = 0;
  if (const auto number = type.find('#'); number != std::string::npos) {
    skip = std::atoi(type.c_str() + number + 1) - 1;
    type.resize(number);
  }
  const auto* wanted = Types::find(type);
  if (!wanted) return nullptr;
  for (auto& component : object->components()) {
    if (!component->type().isA(*wanted)) continue;
    if (skip == 0) return component.get();
    --skip;
  }
  return nullptr;
}

}  // namespace engine
