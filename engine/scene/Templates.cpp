/*
 * Reads template files and keeps one built object for each name that `get` was asked for. `get`
 * builds it on the first request and returns the same object until `clear` frees them all.
 */
#include "engine/scene/Templates.h"

#include "engine/core/Static.h"
#include "engine/data/Content.h"
#include "engine/scene/SceneReader.h"
#include "engine/scene/World.h"

namespace engine {
namespace {
Static<std::map<std::string, SceneObject*>> templates;
}

Json Templates::json(const std::string& name) {
  const auto file = Content::find(name, {".json"}, "templates");
  return file.empty() ? Json() : Content::readJson(file);
}

Ref<SceneObject> Templates::get(const std::string& name) {
  // Only successes are kept, so a missing file is looked for again on each request.
  if (const auto known = templates->find(name); known != templates->end()) return known->second;
  const auto content = json(name);
  if (!content.isObject()) return {};
  SceneReader reader("template " + name, true);
  auto named = content;
  if (!named.has("name")) named.set("name", name);
  auto* object = reader.build(named, nullptr);
  (*templates)[name] = object;  // stored before the fields are read, since templates may refer to one another
  reader.readFields();
  return object;
}

void Templates::clear() {
  // The map is emptied before the first object is freed.
  for (auto& [name, object] : std::exchange(*templates, {})) World::current().freeTemplate(object);
}

}  // namespace engine
