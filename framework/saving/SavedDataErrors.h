#pragma once

#include <string>

namespace nibbets {

// Tells the maker of saved data that could not be read or written: at most five times a run, from any thread.
class SavedDataErrors {
 public:
  static constexpr int ERROR_LIMIT = 5;
  static void Reset();
  static void SendError(const std::string& message);
};

}  // namespace nibbets
