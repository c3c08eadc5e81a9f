#pragma once

#include <string>

#include "engine/core/Event.h"

namespace engine {

// Addresses with which the system opens the game, or brings it back to a certain place: "nibbets://house/kitchen".
class DeepLinks {
 public:
  // The link that the game was started with, else "".
  static std::string launchAddress();
  static void setLaunchAddress(const std::string& address);

  // Call this for a link that arrives while the game runs. Any thread may call it; `activated` is raised on the main
  // thread in the next frame.
  static void open(const std::string& address);
  static inline StaticEvent<std::string> activated;
};

}  // namespace engine
