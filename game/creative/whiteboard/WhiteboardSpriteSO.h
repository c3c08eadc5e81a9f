#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"

namespace nibbets {

// Something that creatures paint: a look of one part of a picture, or a doodle, and its place on the board or the wall.
class WhiteboardSpriteSO : public DataAsset {
 public:
  std::shared_ptr<Sprite> sprite;
  glm::vec3 positionOffset{0};

  static void describe(Type<WhiteboardSpriteSO>& type) {
    type.field("sprite", &WhiteboardSpriteSO::sprite).field("positionOffset", &WhiteboardSpriteSO::positionOffset);
  }
};

}  // namespace nibbets
