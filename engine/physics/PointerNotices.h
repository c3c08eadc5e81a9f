#pragma once

namespace engine {

// Tells components beside a collider that the player pressed or tapped it. Only the collider nearest to the viewer is
// told, and only where no element of the interface lies above.
class PointerNotices {
 public:
  static void follow();  // for the frame loop
};

}  // namespace engine
