#include <cstdlib>

#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// Nobody plays for a while. Seven grown-ups and two kids have the whole house to themselves, and find everything in it.
// NIBBETS_MINUTES lets it last longer than the time that is enough; what was done how often is told then.
class QuietHourTest : public FurnishedHouse {
 protected:
  QuietHourTest() {
    for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = false;
    float x = -50;
    for (auto& row : creatures().data->animalDict) {
      const glm::vec3 place{x, HouseController::GetFloorYFromZStatic(-4), -4};
      const bool isKid = row.Key == "mouse" || row.Key == "parrot";
      isKid ? everybody.push_back(kid(row.Key, {-x / 5, place.y, place.z})) : everybody.push_back(adult(row.Key, place));
      x += 12;
    }
  }

  void look() {
    for (auto& animal : everybody) {
      const auto thing = animal->interactingItem;
      const auto use = animal->animalAI->currentAction().as<ObjectOfInterest>();
      if (thing && thing != before[animal]) {
        ++visits[thing->object->name];
        ++uses[thing->object->name + ", " + (use ? use->InteractionName() : "by hand") + (animal.as<Kid>() ? ", kids" : "")];
      }
      before[animal] = thing;
      const auto deed = std::pair(animal->bodyState(), use);
      if (deed != deeds[animal].first) deeds[animal] = {deed, Time::game()};
      longest[animal] = std::max(longest[animal], Time::game() - deeds[animal].second);
    }
  }

  std::vector<Ref<GrownAnimal>> everybody;
  std::map<Ref<GrownAnimal>, Ref<ItemBase>> before;
  std::map<Ref<GrownAnimal>, std::pair<std::pair<Body, Ref<ObjectOfInterest>>, double>> deeds;  // and since when
  std::map<Ref<GrownAnimal>, double> longest;
  std::map<std::string, int> visits, uses;
};

TEST_F(QuietHourTest, EverythingGetsUsedAndNobodyGetsStuck) {
  constexpr double kLongest = 700;  // in the running wheel
  const char* minutes = std::getenv("NIBBETS_MINUTES");
  const double end = Time::game() + 60 * (minutes ? std::atof(minutes) : 20);
  while (Time::game() < end) {
    run(0.5, 0.1);
    look();
  }
  for (auto& use : findAll<ObjectOfInterest>()) {
    const auto& name = use->interestObject->object->name;
    const bool isForPlayer = name == "Bath";
    EXPECT_TRUE(visits[name] > 0 || isForPlayer) << name;
  }
  for (auto& animal : everybody) EXPECT_LT(longest[animal], kLongest) << animal->object->name << " did " << static_cast<int>(animal->bodyState());
  for (auto& [name, times] : uses)
    if (minutes) std::cout << times << " " << name << "\n";
}
