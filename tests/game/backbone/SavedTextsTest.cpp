/*
 * Drives the settings, a timer, a button flag and a date through the game's own classes and
 * compares the raw saved strings. Each culture runs the same steps, and only the text of the sound
 * level may differ.
 */
#include "tests/game/backbone/PlayingTest.h"

#include "engine/text/Culture.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/saving/SavedDataHelper.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/SettingsPopUpUI.h"
#include "game/backbone/windows/UIManager.h"

using namespace nibbets;
using namespace std::chrono_literals;

// The exact texts that the game saves on a device: older and newer versions of the game, and devices of other countries, have to
// read them.
class SavedTextsTest : public PlayingTest, public testing::WithParamInterface<std::pair<const char*, const char*>> {};

TEST_P(SavedTextsTest, AreTheSameEverywhereButForTheDecimalSign) {
  const auto [culture, half] = GetParam();
  // Comes before the start of the game, so that whatever is saved while starting is written in
  // this culture too.
  Culture::setDevice(culture);
  play("_StartScene");
  EXPECT_FALSE(SavedData::HasKey("Toggle_Settings"));  // sounds and music are on, although nothing was saved about them
  EXPECT_EQ(SavedData::GetString("Sounds_Level"), "1");
  EXPECT_EQ(SavedData::GetString("Music_Level"), "1");

  GameManager::Instance->SetSettingState(Setting::Ads, false);
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "1|1|0");
  const auto page = find<SettingsTabUI>(Inactive::Include);
  // As a float 0.35 is slightly less, and the saved text shows that with 15 digits. The music
  // level of 0.001 counts as off, which turns the second switch to 0.
  page->OnSoundsSliderChange(0.35f);
  page->OnMusicSliderChange(0.001f);
  EXPECT_EQ(SavedData::GetString("Sounds_Level"), half);
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "1|0|0");

  // The start of 100.999 seconds is cut to 100 before the length is added. Adding first would give
  // 401.899 and so a target of 401 instead of 400.
  deviceMilliseconds = 100'999;
  bool wasCompleted;
  TimerManager::Instance->AddTimer("egg", 300'900ms, TimerAddRule::Cancel, wasCompleted)->StartTimer();
  EXPECT_EQ(SavedData::GetString("Timer_egg_StartTime"), "2|100");
  EXPECT_EQ(SavedData::GetString("Timer_egg_TargetTime"), "400");
  UIManager::Instance->SetButtonFirstAnimationCompleted(UIManager::MinigamesButton, true);
  EXPECT_EQ(SavedData::GetString("Button_First_Animation"), "1");
  SavedDataHelper::SetDateTime("day", DateTime(2024, 3, 1, 8, 5, 9));
  EXPECT_EQ(SavedData::GetString("day"), "2024-03-01T08:05:09.0000000");
}

// The first two letters name each run, "en" and "de", because a hyphen isn't allowed in a test
// name.
INSTANTIATE_TEST_SUITE_P(Cultures, SavedTextsTest, testing::Values(std::pair("en-US", "0.349999994039536"), std::pair("de-DE", "0,349999994039536")),
                         [](auto& info) { return std::string(info.param.first, 2); });
