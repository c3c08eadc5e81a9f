#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Builds objects from the text of a scene or a template; content/README.md explains the format. All objects and
// components are made first, then their fields are read, so that any of them can refer to any other.
class SceneReader {
 public:
  explicit SceneReader(std::string file, bool asTemplate = false) : file_(std::move(file)), asTemplate_(asTemplate) {}

  SceneObject* build(const Json& json, Transform* parent);
  void readFields();
  // Finds an object of this file by its path or name, or one of its components; the search starts at `from`.
  Mortal* find(const std::string& reference, const SceneObject& from) const;
  // Finds `top` or the first object below it, active or not, that has this name or begins this path.
  static SceneObject* findBelow(SceneObject& top, const std::string& path);

 private:
  struct Fields {
    Component* component;
    Json json;
  };

  static Json merged(const Json& base, const Json& changes);
  static void mergeComponents(Json& result, const Json& changes);
  static void mergeChildren(Json& result, const Json& changes);
  Json expanded(const Json& json) const;
  Json contentOf(const Json& templates, const std::string& object) const;
  SceneObject* findInCopy(SceneObject& copy, const std::string& path) const;
  void buildComponents(SceneObject& object, const Json& components);

  std::string file_;
  bool asTemplate_;
  std::vector<Fields> fields_;
  std::vector<SceneObject*> tops_;
  // Objects made from templates, in which names are looked up first, and how these templates call them.
  std::map<const SceneObject*, Json> copies_;
};

}  // namespace engine
