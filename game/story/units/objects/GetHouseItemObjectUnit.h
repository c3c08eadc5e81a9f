#pragma once

#include "game/house/HouseAreas.h"
#include "game/house/places/ItemBase.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// A kind of furniture, by the name of its class: "Bed".
struct HouseItemType {
  const TypeInfo* type = &typeOf<ItemBase>();
};

// Finds the thing of a kind that stands nearest to a place.
class GetHouseItemObjectUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Position = valueInput<glm::vec3>("Position", glm::vec3(0));
    ExplicitType = valueInput<HouseItemType>("Explicit Type", HouseItemType());
    Item = valueOutput<Ref<SceneObject>>("Item");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto item = HouseAreas::Instance->GetItemAtPos(Position(flow), ExplicitType(flow).type->index);
    Item.set(flow, item ? Ref<SceneObject>(item->object) : Ref<SceneObject>());
    return OnComplete;
  }
  ValueInput<glm::vec3> Position;
  ValueInput<HouseItemType> ExplicitType;
  ValueOutput<Ref<SceneObject>> Item;
};

}  // namespace nibbets

template <>
struct engine::Value<nibbets::HouseItemType> {
  static bool read(nibbets::HouseItemType& value, const Json& json, ValueReader&) {
    const auto* type = Types::find(json.text());
    if (type && type->isA(typeOf<nibbets::ItemBase>())) value.type = type;
    return value.type == type;
  }
};
