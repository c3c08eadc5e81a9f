#pragma once

#include <array>

#include "game/backbone/touches/TouchInput.h"

namespace nibbets {

// Pushes the house along below the fingers, while it is played with and while it is decorated. The heel of a child's hand often lies
// beside the finger that swipes, and moves a little with it. So the house follows the finger that goes farther, whichever came first.
class HouseScroll {
 public:
  // The units by which the view has to move after this finger. 0 while another finger pushes the house, or if there is no house.
  float Follow(TouchInput& touch);
  void Leave(const TouchInput& touch);

  static void KeepView();  // from moving on to the thing that the player carries
  static void MoveView(float way);

 private:
  bool Leads(TouchInput& touch);

  Ref<TouchInput> leading;
  std::array<float, 2> steps{};  // of the leading finger in its last frames, in pixels
};

}  // namespace nibbets
