#pragma once

#include <deque>
#include <ostream>
#include <sstream>

#include "engine/core/Time.h"

namespace nibbets {

// Remembers the last steps of a play at random, for the report of a failure.
class Diary {
 public:
  void note(const std::string& step) {
    constexpr std::size_t kMost = 150;
    std::ostringstream line;
    line << std::fixed << std::setprecision(2) << engine::Time::unscaled() << " " << step;
    steps.push_back(line.str());
    if (steps.size() > kMost) steps.pop_front();
  }

  friend std::ostream& operator<<(std::ostream& text, const Diary& diary) {
    text << "\nThe last steps, each after its time in seconds:";
    for (auto& step : diary.steps) text << "\n  " << step;
    return text;
  }

 private:
  std::deque<std::string> steps;
};

}  // namespace nibbets
