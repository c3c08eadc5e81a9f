#pragma once

#include <functional>

namespace nibbets {

// Something that a creature is doing and that can be ended: at once, or as soon as it looks right.
class IEndable {
 public:
  virtual ~IEndable() = default;
  virtual void End(bool instant, std::function<void()> callback) = 0;
};

// Joins two callbacks that wait for the same end. `earlier` is called first; either may be empty.
inline std::function<void()> Both(std::function<void()> earlier, std::function<void()> later) {
  if (!earlier) return later;
  if (!later) return earlier;
  return [earlier = std::move(earlier), later = std::move(later)] {
    earlier();
    later();
  };
}

// Something that tells how far it has come.
class ITrackable {
 public:
  virtual ~ITrackable() = default;
  virtual float GetProgress() = 0;
};

}  // namespace nibbets
