/*
 * Fills, reads and changes the needs and traits of a creature, kept as short lists that are
 * searched by kind. The lists have to be filled by `Init` or `InitNeeds` first: reading a missing
 * entry logs an error and gives -1, and writing one changes nothing. Writes to needs are held
 * between 0 and 100.
 */
#include "game/creatures/AnimalNeeds.h"

#include <algorithm>

namespace nibbets {
namespace {

constexpr int kHalf = 50, kEven = 3, kFull = 100;

std::vector<AnimalNeedKVP> HalfContent() {
  std::vector<AnimalNeedKVP> needs;
  for (int need = 0; need < kNeedCount; ++need) needs.push_back({static_cast<ANIMAL_NEEDS>(need), kHalf});
  return needs;
}

}  // namespace

void AnimalParams::Init() {
  // Replaces the list instead of refilling it, so whoever shared the earlier one no longer follows
  // this creature. Share the list after this call.
  needs = std::make_shared<std::vector<AnimalNeedKVP>>(HalfContent());
  parameters.clear();
  for (int parameter = 0; parameter < kParamCount; ++parameter) parameters.push_back({static_cast<ANIMAL_PARAMS>(parameter), kEven});
}

int AnimalParams::GetNeedValue(ANIMAL_NEEDS need) const {
  for (auto& entry : *needs)
    if (entry.need == need) return entry.value;
  Log::error("AnimalParams - Tried to access a need value of nonexisting type");
  return -1;
}

void AnimalParams::SetNeedValue(ANIMAL_NEEDS need, int amount) {
  for (auto& entry : *needs)
    if (entry.need == need) entry.value = std::clamp(amount, 0, kFull);
}

void AnimalParams::ChangeNeedValue(ANIMAL_NEEDS need, int amount) {
  // Lowering a need of 3 by 5 gives 0, not -2.
  for (auto& entry : *needs)
    if (entry.need == need) entry.value = std::clamp(entry.value + amount, 0, kFull);
}

void AnimalParams::SubtractNeedAmount(int amount) {
  for (int need = 0; need < kNeedCount; ++need) ChangeNeedValue(static_cast<ANIMAL_NEEDS>(need), -amount);
}

int AnimalParams::GetParamValue(ANIMAL_PARAMS parameter) const {
  for (auto& entry : parameters)
    if (entry.parameter == parameter) return entry.value;
  Log::error("AnimalParams - Tried to access a parameter value of nonexisting type");
  return -1;
}

void AnimalHouseData::InitNeeds() { savedNeeds = std::make_shared<std::vector<AnimalNeedKVP>>(HalfContent()); }

}  // namespace nibbets
