/*
 * Fills the digits of two fixed texts in place and gives them to the indicators in each frame. The
 * total memory is asked for and written once in onStarted; onFrame then changes only the frame
 * rate, the used memory and the percentage. Write places whole numbers, and GetPlace finds single
 * digits.
 */
#include "tools/qa/performance/PerformancePopUp.h"

#include "framework/device/KivoTools.h"

namespace nibbets {
namespace {

// The position of a number in the text, and how many digits it has.
struct Field {
  std::size_t at;
  int digits;
};
// These positions count from 0 in frameData and memoryData and have to change together with those
// texts.
constexpr Field kFrames{5, 3}, kUsed{8, 5}, kTotal{19, 5};
constexpr std::size_t kPercentTens = 29, kPercentUnits = 30, kPercentTenths = 32;

// Writes a number with leading blanks; an unknown (negative) number becomes blanks only. The last `always` digits are
// shown even if they are 0.
void Write(std::string& text, Field field, int value, int always = 1) {
  int place = 1;
  for (int i = 1; i < field.digits; ++i) place *= 10;
  bool begun = false;
  for (int i = 0; i < field.digits; ++i, place /= 10) {
    // Once a digit has been written, later zeros are shown as well. In three places with `always`
    // at 2, 60 becomes a blank and 60, and 7 becomes a blank and 07.
    const char digit = value < 0 ? ' ' : PerformancePopUp::GetPlace(value, place, begun || field.digits - i <= always);
    begun |= digit != ' ';
    text[field.at + static_cast<std::size_t>(i)] = digit;
  }
}

}  // namespace

void PerformancePopUp::describe(Type<PerformancePopUp>& type) {
  type.base<KivoDragableUI>().field("frameIndicator", &PerformancePopUp::frameIndicator).field("memoryIndicator", &PerformancePopUp::memoryIndicator);
}

char PerformancePopUp::GetPlace(int value, int place, bool showZero) {
  const int digit = value / place % 10;
  return digit == 0 && !showZero ? ' ' : static_cast<char>('0' + digit);
}

void PerformancePopUp::onStarted() {
  if (KivoTools::instance) totalMemory = KivoTools::instance->GetTotalAvailableMemory();
  Write(memoryData, kTotal, totalMemory);
}

void PerformancePopUp::onFrame() {
  ShowFrames();
  ShowMemory();
}

void PerformancePopUp::ShowFrames() {
  constexpr int kMost = 999;
  const float seconds = Time::unscaledDelta();
  // The field has three digits, so 1200 would appear as 200 without the limit; a frame of zero
  // length counts as 0.
  const int fps = seconds > 0 ? static_cast<int>(std::min(1 / seconds, static_cast<float>(kMost))) : 0;
  Write(frameData, kFrames, fps, 2);
  frameIndicator->SetValue(frameData, static_cast<float>(fps));
}

void PerformancePopUp::ShowMemory() {
  const int used = KivoTools::instance ? KivoTools::instance->GetCurrentlyUsedMemory() : -1;
  Write(memoryData, kUsed, used);
  const bool isKnown = used >= 0 && totalMemory > 0;
  const float share = isKnown ? static_cast<float>(used) / static_cast<float>(totalMemory) : 0;
  // Using 1234 of 4000 gives 308, shown as 30.8. For shares below ten per cent the tens stay
  // blank.
  const int thousandths = static_cast<int>(share * 1000);
  memoryData[kPercentTens] = isKnown ? GetPlace(thousandths, 100, false) : ' ';
  memoryData[kPercentUnits] = isKnown ? GetPlace(thousandths, 10, true) : ' ';
  memoryData[kPercentTenths] = isKnown ? GetPlace(thousandths, 1, true) : ' ';
  memoryIndicator->SetValue(memoryData, share * 100);
}

void PerformancePopUp::OnExpand() {
  frameIndicator->Expand();
  memoryIndicator->Expand();
}

void PerformancePopUp::OnCollapse() {
  frameIndicator->Collapse();
  memoryIndicator->Collapse();
}

}  // namespace nibbets
