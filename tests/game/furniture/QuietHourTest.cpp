#include <cstdlib>

#include "game/creatures/Adult.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/house/places/HouseFloor.h"
#include "tests/game/furniture/FurnishedHouse.h"

using namespace nibbets;

// Nobody plays for a while, but the kids get the milk that they ask for. Seven grown-ups and two kids have the whole house to
// themselves, and find everything in it. They mostly need less than an hour. NIBBETS_MINUTES sets how long they live, and prints how
// often each thing was used.
class QuietHourTest : public FurnishedHouse {
 protected:
  QuietHourTest() {
    for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->manualDisable = false;
    float x = -50;
    for (auto& row : creatures().data->animalDict) {
      const glm::vec3 place{x, HouseFloor::GetFloorYFromZStatic(-4), -4};
      const bool isKid = row.Key == "mouse" || row.Key == "parrot";
      if (isKid)
        everybody.push_back(kid(row.Key, {-x / 5, place.y, place.z}));
      else
        everybody.push_back(adult(row.Key, place));
      x += 12;
    }
  }

  void feed(const Ref<GrownAnimal>& kid) {
    constexpr int kLetsItAsk = 40;  // checks, two a second
    if (kid->GetNeedValue(HUNGER) > 0) return;
    ++asked[kid];
    if (asked[kid] < kLetsItAsk) return;
    kid->SetNeedValue(HUNGER, 100);
    asked[kid] = 0;
  }

  void look() {
    for (auto& animal : everybody) {
      if (animal.as<Kid>()) feed(animal);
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

  // The bath is left out, since only the player can put a creature into it.
  std::set<std::string> unused() {
    std::set<std::string> names;
    for (auto& use : findAll<ObjectOfInterest>())
      if (const auto& name = use->interestObject->object->name; visits[name] == 0 && name != "Bath") names.insert(name);
    return names;
  }

  std::vector<Ref<GrownAnimal>> everybody;
  std::map<Ref<GrownAnimal>, Ref<ItemBase>> before;
  std::map<Ref<GrownAnimal>, std::pair<std::pair<Body, Ref<ObjectOfInterest>>, double>> deeds;  // what each creature does, and since when
  std::map<Ref<GrownAnimal>, double> longest;
  std::map<Ref<GrownAnimal>, int> asked;
  std::map<std::string, int> visits, uses;
};

TEST_F(QuietHourTest, EverythingGetsUsedAndNobodyGetsStuck) {
  constexpr double kLongest = 700;  // the running wheel keeps a creature busy for longest
  const char* minutes = std::getenv("NIBBETS_MINUTES");
  const double begin = Time::game(), end = begin + 60 * (minutes ? std::atof(minutes) : 360);  // the washing machine may wait for hours
  while (Time::game() < end && (minutes || Time::game() < begin + 1200 || !unused().empty())) {
    run(0.5, 0.1);
    look();
  }
  EXPECT_EQ(unused(), std::set<std::string>());
  for (auto& animal : everybody) EXPECT_LT(longest[animal], kLongest) << animal->object->name << " did " << static_cast<int>(animal->bodyState());
  for (auto& [name, times] : uses)
    if (minutes) std::cout << times << " " << name << "\n";
}
