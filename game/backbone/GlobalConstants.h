#pragma once

namespace nibbets {

// Numbers and names that several parts of the game share.
struct GlobalConstants {
  static constexpr int MAX_ROOM_INDEX = 10;
  static constexpr int MINUTES_UNTIL_ADS_SHOWN = 0;  // minutes of play
  static constexpr const char* MILK_MACHINE_TAG = "nursery_milk_machine";
  static constexpr const char* BABY_BED_TAG = "nursery_baby_bed";
  static constexpr const char* NURSERY_LAMP_TAG = "nursery_lamp";

  enum LayerNames { Default = 0, TransparentFX = 1, IgnoreRaycast = 2, Background = 3, Water = 4, UI = 5, ObjectOfInterest = 6, Animal = 7 };
};

}  // namespace nibbets
