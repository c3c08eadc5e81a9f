#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/skeleton/Animation.h"
#include "engine/skeleton/Skin.h"

namespace engine {

struct BoneData {
  std::string name;
  int parent = -1;
  glm::vec2 position{0};
  float rotation = 0;
  glm::vec2 scale{1};
  int watched = -1;  // a bone that this one moves towards, by `watchReach` at most
  float watchReach = 0;
};

struct SlotData {
  std::string name;
  int bone = 0;
  std::string attachment;
  glm::vec4 colour{1};
};

// All that is known of a kind of puppet: its bones, the slots for its pictures, what it can wear and how it can move.
// One file, read once and shared by all who look like that; content/README.md tells how to write it.
class SkeletonData {
 public:
  static std::vector<std::string> kinds() { return {".skeleton"}; }
  static std::shared_ptr<SkeletonData> load(const std::string& file);

  std::string name;
  std::vector<BoneData> bones;  // parents first
  std::vector<SlotData> slots;  // from back to front
  std::vector<std::shared_ptr<Skin>> skins;
  std::map<std::string, std::shared_ptr<const Animation>> animations;
  float defaultMix = 0;

  int bone(const std::string& name) const;  // -1 when there is none
  int slot(const std::string& name) const;
  std::shared_ptr<Skin> skin(const std::string& name) const;
  std::shared_ptr<Skin> defaultSkin() const { return skin("default"); }

  // An unknown one is logged, and plays as an empty one of length 0, so that whoever waits for its end goes on.
  std::shared_ptr<const Animation> animation(const std::string& name) const;

  // Tells that somebody asked for a bone, slot, skin or animation that it lacks: an error line, and the game goes on.
  void tellUnknown(const std::string& kind, const std::string& name) const;
  // For tests that want to see where it was asked for: an exception instead.
  static void throwForUnknown(bool on);
};

// A resource that names one movement of one file: "creature:idle/bodyFrontIdle01".
struct AnimationReference {
  std::shared_ptr<SkeletonData> skeleton;
  std::string animation;
  static AnimationReference fromJson(const Json& json);
  Json toJson() const;
};

}  // namespace engine
