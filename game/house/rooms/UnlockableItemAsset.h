#pragma once

#include "game/story/StoryTimeItem.h"

namespace nibbets {

// A thing that one story brings into the house, and perhaps another takes away again.
class UnlockableItemAsset : public DataAsset {
 public:
  glm::vec3 pos{0};
  glm::vec3 rot{0};    // degrees about the axes
  glm::vec3 scale{1};  // not applied: spawned things keep the scale of their template
  StoryTimeItem inactiveAfterStorytime;
  StoryTimeItem activeAfterStorytime;
  std::string root;  // path of the parent object; empty: the manager's `objectParent`
  std::string templateName;

  Ref<SceneObject> UnlockableItemTemplate() const;
  static void describe(Type<UnlockableItemAsset>& type);
};

}  // namespace nibbets
