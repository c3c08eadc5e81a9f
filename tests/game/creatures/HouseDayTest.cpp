#include <cstdlib>
#include <random>
#include <set>

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "tests/game/creatures/CreatureHouse.h"

using namespace nibbets;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// A full house and a child that touches everything at the worst moment. Set NIBBETS_DAYS to play more days than the few
// that fit into every test run.
class HouseDayTest : public CreatureHouse, public testing::WithParamInterface<int> {
 protected:
  HouseDayTest() : chance(static_cast<unsigned>(GetParam())) {
    Random::seed(static_cast<std::uint64_t>(GetParam()));
    int place = 0;
    for (const char* key : {"cat", "rabbit", "bear", "owl", "parrot"}) adult(key, {-8 + 3 * place++, 0, -2});
    for (const char* key : {"dog", "mouse", "hamster"}) kid(key, {-8 + 3 * place++, 0, -4});
    putMilkMachine();
  }
  int number(int below) { return static_cast<int>(chance() % static_cast<unsigned>(below)); }
  float share() { return static_cast<float>(number(1000)) / 1000; }
  static std::vector<Ref<GrownAnimal>> everybody() {
    std::vector<Ref<GrownAnimal>> found;
    for (auto& [key, object] : house().animalList)
      if (const auto animal = object ? object->get<GrownAnimal>() : Ref<GrownAnimal>()) found.push_back(animal);
    return found;
  }
  static glm::vec2 belly(const Ref<GrownAnimal>& animal) { return Camera::main()->worldToScreen(animal->skeletonAnimation->bounds().center()); }
  glm::vec2 anywhere() { return glm::vec2(Screen::width(), Screen::height()) * glm::vec2(share(), share()); }
  void live(float longest) { run(share() * longest, 1.0 / 30); }

  void touchSomething() {
    const auto animals = everybody();
    const auto finger = number(3);
    const auto who = animals[static_cast<std::size_t>(number(static_cast<int>(animals.size())))];
    switch (number(9)) {
      case 0:
      case 1:
      case 2: return press(finger, belly(who));
      case 3: return press(finger, anywhere());
      case 4:
      case 5: return move(finger);
      case 6: return lift(finger);
      case 7: return changeMind(who);
      case 8: return tellStory();
    }
  }
  void press(int finger, glm::vec2 point) {
    if (!down.insert(finger).second) return lift(finger);
    Input::fingerDown(finger, point);
    if (number(2)) move(finger);
  }
  void move(int finger) {
    if (!down.contains(finger)) return;
    for (int i = number(20); i >= 0; --i) {
      Input::fingerMove(finger, anywhere());
      frame(1.0 / 30);
    }
  }
  void lift(int finger) {
    if (!down.erase(finger)) return;
    number(4) ? Input::fingerUp(finger, anywhere()) : Input::fingerCancel(finger);
  }
  void changeMind(const Ref<GrownAnimal>& animal) {
    animal->SetNeedValue(static_cast<ANIMAL_NEEDS>(number(4)), number(2) * 100);
  }
  void tellStory() {
    if (number(3)) return;
    std::set<std::string> ready;
    const auto actors = everybody();
    for (auto& actor : actors) actor->GetReadyForStoryTime({}, [&ready, key = actor->animalKey] { EXPECT_TRUE(ready.insert(key).second) << key; });
    for (int i = 0; i < 300 && ready.size() < actors.size(); ++i) frame(1.0 / 30);
    EXPECT_EQ(ready.size(), actors.size());
    live(3);
    for (auto& actor : everybody()) actor->EndStoryTime();
  }
  std::string stateOf(const Ref<GrownAnimal>& animal) {
    return animal->object->name + " body " + std::to_string(static_cast<int>(animal->bodyState())) + " behaviour " +
           std::to_string(static_cast<int>(animal->behaviourState)) + " in " + (animal->interactingItem ? animal->interactingItem->object->name : "nothing");
  }

  std::mt19937 chance;
  std::set<int> down;
};

TEST_P(HouseDayTest, EverybodyIsWellAtTheEnd) {
  for (int i = 0; i < 120; ++i) {
    touchSomething();
    live(1);
  }
  while (!down.empty()) lift(*down.begin());
  const auto animals = everybody();
  ASSERT_EQ(animals.size(), 8u);
  for (auto& animal : animals) {
    SCOPED_TRACE(stateOf(animal));
    if (const auto kid = animal.as<Kid>(); kid && kid->readyToGrowUp()) continue;  // a touch would let it grow
    EXPECT_TRUE(runUntil([&] { return animal->IsInterruptible(true); }, 60));
    animal->OnDragStart(glm::vec3(belly(animal), 0));
    EXPECT_TRUE(runUntil([&] { return animal->bodyState() == Body::Dragging; }, 20)) << stateOf(animal);
    animal->OnDragCanceled({});
    EXPECT_TRUE(runUntil([&] { return animal->bodyState() == Body::Idle; }, 5)) << stateOf(animal);
  }
  std::map<std::string, std::set<Body>> deeds;
  for (int i = 0; i < 400; ++i) {
    run(0.3, 1.0 / 30);
    for (auto& animal : animals)
      if (animal) deeds[animal->animalKey].insert(animal->bodyState());
  }
  for (auto& animal : animals) EXPECT_GT(deeds[animal->animalKey].size(), 1u) << stateOf(animal);
}

INSTANTIATE_TEST_SUITE_P(Days, HouseDayTest, testing::Range(0, std::getenv("NIBBETS_DAYS") ? std::atoi(std::getenv("NIBBETS_DAYS")) : 3));
