#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/types/Type.h"

namespace engine {

// A table or a record that belongs to no scene: the game's creatures, its sounds, one sticker. There is one instance of
// each for the whole run, so its changes outlast a change of scene.
class DataAsset : public Mortal {
 public:
  std::string name;  // also the identifier in saved data
  std::vector<std::string> labels;

  // Both are called once all assets have been read: first `onValidate`, to work out what follows from the fields; then
  // `onLoaded`, to register the asset where others look it up.
  virtual void onValidate() {}
  virtual void onLoaded() {}

  const TypeInfo& type() const { return *type_; }

 private:
  friend class DataAssets;
  const TypeInfo* type_ = nullptr;
};

// All data assets, read from the files below content/assets before the first scene.
class DataAssets {
 public:
  static void loadAll();
  // For assets made by tests: {"type": "FoodTable", "name": "food", ...}.
  static Ref<DataAsset> add(const Json& json, const std::string& where = "");

  static Ref<DataAsset> find(const std::string& name);
  template <class T>
  static Ref<T> find(const std::string& name) {
    for (auto& asset : all())
      if (asset && asset->name == name)
        if (auto* found = dynamic_cast<T*>(asset.get())) return found;
    return {};
  }
  static const std::vector<Ref<DataAsset>>& all();
  // Calls back in a later frame; the list is empty when no asset has the label.
  static void withLabel(const std::string& label, std::function<void(std::vector<Ref<DataAsset>>)> callback);
  static void remove(Ref<DataAsset> asset);

 private:
  static DataAsset* make(const Json& json, const std::string& where);
  static void finish(const std::vector<DataAsset*>& assets, const std::vector<Json>& contents, const std::string& where);
};

}  // namespace engine
