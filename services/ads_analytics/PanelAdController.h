#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Shows the panel advertisement of the start screen as soon as there is one, and hides it when the screen goes.
class PanelAdController : public Component {
 public:
  static constexpr int STATE_DISABLED = 0;
  static constexpr int STATE_WAITING = 1;
  static constexpr int STATE_SHOWING = 2;
  static inline Static<bool> isPanelAdAllowed{true};  // no code changes this at present

  bool animationOnClose = false;
  bool autoShow = true;
  bool autoClose = true;
  int state = STATE_DISABLED;

  void Show();
  void Hide();

  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<PanelAdController>& type);

 private:
  bool printLogs = false;
};

}  // namespace nibbets
