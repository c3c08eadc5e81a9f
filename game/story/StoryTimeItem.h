#pragma once

#include "game/story/StoryTimeManagerData.h"

namespace nibbets {

// Names a story in the description of something else: a room that opens after it, a toy that it brings.
struct StoryTimeItem {
  std::string name;

  // Returns none for START, END and unknown stories.
  Ref<StoryTimeScriptableObject> StoryTime() {
    if (!storyTime && StoryTimeManagerData::Instance) storyTime = StoryTimeManagerData::Instance->GetStoryTime(name);
    return storyTime;
  }
  static void describe(Type<StoryTimeItem>& type) { type.field("name", &StoryTimeItem::name); }

 private:
  Ref<StoryTimeScriptableObject> storyTime;
};

}  // namespace nibbets
