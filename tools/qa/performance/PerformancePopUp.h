#pragma once

#include <string>

#include "tools/qa/performance/Indicator.h"
#include "tools/qa/performance/KivoDragableUI.h"

namespace nibbets {

// Shows the frame rate and the memory of the running game. The digits are written into an existing text, so that the
// pop-up costs as little time and memory as possible.
class PerformancePopUp : public KivoDragableUI {
 public:
  Ref<Indicator> frameIndicator, memoryIndicator;

  void onStarted() override;
  void onFrame() override;
  void OnExpand() override;
  void OnCollapse() override;
  static void describe(Type<PerformancePopUp>& type);

  // The digit of a number at the place 1, 10, 100, …; a blank for a 0 when `showZero` is false.
  static char GetPlace(int value, int place, bool showZero);

 private:
  void ShowFrames();
  void ShowMemory();

  std::string frameData{"FPS: ___"};
  std::string memoryData{"Memory: _____ MB / _____ MB (__._ %)"};
  int totalMemory = -1;  // megabytes
};

}  // namespace nibbets
