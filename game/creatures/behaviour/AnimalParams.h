#pragma once

#include "game/creatures/behaviour/AnimalNeeds.h"

namespace nibbets {

// How one living creature feels at this moment, and what it is like.
class AnimalParams {
 public:
  AnimalNeeds needs = std::make_shared<std::vector<AnimalNeedKVP>>();
  std::vector<AnimalParamKVP> parameters;

  void Init();
  void SetNeedValue(ANIMAL_NEEDS need, int amount);
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount);
  void SubtractNeedAmount(int amount);  // from every need
  // -1 and an error line when there is no such entry.
  int GetNeedValue(ANIMAL_NEEDS need) const;
  int GetParamValue(ANIMAL_PARAMS parameter) const;
};

}  // namespace nibbets
