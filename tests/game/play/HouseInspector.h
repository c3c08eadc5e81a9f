#pragma once

#include <ostream>
#include <string>
#include <vector>

namespace nibbets {

class GrownAnimal;

struct HouseFault {
  std::string what;
  std::string details;  // may change from one look to the next

  bool operator==(const HouseFault& other) const { return what == other.what; }
  friend std::ostream& operator<<(std::ostream& text, const HouseFault& fault) { return text << fault.what << " " << fault.details; }
};

// Looks for faults in a house that nobody touches and in which nothing is open: whatever a child has done, all of this must hold.
// Some of it only holds again after a few seconds, so that a fault counts when it is still there at a second look.
class HouseInspector {
 public:
  using Faults = std::vector<HouseFault>;
  static Faults look();

 private:
  void lookAtTouches();
  void lookForLeftovers();
  void lookAtStories();
  void lookAtCreatures();
  void lookAtBody(const GrownAnimal& animal);
  void lookAtPlaces();
  void lookAtMachines();
  void lookAtDrawings();
  void lookAtHats();

  void expect(bool holds, const std::string& fault, const std::string& details = "") {
    if (!holds) faults.push_back({fault, details});
  }

  Faults faults;
};

}  // namespace nibbets
