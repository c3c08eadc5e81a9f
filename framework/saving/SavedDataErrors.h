#pragma once

#include <string>

namespace nibbets {

// Reports saved data that could not be read or written to the maker: at most five times a run, from any thread.
class SavedDataErrors {
 public:
  static constexpr int ERROR_LIMIT = 5;
  static void Reset();
  static void SendError(const std::string& message);
};

}  // namespace nibbets
