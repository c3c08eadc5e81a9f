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

// Somebody who plays on the card of an advertisement: another look each time, and the movements by name.
struct AdActor {
  std::shared_ptr<SkeletonData> skeleton;
  std::vector<std::string> looks;  // one of these skins
  std::vector<std::string> wears;  // and all of these over it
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

// Who and what is seen on the card of an advertisement: content/advertisement/play.json. Whatever is missing there is
// not seen, and the card works all the same.
struct AdPlay {
  AdActor carrier, friend_;
  std::shared_ptr<Sprite> scenery, mark, shadow, parcel, lid, surprise, leave, done;
  std::shared_ptr<AudioClip> sound;  // when the parcel opens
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
