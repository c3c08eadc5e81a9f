#pragma once

#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"

namespace nibbets {

// What a creature feels or wants, as a small picture for its speech bubble.
struct EmoticonItem {
  std::string name;
  std::shared_ptr<engine::Sprite> sprite;

  std::shared_ptr<engine::Sprite> Sprite() const { return sprite; }
  static void describe(Type<EmoticonItem>& type) { type.field("name", &EmoticonItem::name).field("sprite", &EmoticonItem::sprite); }
};

}  // namespace nibbets
