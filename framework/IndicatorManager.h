#pragma once

#include "framework/Prelude.h"

namespace nibbets {

enum class IndicatorType { Music = 0, Sounds = 1, Vibration = 2 };

// A saved switch with two flags: whether it can be used, and whether it is on.
class IndicatorController {
 public:
  explicit IndicatorController(const std::string& name);
  Event<bool> OnValueChanged, OnEnabledChanged;
  bool Enabled() const { return state & kEnabled; }
  bool Value() const { return state & kValue; }
  void SetEnabled(bool enabled);
  void SetValue(bool value);

 private:
  static constexpr int kEnabled = 1, kValue = 2, DEFAULT_STATE = 3;
  bool SetFlag(int flag, bool on);
  std::string saved_data_key;
  int state;
};

class IndicatorManager {
 public:
  static IndicatorController& GetController(IndicatorType indicator);
};

}  // namespace nibbets
