#pragma once

#include <string>

#include "engine/text/DateTime.h"

namespace nibbets {

enum class SnapshotStorageType { Local = 0, Online = 1 };

// A saved state of the whole game, as the testers' lists show it.
struct GameSnapshot {
  SnapshotStorageType storage_type = SnapshotStorageType::Local;
  engine::DateTime creation_date;
  std::string name;
  std::string path;  // its folder on the device, or its address on the server
};

}  // namespace nibbets
