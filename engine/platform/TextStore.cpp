/*
 * Keeps texts in a map in memory and writes them as one JSON object when something has changed.
 * The two process-wide stores are opened in the settings folder at their first use. A flag, shared
 * between a store and its pending write, tells whether the file is behind: `flushing` clears it,
 * and a failed write sets it again.
 */
#include "engine/platform/TextStore.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/data/Json.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"

namespace engine {
namespace {

Static<std::optional<TextStore>> preferencesStore;
Static<std::optional<TextStore>> deviceStore;

TextStore& opened(std::optional<TextStore>& store, const char* name) {
  if (!store) store.emplace(Files::join(Folders::settings(), name));
  return *store;
}

}  // namespace

TextStore& preferences() { return opened(preferencesStore, "preferences.json"); }
TextStore& deviceValues() { return opened(deviceStore, "device.json"); }

void flushStores() {
  // A store that nobody has opened holds no changes, and is not opened just to be flushed.
  for (auto* store : {&*preferencesStore, &*deviceStore})
    if (*store) (*store)->flush();
}

// The next call of `preferences` builds the store anew. Changes that were not flushed are lost,
// since destroying a store writes nothing.
void reopenPreferences() { preferencesStore->reset(); }

TextStore::TextStore(std::string path) : path_(std::move(path)) {
  if (!Files::exists(path_)) return;
  try {
    const auto json = Json::parse(Files::read(path_));
    if (!json.isObject()) throw Json::Error("it holds no object");
    for (auto& [key, text] : json.members()) texts_[key] = text.text();
  } catch (const std::exception& error) {
    const auto aside = path_ + ".damaged";
    Log::error(path_ + " is damaged and was set aside as " + aside + ": " + error.what());
    guarded([&] { Files::copy(path_, aside, IfExists::Overwrite); }, [] { return "setting a damaged file aside"; });
  }
}

std::string TextStore::get(const std::string& key, const std::string& otherwise) const {
  const auto found = texts_.find(key);
  return found == texts_.end() ? otherwise : found->second;
}

void TextStore::set(const std::string& key, const std::string& text) {
  texts_[key] = text;
  *changed_ = true;
}

void TextStore::remove(const std::string& key) {
  // Removing an absent key does not mark the store, which spares a needless write.
  if (texts_.erase(key) > 0) *changed_ = true;
}

void TextStore::removeAll() {
  if (!texts_.empty()) *changed_ = true;
  texts_.clear();
}

void TextStore::flush() { flushing()(); }

std::function<void()> TextStore::flushing() {
  // Reads and clears the flag in one step. A `set` during a background write marks the store
  // again, so the next flush saves it.
  if (!changed_->exchange(false)) return [] {};
  // The work holds copies and shares only the flag, so the store may change or be destroyed before
  // it runs.
  return [path = path_, texts = texts_, changed = changed_] {
    auto json = Json::object();
    for (auto& [key, text] : texts) json.set(key, text);
    if (!guarded([&] { Files::writeAtomic(path, json.dump(2)); }, [&] { return "saving " + path; })) *changed = true;
  };
}

}  // namespace engine
