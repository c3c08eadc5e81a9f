#pragma once

namespace nibbets {

// Anything in a scene that can be touched. Among several things under a finger, the one with the LOWER number wins.
class ITouchable {
 public:
  virtual ~ITouchable() = default;
  virtual int GetPriority() = 0;
};

}  // namespace nibbets
