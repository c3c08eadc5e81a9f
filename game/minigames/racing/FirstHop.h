#pragma once

#include "engine/types/BoundEvent.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// Keeps the player's first hop from ending in the water. Until that hop, the buttons for hopping up or down are shown only while
// a raft can be reached on that side, or while a finger lies on them: when it is lifted, the creature hops onto the next raft.
// `OnRaftInReach` lets the scene show how to swipe, again and again while a raft stays in reach.
class FirstHop : public Component {
 public:
  BoundEvent<> OnRaftInReach;
  std::vector<Ref<SceneObject>> up, down;  // the buttons for each direction

  void onStarted() override { Show(false, false); }
  void onFrame() override;
  static void describe(Type<FirstHop>& type);

 private:
  void Show(bool upwards, bool downwards);

  bool isInReach = false;
  float sinceHint = 0;  // seconds
};

}  // namespace nibbets::PetsRacing
