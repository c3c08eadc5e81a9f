#pragma once

#include <map>

#include "engine/scene/Single.h"
#include "framework/Prelude.h"

namespace nibbets {

// Keeps texts that one screen leaves for another, until the game is closed.
class SavedInfoManager : public Component {
 public:
  static inline Single<SavedInfoManager> Instance;

  void SetInfo(const std::string& key, const std::string& value) { savedDataContainer[key] = value; }
  std::string GetInfo(const std::string& key) const {
    const auto found = savedDataContainer.find(key);
    return found == savedDataContainer.end() ? "" : found->second;
  }

  void onCreated() override {
    if (Instance.claim(this, Duplicate::RemoveComponent)) object->surviveSceneChanges();
  }

 private:
  std::map<std::string, std::string> savedDataContainer;
};

}  // namespace nibbets
