#pragma once

namespace nibbets::PetsRacing {

// One kind of help, at work or not.
class IRacingBooster {
 public:
  virtual ~IRacingBooster() = default;

  virtual bool Use() = 0;  // false: it cannot help now, and is kept
  virtual bool IsBoosterActive() = 0;
  virtual void Disable() = 0;  // without a sound
  virtual void Expire() = 0;   // one of its uses is over
};

}  // namespace nibbets::PetsRacing
