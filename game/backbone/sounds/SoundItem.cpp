#include "game/backbone/sounds/SoundItem.h"

#include "game/backbone/sounds/SoundManagerData.h"

namespace nibbets {

std::shared_ptr<AudioClip> SoundItem::Clip() {
  if (clip || !SoundManagerData::Instance) return clip;
  const auto& sounds = *SoundManagerData::Instance;
  clip = sounds.GetClip(name);
  if (clip) return clip;
  const auto newName = sounds.GetName(guid);
  if (newName.empty()) return nullptr;  // keeps the old name, because a later table may contain it again
  name = newName;
  return clip = sounds.GetClip(name);
}

void SoundItem::describe(Type<SoundItem>& type) {
  type.field("name", &SoundItem::name).field("group", &SoundItem::group).field("guid", &SoundItem::guid).field("minDelay", &SoundItem::minDelay);
}

}  // namespace nibbets
