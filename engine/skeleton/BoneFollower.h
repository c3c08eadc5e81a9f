#pragma once

#include "engine/skeleton/Skeletal.h"

namespace engine {

// Finds a bone by its name in every frame, and tells only once that there is none.
class BoneSearch {
 public:
  int find(const Skeletal* skeletal, const std::string& name);  // -1 for none

 private:
  std::pair<const SkeletonData*, std::string> missed_;
};

// Keeps its object on a bone: a hat on a head, a coin in a paw. Switched off or without a skeleton it leaves its
// object alone.
class BoneFollower : public Component {
 public:
  Ref<Skeletal> skeleton;
  std::string bone;
  bool followsRotation = true;
  bool followsZ = true;
  bool followsScale = false;

  void follow();
  static void placeAll();  // those that are active, once a frame

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<BoneFollower>& type);

 private:
  BoneSearch search_;
};

// An object tied to a bone. It takes the bone's place, or gives the bone its own: so eyes look where the game wants.
class UtilityBone : public Component {
 public:
  enum class Mode { Follow, Override };
  Ref<Skeletal> skeleton;  // none: the nearest one above
  std::string bone;
  Mode mode = Mode::Follow;

  Skeletal* target() const;
  void follow();
  void overrideBone();
  static void placeAll();

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<UtilityBone>& type);

 private:
  BoneSearch search_;
};

}  // namespace engine
