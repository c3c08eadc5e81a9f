#pragma once

#include <optional>
#include <string>

namespace engine {

// A text that outlives the process, even when that is killed the next moment, and never waits for the disk: it is written
// over the old one, into memory that belongs to the system from then on. Whoever is killed while writing, or loses power
// soon after, may leave a note that cannot be read; so two of them take turns, and a proper file follows.
class QuickNote {
 public:
  static void write(const std::string& path, const std::string& text);
  static std::optional<std::string> read(const std::string& path);  // none unless it is whole
};

}  // namespace engine
