/*
 * Looks up templates by folder and name, either at once or through a posted task.
 */
#include "game/backbone/ResourcesHelper.h"

#include "engine/core/Post.h"
#include "engine/scene/Templates.h"

namespace nibbets {

Ref<SceneObject> ResourcesHelper::GetUnlockableItem(const std::string& name) { return Templates::get(UNLOCKABLE_ITEM_FOLDER + name); }
Ref<SceneObject> ResourcesHelper::GetStoryTimeFlow(const std::string& name) { return Templates::get(FLOW_GRAPH_FOLDER + name); }

void ResourcesHelper::GetStoryTimeFlowAsync(const std::string& name, std::function<void(Ref<SceneObject>)> onFlowGet) {
  // The task holds its own name and callback, because the caller's may be gone by then. A missing
  // template still triggers the callback, with an empty reference.
  post([name, onFlowGet = std::move(onFlowGet)] {
    const auto flow = GetStoryTimeFlow(name);
    if (onFlowGet) onFlowGet(flow);
  });
}

}  // namespace nibbets
