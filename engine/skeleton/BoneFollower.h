#pragma once

#include "engine/skeleton/Skeletal.h"

namespace engine {

// Finds a bone by its name in every frame, and logs only once that there is none.
class BoneSearch {
 public:
  int find(const Skeletal* skeletal, const std::string& name);  // -1 for an unknown name

 private:
  std::pair<const SkeletonData*, std::string> missed_;
};

// Keeps its object on a bone: a hat on a head, a coin in a paw. While it is disabled or has no skeleton, the object
// stays where it is.
class BoneFollower : public Component {
 public:
  Ref<Skeletal> skeleton;
  std::string bone;
  bool followsRotation = true;
  bool followsZ = true;
  bool followsScale = false;

  void follow();
  static void placeAll();  // moves the objects of all active followers, once a frame

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<BoneFollower>& type);

 private:
  BoneSearch search_;
};

// Ties an object to a bone. Either the object follows the bone, or the bone follows the object: so eyes look where the
// game wants.
class UtilityBone : public Component {
 public:
  enum class Mode { Follow, Override };
  Ref<Skeletal> skeleton;  // none: the nearest one among the object and its parents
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
