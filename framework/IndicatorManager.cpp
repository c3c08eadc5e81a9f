/*
 * Keeps three settings as bit flags in saved integers, and creates their controllers together at
 * the first request. A setter invokes its event only when SetFlag reports a change, by which time
 * the new state has been passed to SavedData.
 */
#include "framework/IndicatorManager.h"

#include "framework/saving/SavedData.h"

namespace nibbets {
namespace {

struct Indicators {
  // The order matters, since GetController uses the numeric value of the indicator type as the
  // index.
  IndicatorController controllers[3]{IndicatorController("Music"), IndicatorController("Sounds"), IndicatorController("Vibration")};
};
Static<std::unique_ptr<Indicators>> indicators;

}  // namespace

IndicatorController::IndicatorController(const std::string& name)
    : saved_data_key("KivoIndicator_" + name), state(SavedData::ReadInt(saved_data_key, DEFAULT_STATE)) {}

bool IndicatorController::SetFlag(int flag, bool on) {
  if (static_cast<bool>(state & flag) == on) return false;
  // Flipping the bit is enough, as the check above has shown that it differs: turning on flag 2 in
  // state 1 gives 3.
  state ^= flag;
  SavedData::SetInt(saved_data_key, state);
  return true;
}

void IndicatorController::SetEnabled(bool enabled) {
  if (SetFlag(kEnabled, enabled)) OnEnabledChanged(enabled);
}

void IndicatorController::SetValue(bool value) {
  if (SetFlag(kValue, value)) OnValueChanged(value);
}

IndicatorController& IndicatorManager::GetController(IndicatorType indicator) {
  if (!*indicators) indicators = std::make_unique<Indicators>();
  const auto index = static_cast<std::size_t>(indicator);
  if (index >= 3) throw std::out_of_range("Indicator not added to list");
  return (*indicators)->controllers[index];
}

}  // namespace nibbets
