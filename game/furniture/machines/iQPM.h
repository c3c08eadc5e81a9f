#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// A machine that an adult creature drives by running in it. It also works while the game is closed: `QPMManager` remembers
// which creature runs where.
class iQPM {
 public:
  virtual ~iQPM() = default;
  virtual const std::string& MachineKey() const = 0;  // its name in saved data
  virtual std::string TimerKey() const = 0;
  // Lets a creature go on that was running in the machine before a restart or a story.
  virtual void SetAnimalIntoMachine(const std::string& animalKey) = 0;
  // Hands out what was made while the game was closed.
  virtual void GiveOfflineCompletedReward(const std::string& animalKey) = 0;
  virtual void SetMachineActive(bool value) = 0;  // whether it takes new creatures
};

}  // namespace nibbets
