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

// Describes one kind of skeleton: its bones, the slots for its pictures, its skins and its animations. The file is read
// once and shared by all objects of that kind; content/README.md explains how to write it.
class SkeletonData {
 public:
  static std::vector<std::string> kinds() { return {".skeleton"}; }
  static std::shared_ptr<SkeletonData> load(const std::string& file);

  std::string name;
  std::vector<BoneData> bones;  // parents come before their children
  std::vector<SlotData> slots;  // from back to front
  std::vector<std::shared_ptr<Skin>> skins;
  std::map<std::string, std::shared_ptr<const Animation>> animations;
  float defaultMix = 0;

  int bone(const std::string& name) const;  // -1 for an unknown name
  int slot(const std::string& name) const;
  std::shared_ptr<Skin> skin(const std::string& name) const;
  std::shared_ptr<Skin> defaultSkin() const { return skin("default"); }

  // An unknown name is logged, and gives an empty animation of length 0, so that code that waits for its end goes on.
  std::shared_ptr<const Animation> animation(const std::string& name) const;

  // Logs an error: a bone, slot, skin or animation was asked for that the skeleton does not have.
  void tellUnknown(const std::string& kind, const std::string& name) const;
  // For tests: throws an exception instead, which shows where the unknown name was asked for.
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
