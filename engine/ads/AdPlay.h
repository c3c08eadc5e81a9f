#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioGroup.h"
#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "engine/skeleton/SkeletonData.h"
#include "engine/types/Type.h"

namespace engine {

// A character on the card of an advertisement: its looks take turns from one showing to the next, and its movements
// are given by name.
struct AdActor {
  std::shared_ptr<SkeletonData> skeleton;
  std::vector<std::string> looks;  // skins, of which each showing uses the next one
  std::vector<std::string> wears;  // skins that are worn on top, all of them
  std::string face, stand, walk, cheer;

  static void describe(Type<AdActor>& type) {
    type.field("skeleton", &AdActor::skeleton)
        .field("looks", &AdActor::looks)
        .field("wears", &AdActor::wears)
        .field("face", &AdActor::face)
        .field("stand", &AdActor::stand)
        .field("walk", &AdActor::walk)
        .field("cheer", &AdActor::cheer);
  }
};

// The characters, pictures and sound on the card of an advertisement, read from content/advertisement/play.json. The
// card also works when some of them are missing there.
struct AdPlay {
  AdActor carrier, friend_;
  std::shared_ptr<Sprite> scenery, mark, shadow, parcel, lid, surprise, leave, done;
  std::shared_ptr<AudioClip> sound;  // plays when the parcel opens
  Ref<AudioGroup> soundGroup;

  static void describe(Type<AdPlay>& type) {
    type.field("carrier", &AdPlay::carrier)
        .field("friend", &AdPlay::friend_)
        .field("scenery", &AdPlay::scenery)
        .field("mark", &AdPlay::mark)
        .field("shadow", &AdPlay::shadow)
        .field("parcel", &AdPlay::parcel)
        .field("lid", &AdPlay::lid)
        .field("surprise", &AdPlay::surprise)
        .field("leave", &AdPlay::leave)
        .field("done", &AdPlay::done)
        .field("sound", &AdPlay::sound)
        .field("soundGroup", &AdPlay::soundGroup);
  }
};

}  // namespace engine
