#pragma once

#include "engine/motion/Tween.h"
#include "framework/Prelude.h"

namespace nibbets {

// Lets the button of the collection pulse now and then while the player can pay for the egg of a new creature.
class PetsHint : public Component {
 public:
  static constexpr int priority = 3;    // as for `ActionHint`: a hand with a lower number keeps the button from pulsing
  static constexpr float waitTime = 5;  // seconds
  static inline Single<PetsHint> Instance;

  void TryShowAnim();
  void StopAnim();
  bool IsOpen() const { return isOpen; }

  void onCreated() override;
  void onStarted() override;
  void onDisabled() override;

 private:
  void OnCurrencyUpdated(const std::string& key, int);
  bool CanShow() const;
  Routine ShowLater();
  Routine Pulsate();

  Tween descr;
  RoutineHandle animCoroutine, tryShowCoroutine;
  bool animInComplete = false;
  bool isOpen = false;
};

}  // namespace nibbets
