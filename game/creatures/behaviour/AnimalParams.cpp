/*
 * Keeps the needs and traits of one creature as short lists of pairs that are searched from the
 * front for each access. `Init` has to run before the other methods find an entry. Levels are held
 * within 0 to 100 at each write.
 */
#include "game/creatures/behaviour/AnimalParams.h"

#include <algorithm>

namespace nibbets {
namespace {
constexpr int kMost = 100;
constexpr int kNeedAtFirst = 50;
constexpr int kMiddling = 3;
}  // namespace

void AnimalParams::Init() {
  // Emptied in place rather than replaced, because other holders of the shared pointer would
  // otherwise keep an outdated list.
  needs->clear();
  parameters.clear();
  for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) needs->push_back({need, kNeedAtFirst});
  for (auto parameter : {LAZY_ACTIVE, SLOW_FAST, SHORTTEMPER_CALM, SOLITARY_SOCIAL}) parameters.push_back({parameter, kMiddling});
}

void AnimalParams::SetNeedValue(ANIMAL_NEEDS need, int amount) {
  for (auto& entry : *needs)
    if (entry.need == need) entry.value = std::clamp(amount, 0, kMost);
}

void AnimalParams::ChangeNeedValue(ANIMAL_NEEDS need, int amount) {
  // The sum is clamped, so 90 plus 50 gives 100, and 3 minus 5 gives 0.
  for (auto& entry : *needs)
    if (entry.need == need) entry.value = std::clamp(entry.value + amount, 0, kMost);
}

void AnimalParams::SubtractNeedAmount(int amount) {
  for (auto need : {ENERGY, FUN, SOCIAL, HUNGER}) ChangeNeedValue(need, -amount);
}

int AnimalParams::GetNeedValue(ANIMAL_NEEDS need) const {
  for (auto& entry : *needs)
    if (entry.need == need) return entry.value;
  Log::error("AnimalParams - Tried to access a need value of nonexisting type");
  return -1;
}

int AnimalParams::GetParamValue(ANIMAL_PARAMS parameter) const {
  for (auto& entry : parameters)
    if (entry.parameter == parameter) return entry.value;
  Log::error("AnimalParams - Tried to access a parameter value of nonexisting type");
  return -1;
}

}  // namespace nibbets
