#pragma once

#include <optional>
#include <string>

namespace engine {

// Saves a text that survives even if the process is killed the next moment, without waiting for the disk: it is written
// over the old one, into memory that from then on belongs to the system. If the process is killed during the write, or
// the power fails soon after it, the note may be unreadable; so callers use two notes in turn, and write a proper file
// later.
class QuickNote {
 public:
  static void write(const std::string& path, const std::string& text);
  static std::optional<std::string> read(const std::string& path);  // none if there is no note or it is damaged
};

}  // namespace engine
