#pragma once

#include "game/creatures/talking/EmoticonManager.h"

namespace nibbets {

// What a creature feels or wants, as a small picture for its speech bubble. The picture is looked up by `name` on first use.
struct EmoticonItem {
  std::string name;
  mutable std::shared_ptr<engine::Sprite> sprite;
  mutable std::shared_ptr<AnimatorMachine> animClip;

  std::shared_ptr<engine::Sprite> Sprite() const {
    if (!sprite && Table()) sprite = Table()->GetSprite(name);
    return sprite;
  }
  std::shared_ptr<AnimatorMachine> AnimClip() const {
    if (!animClip && Table()) animClip = Table()->GetAnimClip(name);
    return animClip;
  }
  static void describe(Type<EmoticonItem>& type) {
    type.field("name", &EmoticonItem::name).field("sprite", &EmoticonItem::sprite).field("animClip", &EmoticonItem::animClip);
  }

 private:
  static Ref<EmoticonManagerData> Table() { return EmoticonManager::Instance ? EmoticonManager::Instance->Data() : Ref<EmoticonManagerData>(); }
};

}  // namespace nibbets
