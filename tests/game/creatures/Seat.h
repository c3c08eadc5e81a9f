/*
 * Gives tests a small item that one creature at a time can occupy. put builds the scene object,
 * and offer makes it an object of interest whose action names Sit. Sit keeps the creature and its
 * completion callback, and the place stays taken until Leave, called by a test or through
 * Interrupt, empties it and reports.
 */
#pragma once

#include "engine/physics/Collider2D.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"

namespace nibbets {

// The simplest thing that a creature can use: one place, in which a creature stays until the test ends its use.
class Seat : public ItemBase {
 public:
  Ref<GrownAnimal> intended, sitting;
  Slot::Completed done;
  bool isOpen = true;

  void Sit(Ref<GrownAnimal> animal, Slot::Completed completed) {
    animal->interactingItem = this;
    animal->PlayAnimation("idle/bodyFrontIdle01", true, TrackBody);
    sitting = animal;
    done = std::move(completed);
  }
  // Both fields are emptied before the callback runs. A callback may therefore seat the next
  // creature without losing it, and a second Leave has nothing to report.
  void Leave(bool success) {
    const auto who = std::exchange(sitting, {});
    const auto tell = std::exchange(done, {});
    if (tell) tell(who, success);
  }

  // An intent keeps others away only if checkIntent is set: when a bear has declared one, a cat is
  // refused with it and accepted without it. An occupied seat refuses everyone, even its own
  // sitter.
  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override {
    return isOpen && target == "Sit" && !sitting && (!checkIntent || !intended || intended == animal);
  }
  void DeclareIntent(Ref<GrownAnimal> animal, const std::string&) override { intended = animal; }
  // A later DeclareIntent replaces an earlier one, so a creature may withdraw only an intent that
  // is still its own.
  void RemoveIntent(Ref<GrownAnimal> animal) override {
    if (intended == animal) intended = {};
  }
  void InterruptAll(bool, const std::string&, Callback callback) override {
    if (sitting) sitting->GetInterrupted(false, {});
    if (callback) callback();
  }
  // The callback of the interrupter runs while sitting is still set. Only then does Leave report
  // the failure to whoever started the use.
  void Interrupt(Ref<GrownAnimal>, bool, Callback callback) override {
    if (callback) callback();
    Leave(false);
  }

  void onCreated() override {}
  static void describe(Type<Seat>& type) { type.method("Sit", &Seat::Sit); }

  static Ref<Seat> put(glm::vec3 place, int score) {
    // A local static is initialized once, so the type is added on the first call however many
    // seats are put.
    static const bool known = (Types::add<Seat>("Seat"), true);
    (void)known;
    const auto object = SceneObject::create("seat");
    object->transform->setPosition(place);
    object->add<BoxCollider2D>()->setSize({2, 2});
    const auto seat = object->add<Seat>();
    seat->offer(score);
    return seat;
  }
  Ref<ObjectOfInterest> offer(int score, OOI_TYPE type = OOI_TYPE::GENERIC) {
    const auto use = object->add<ObjectOfInterest>();
    // The same word is registered in describe and compared in CheckAvailability, so all three have
    // to change together.
    use->action.rows.push_back({Ref<Mortal>(this), "Sit", {}});
    use->baseScore = score;
    use->objectType = type;
    use->moveToObjectOnStart = true;
    return use;
  }
  Ref<ObjectOfInterest> use() const { return object->get<ObjectOfInterest>(); }
};

}  // namespace nibbets
