#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// A machine that an adult creature drives by running in it. It goes on while the player is elsewhere: `QPMManager`
// remembers who runs where.
class iQPM {
 public:
  virtual ~iQPM() = default;
  virtual const std::string& MachineKey() const = 0;  // its name in saved data
  virtual std::string TimerKey() const = 0;
  // A creature that was running in it before goes on.
  virtual void SetAnimalIntoMachine(const std::string& animalKey) = 0;
  // What was made while nobody looked.
  virtual void GiveOfflineCompletedReward(const std::string& animalKey) = 0;
  virtual void SetMachineActive(bool value) = 0;  // whether it takes new creatures
};

}  // namespace nibbets
