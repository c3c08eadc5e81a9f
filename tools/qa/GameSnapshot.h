#pragma once

#include <string>

#include "engine/text/DateTime.h"

namespace nibbets {

enum class SnapshotStorageType { Local = 0, Online = 1 };

// A state of the whole game that a tester has kept, as lists show it.
struct GameSnapshot {
  SnapshotStorageType storage_type = SnapshotStorageType::Local;
  engine::DateTime creation_date;
  std::string name;
  std::string path;  // its folder, or where it can be downloaded
};

}  // namespace nibbets
