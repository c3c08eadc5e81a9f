#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// Loads templates by name while the game runs: things that stories unlock, and the stories themselves.
class ResourcesHelper {
 public:
  static constexpr const char* UNLOCKABLE_ITEM_FOLDER = "Unlockable Items/";
  static constexpr const char* FLOW_GRAPH_FOLDER = "Story Flows/";

  // Empty when there is no such template.
  static Ref<SceneObject> GetUnlockableItem(const std::string& name);
  static Ref<SceneObject> GetStoryTimeFlow(const std::string& name);
  // Calls `onFlowGet` in a later frame.
  static void GetStoryTimeFlowAsync(const std::string& name, std::function<void(Ref<SceneObject>)> onFlowGet);
};

}  // namespace nibbets
