#pragma once

#include <memory>
#include <string>
#include <vector>

#include "tests/game/play/HouseInspector.h"

namespace nibbets {

// Listens to what the player pays and gets: each reward that leaves the purse opens one box or begins one story, and neither comes
// without a payment.
class Payments {
 public:
  Payments();  // once for each start of the game, in the house
  HouseInspector::Faults faults() const;

 private:
  struct Record {
    int inPurse = 0, paid = 0;
    std::vector<std::string> got;
  };
  static void readPurse(Record& record, int amount);

  std::shared_ptr<Record> record = std::make_shared<Record>();
};

}  // namespace nibbets
