#pragma once

#include "game/backbone/Registry.h"
#include "game/story/StoryTimeScriptableObject.h"

namespace nibbets {

// The table of all stories, in their order. A key begins with the story's number, which no other story may have.
class StoryTimeManagerData : public Registry<StoryTimeManagerData, Ref<StoryTimeScriptableObject>> {
 public:
  static constexpr const char* TooMany = "Can't have multiple storyTime managers!";
  // Used in place of a story's key: what opens with START is open from the beginning, what opens with END never opens.
  static constexpr const char* START = "START";
  static constexpr const char* END = "END";

  std::vector<Row> storyTimeDict;
  std::vector<Row>& Rows() { return storyTimeDict; }

  // START, the keys of all live stories, END.
  const std::vector<std::string>& Keys();
  void UpdateKeys();
  void Update();
  int GetIndex(const std::string& key);                                        // in `Keys`; -1 for an unknown key
  Ref<StoryTimeScriptableObject> GetStoryTime(const std::string& name) const;  // also finds stories that are not live
  bool StoryTimeExists(const std::string& name) const { return Find(name); }

  static void describe(Type<StoryTimeManagerData>& type) { type.field("storyTimeDict", &StoryTimeManagerData::storyTimeDict); }

 private:
  std::vector<std::string> keys;
  bool hasKeys = false;
};

}  // namespace nibbets
