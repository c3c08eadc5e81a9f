#pragma once

namespace engine {

// Tells components beside a collider that the player pressed or tapped it: the one nearest to the viewer, and only
// where no element of the interface lies above.
class PointerNotices {
 public:
  static void follow();  // for the frame loop
};

}  // namespace engine
