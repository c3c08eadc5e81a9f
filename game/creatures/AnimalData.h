#pragma once

namespace nibbets {

struct AnimalData {
  enum AnimalType { Animal = 0, Bird = 1 };
};

}  // namespace nibbets
