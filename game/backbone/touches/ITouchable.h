#pragma once

namespace nibbets {

// Anything in a scene that a finger can reach. Among several under one finger the LOWER number wins.
class ITouchable {
 public:
  virtual ~ITouchable() = default;
  virtual int GetPriority() = 0;
};

}  // namespace nibbets
