#pragma once

namespace nibbets::PetsRacing {

// Interface of the boosters in the race.
class IRacingBooster {
 public:
  virtual ~IRacingBooster() = default;

  virtual bool Use() = 0;  // returns false if the booster cannot be used now; the player then keeps it
  virtual bool IsBoosterActive() = 0;
  virtual void Disable() = 0;  // ends the booster without a sound
  virtual void Expire() = 0;   // uses up one jump of the coin generator; ends the paddle
};

}  // namespace nibbets::PetsRacing
