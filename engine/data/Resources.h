#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/data/Content.h"
#include "engine/types/Value.h"

namespace engine {

// Finds and shares what is read from a file of its own: pictures, sounds, skeletons. A class becomes a resource by two
// static members: `kinds()`, the file endings, and `load(file)`, which returns null for a broken file. Each file is
// loaded once, and again only after its last user has let go of it.
class Resources {
 public:
  // Returns null, without an error, when there is no such file: asking whether a resource exists is fine.
  template <class T>
  static std::shared_ptr<T> load(const std::string& name) {
    static Static<std::map<std::string, std::weak_ptr<T>>> cache;
    if (auto known = (*cache)[name].lock()) return known;
    const auto file = Content::find(name, T::kinds());
    if (file.empty()) return nullptr;
    auto loaded = T::load(file);
    (*cache)[name] = loaded;
    return loaded;
  }
};

template <class T>
struct Value<std::shared_ptr<T>> {
  static bool read(std::shared_ptr<T>& value, const Json& json, ValueReader& reader) {
    if (json.isNull()) return true;
    if (!json.isText()) return false;
    value = json.text().empty() ? nullptr : Resources::load<T>(json.text());
    if (!value && !json.text().empty()) reader.complain("there is no file for \"" + json.text() + "\"");
    return true;
  }
  static Json write(const std::shared_ptr<T>&) { return {}; }
  static void copy(std::shared_ptr<T>& to, const std::shared_ptr<T>& from, ValueCopier&) { to = from; }
};

}  // namespace engine
