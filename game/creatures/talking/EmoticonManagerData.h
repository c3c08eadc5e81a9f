/*
 * Looks up pictures and animation clips by name and bubbles by number. Pictures and clips have
 * separate tables, so a name may be known in one and not in the other.
 */
#pragma once

#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/AnimatorMachine.h"
#include "game/backbone/Registry.h"

namespace nibbets {

// The table of all small pictures that creatures show in their speech bubbles, and of the bubbles.
class EmoticonManagerData : public Registry<EmoticonManagerData, std::shared_ptr<Sprite>> {
 public:
  static constexpr const char* TooMany = "Can't have multiple emoticon managers!";
  std::vector<Row> emoticonDict;
  std::vector<DisplayKVP<std::shared_ptr<AnimatorMachine>>> animClipDict;
  std::vector<std::shared_ptr<Sprite>> bubbles;
  std::vector<Row>& Rows() { return emoticonDict; }

  // True for a row without a picture too, where `GetSprite` still gives null.
  bool SpriteExists(const std::string& name) const { return Find(name); }
  std::shared_ptr<Sprite> GetSprite(const std::string& name) const {  // none for an unknown name
    const auto* row = Find(name);
    return row ? row->Value : nullptr;
  }
  bool AnimClipExists(const std::string& name) const { return FindClip(name); }
  std::shared_ptr<AnimatorMachine> GetAnimClip(const std::string& name) const {
    const auto* row = FindClip(name);
    return row ? row->Value : nullptr;
  }
  std::shared_ptr<Sprite> GetBubble(int index) const {  // the first bubble for an unknown number
    // Needs an `Instance`, unlike the search for clips, which finds nothing without one.
    const auto& all = Instance->bubbles;
    if (all.empty()) return nullptr;
    // With three bubbles, 1 gives the second, while -1 and 3 both give the first.
    return index >= 0 && index < static_cast<int>(all.size()) ? all[static_cast<std::size_t>(index)] : all.front();
  }

  static void describe(Type<EmoticonManagerData>& type) {
    using E = EmoticonManagerData;
    type.field("emoticonDict", &E::emoticonDict).field("animClipDict", &E::animClipDict).field("bubbles", &E::bubbles);
  }

 private:
  // A null result means an unknown name or no table yet.
  static const DisplayKVP<std::shared_ptr<AnimatorMachine>>* FindClip(const std::string& name) {
    return Instance ? FindRow(Instance->animClipDict, name) : nullptr;
  }
};

}  // namespace nibbets
