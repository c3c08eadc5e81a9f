/*
 * Caches the selectable story keys on first use and rebuilds them in `Update`.
 */
#include "game/story/StoryTimeManagerData.h"

namespace nibbets {

void StoryTimeManagerData::UpdateKeys() {
  // START and END stay in the list even if no story is live.
  keys = {START};
  for (auto& row : All())
    if (row.Value && row.Value->isLive) keys.push_back(row.Key);
  keys.push_back(END);
  hasKeys = true;
}

const std::vector<std::string>& StoryTimeManagerData::Keys() {
  if (!hasKeys) UpdateKeys();
  return keys;
}

void StoryTimeManagerData::Update() {
  if (!Instance) return;
  UpdateKeys();
  ValuesUpdated();
}

// With two live stories, START is 0, the stories are 1 and 2, and END is 3. A story that is not
// live gives -1.
int StoryTimeManagerData::GetIndex(const std::string& key) {
  const auto found = std::find(Keys().begin(), Keys().end(), key);
  return found == keys.end() ? -1 : static_cast<int>(found - keys.begin());
}

Ref<StoryTimeScriptableObject> StoryTimeManagerData::GetStoryTime(const std::string& name) const {
  const auto* row = Find(name);
  return row ? row->Value : Ref<StoryTimeScriptableObject>();
}

}  // namespace nibbets
