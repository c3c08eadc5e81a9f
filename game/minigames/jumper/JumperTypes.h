#pragma once

namespace nibbets::JumperV3 {

// Makes the jumping game known to scene files.
void registerJumper();

}  // namespace nibbets::JumperV3
