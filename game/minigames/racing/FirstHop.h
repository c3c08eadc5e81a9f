#pragma once

#include "engine/types/BoundEvent.h"
#include "framework/Prelude.h"

namespace nibbets::PetsRacing {

// Keeps the first hop of a race out of the water: until then an arrow, and the part of the screen that does the same, is
// there only while a raft can be reached on its side. The scene shows then what a finger can do.
class FirstHop : public Component {
 public:
  BoundEvent<> OnRaftInReach;
  std::vector<Ref<SceneObject>> up, down;

  void onStarted() override { Show(false, false); }
  void onFrame() override;
  static void describe(Type<FirstHop>& type);

 private:
  void Show(bool upwards, bool downwards);
  bool isInReach = false;
};

}  // namespace nibbets::PetsRacing
