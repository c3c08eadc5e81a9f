#pragma once

#include "game/creatures/growing/AnimalManagerData.h"

namespace nibbets {

enum class Hand { Right = 0, Left = 1 };

// Puts something into a creature's paw, or under the wing of a bird, and takes it out again.
class HoldObjectController : public Component {
 public:
  Ref<Transform> rightPawObject, leftPawObject, rightWingObject, leftWingObject;
  Ref<SceneObject> attachedObject;  // what the creature holds, or held last
  std::string animalKey;

  void Init(const std::string& key) { animalKey = key; }
  void AttachObjectToHand(Ref<SceneObject> held, Hand hand) {
    RemoveAttachedObject();
    attachedObject = held;
    held->transform->setParent(Point(hand));
    held->transform->setLocalPosition({0, 0, 0});
  }
  void RemoveAttachedObject() {
    if (attachedObject) attachedObject->transform->setParent({});
  }

  static void describe(Type<HoldObjectController>& type) {
    using H = HoldObjectController;
    type.field("rightPawObject", &H::rightPawObject).field("leftPawObject", &H::leftPawObject);
    type.field("rightWingObject", &H::rightWingObject).field("leftWingObject", &H::leftWingObject).field("animalKey", &H::animalKey);
  }

 private:
  Ref<Transform> Point(Hand hand) const {
    const auto* table = AnimalManagerData::Instance.get();
    const bool isBird = table && table->GetValue(animalKey).type == AnimalData::Bird;
    if (hand == Hand::Left) return isBird ? leftWingObject : leftPawObject;
    return isBird ? rightWingObject : rightPawObject;
  }
};

}  // namespace nibbets
