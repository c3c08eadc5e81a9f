/*
 * Builds data assets from JSON in two steps and keeps them for the run. `make` creates an asset
 * and lists it with its name and labels; `finish` then reads the other fields and runs the hooks.
 * `loadAll` makes the assets of all files before it finishes them, so that references between them
 * resolve in either direction, while `add` does both steps for a single asset.
 */
#include "engine/scene/DataAsset.h"

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/Static.h"
#include "engine/data/Content.h"
#include "engine/scene/ContentReader.h"

namespace engine {
namespace {

// `owned` keeps the memory and `all` is what searches go through. `remove` takes an asset only out
// of `all`, so the plain pointers in `finish` stay valid when a hook removes one.
struct State {
  std::vector<std::unique_ptr<DataAsset>> owned;
  std::vector<Ref<DataAsset>> all;
};
Static<State> state;

Routine answerLater(std::string label, std::function<void(std::vector<Ref<DataAsset>>)> callback) {
  // The search comes after the wait, so assets added or removed in between are taken into account.
  co_await nextFrame();
  std::vector<Ref<DataAsset>> found;
  for (auto& asset : DataAssets::all())
    if (std::count(asset->labels.begin(), asset->labels.end(), label)) found.push_back(asset);
  callback(std::move(found));
}

}  // namespace

DataAsset* DataAssets::make(const Json& json, const std::string& where) {
  const auto* type = Types::find(json["type"].text());
  auto made = type && type->create ? type->create() : nullptr;
  auto* asset = dynamic_cast<DataAsset*>(made.get());
  // An unknown type, one that cannot be created and one that is no asset all arrive here as null.
  // In the last case `made` still owns the object and frees it.
  if (!asset) {
    Log::error(where + ": there is no kind of asset called \"" + json["type"].text() + "\"");
    return nullptr;
  }
  made.release();
  state->owned.emplace_back(asset);
  state->all.push_back(asset);
  asset->type_ = type;
  asset->name = json["name"].text();
  for (auto& label : json["labels"].items()) asset->labels.push_back(label.text());
  return asset;
}

// Reads the fields of assets that were just made. Assets refer to one another, so all of them must exist before this.
void DataAssets::finish(const std::vector<DataAsset*>& assets, const std::vector<Json>& contents, const std::string& where) {
  for (std::size_t i = 0; i < assets.size(); ++i) {
    auto fields = contents[i];
    // `make` has already used these three. They are taken out of a copy, which leaves the caller's
    // JSON as it was.
    for (auto* member : {"type", "name", "labels"}) fields.remove(member);
    ContentReader reader(where + assets[i]->name);
    const auto& type = assets[i]->type();
    readRecord(type, type.self(assets[i]), fields, reader);
  }
  // Two loops, so that every `onValidate` has run before the first `onLoaded`, which may look at
  // other assets.
  for (auto* asset : assets) guarded([&] { asset->onValidate(); }, [&] { return "asset " + asset->name; });
  for (auto* asset : assets)
    if (asset->isAlive()) guarded([&] { asset->onLoaded(); }, [&] { return "asset " + asset->name; });
}

void DataAssets::loadAll() {
  std::vector<DataAsset*> assets;
  std::vector<Json> contents;
  for (auto& file : Content::all("assets", {".json"})) {
    const auto content = Content::readJson(file);
    // A file holds either one asset or a list of them; a single object is treated as a list of
    // one.
    for (auto& json : content.isObject() ? Json::Array{content} : content.items()) {
      auto* asset = make(json, file);
      // Skipped before both lists grow, because `finish` pairs `assets[i]` with `contents[i]`.
      if (!asset) continue;
      assets.push_back(asset);
      contents.push_back(json);
    }
  }
  finish(assets, contents, "asset ");
}

Ref<DataAsset> DataAssets::add(const Json& json, const std::string& where) {
  auto* asset = make(json, where);
  if (asset) finish({asset}, {json}, where);
  return asset;
}

Ref<DataAsset> DataAssets::find(const std::string& name) { return find<DataAsset>(name); }
const std::vector<Ref<DataAsset>>& DataAssets::all() { return state->all; }

void DataAssets::withLabel(const std::string& label, std::function<void(std::vector<Ref<DataAsset>>)> callback) {
  Routines::startFree(answerLater(label, std::move(callback)));
}

// The reference is taken by value: the caller may pass an element of `all()`, which the erase
// would overwrite or destroy.
void DataAssets::remove(Ref<DataAsset> asset) {
  std::erase(state->all, asset);
  if (auto* target = asset.get()) target->die();
}

}  // namespace engine
