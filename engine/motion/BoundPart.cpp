/*
 * Ties one part of a clip to a live node below an animator and turns it into small closures that
 * read or write the value. The constructor finds the node, then tries the transform, the look, the
 * switches and last the registered fields; the first match fills the closures and settles whose
 * life `owner_` follows. Numeric parts get a reader and a number writer, while parts without
 * numbers get just a value writer. The closures hold plain pointers and don't check them, so
 * `isAlive` has to be asked before a read or a write.
 */
#include "engine/motion/BoundPart.h"

#include <algorithm>
#include <any>
#include <cmath>
#include <stdexcept>

#include "engine/motion/Clip.h"
#include "engine/motion/Tintable.h"
#include "engine/scene/ContentReader.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// Without a component name, the first component whose type has the field wins, so the order of
// components matters. With a name, the first component that passes `isA` is taken, and an unknown
// name matches nothing.
Component* componentOf(const SceneObject& node, const ClipPart& part) {
  const auto* type = part.component.empty() ? nullptr : Types::find(part.component);
  for (auto& component : node.components()) {
    const auto& own = component->type();
    if (part.component.empty() ? own.field(part.field) != nullptr : type && own.isA(*type)) return component.get();
  }
  return nullptr;
}

// Sets a vector field, such as the size of a rectangle. When the clip gives fewer numbers than the field has, the
// field keeps its others.
template <int N>
std::function<void(glm::vec4)> vectorSetter(const FieldInfo* field, void* self, int numbers) {
  return [=](glm::vec4 values) {
    ValueReader reader("");
    glm::vec<N, float> vector(0);
    // Reads the whole present vector first, since `assign` gets a complete one: two numbers (7, 8)
    // on a field that holds (1, 2, 3) write (7, 8, 3).
    Value<glm::vec<N, float>>::read(vector, field->write(self), reader);
    for (int i = 0; i < std::min(numbers, N); ++i) vector[i] = values[i];
    field->assign(self, vector);
  };
}

// The values of a clip that are no numbers, such as pictures: each is read from its file once and kept with the
// animator.
class ParsedValues {
 public:
  ParsedValues(const FieldInfo& field, std::string where) : field_(&field), where_(std::move(where)) {}
  // Looks a value up by the address of its JSON, not by its content, so the clip's keys must stay
  // where they are while this is in use. The returned reference points into `values_` and holds
  // until another value is added.
  const std::any& of(const Json& json) {
    for (auto& [from, value] : values_)
      if (from == &json) return value;
    ContentReader reader(where_);
    auto value = field_->parse(json, reader);
    // A value that can't be parsed is stored as well, as an empty result, so the complaint comes
    // once and not at each later write.
    if (!value.has_value()) reader.complain("\"" + field_->name + "\" cannot be " + json.dump());
    return values_.emplace_back(&json, std::move(value)).second;
  }

 private:
  const FieldInfo* field_;
  std::string where_;
  std::vector<std::pair<const Json*, std::any>> values_;
};

}  // namespace

BoundPart::BoundPart(const SceneObject& top, const ClipPart& part) {
  const auto found = part.node.empty() ? Ref<Transform>(top.transform) : top.transform->find(part.node);
  if (!found) throw std::runtime_error("there is no \"" + part.node + "\" below " + top.path());
  auto& node = *found->object;
  owner_ = &node;
  // The short names for place and look apply only when the clip names no component; otherwise a
  // field such as `position` is searched for in the named component.
  const bool bound = part.component.empty() && (bindPlace(node, part) || bindLook(node, part));
  if (!bound && !bindSwitch(node, part) && !bindField(node, part))
    throw std::runtime_error(node.path() + " has no " + part.describe() + " that takes such values");
}

// Binds a vector of the transform. When the clip gives fewer than three numbers, the vector keeps its others.
template <class Get, class Set>
void BoundPart::bindVector(Get get, Set set, int numbers) {
  get_ = [=] { return glm::vec4(get(), 0); };
  setNumbers_ = [=](glm::vec4 values) {
    // The vector is read anew at each write, so the axes that the clip doesn't give keep what
    // others have set meanwhile.
    auto vector = get();
    for (int i = 0; i < numbers && i < 3; ++i) vector[i] = values[i];
    set(vector);
  };
}

// Returns false with nothing bound when the field or its count of numbers doesn't fit, so that the
// constructor can try the next kind.
bool BoundPart::bindPlace(SceneObject& node, const ClipPart& part) {
  auto* transform = node.transform;
  const auto position = [=] { return transform->localPosition(); };
  const auto setPosition = [=](glm::vec3 value) { transform->setLocalPosition(value); };
  const auto setScale = [=](glm::vec3 value) { transform->setLocalScale(value); };
  if (part.numbers == 1 && part.field.size() == 1 && part.field[0] >= 'x' && part.field[0] <= 'z') {
    // `y` gives axis 1. The other two coordinates are read again at each write, so separate parts
    // of a clip can drive x and y of the same node.
    const int axis = part.field[0] - 'x';
    get_ = [=] { return glm::vec4(position()[axis]); };
    setNumbers_ = [=](glm::vec4 value) {
      auto place = position();
      place[axis] = value.x;
      setPosition(place);
    };
  } else if (part.field == "position" && part.numbers > 1) {
    bindVector(position, setPosition, part.numbers);
  } else if (part.field == "scale" && part.numbers == 1) {
    // One number scales all three axes alike, and x stands for them when the value is read.
    get_ = [=] { return glm::vec4(transform->localScale().x); };
    setNumbers_ = [=](glm::vec4 value) { setScale(glm::vec3(value.x)); };
  } else if (part.field == "scale" && part.numbers > 1) {
    bindVector([=] { return transform->localScale(); }, setScale, part.numbers);
  } else if (part.field == "rotation" && part.numbers == 1) {
    // Marks the numbers as angles, which makes `between` take the shorter way round.
    angles_ = true;
    get_ = [=] { return glm::vec4(transform->localEuler().z); };
    setNumbers_ = [=](glm::vec4 value) {
      const auto euler = transform->localEuler();
      transform->setLocalEuler({euler.x, euler.y, value.x});
    };
  } else if (part.field == "rotation" && part.numbers == 3) {
    angles_ = true;
    bindVector([=] { return transform->localEuler(); }, [=](glm::vec3 value) { transform->setLocalEuler(value); }, 3);
  } else {
    return false;
  }
  return true;
}

bool BoundPart::bindLook(SceneObject& node, const ClipPart& part) {
  const auto look = node.get<Tintable>();
  if (!look || part.numbers == 0) return false;
  if (part.field == "opacity" && part.numbers == 1) {
    get_ = [=] { return glm::vec4(look->opacity()); };
    setNumbers_ = [=](glm::vec4 value) { look->setOpacity(value.x); };
  } else if (part.field == "colour" && part.numbers >= 3) {
    get_ = [=] { return look->colour(); };
    // With three numbers, the alpha comes from the present colour at each write, so the clip
    // leaves it as it is.
    setNumbers_ = [=, hasAlpha = part.numbers == 4](glm::vec4 value) {
      look->setColour(hasAlpha ? value : glm::vec4(glm::vec3(value), look->colour().a));
    };
  } else {
    return false;
  }
  // The closures use the look and not the node, so `owner_` has to follow that component.
  // `Tintable` has no `Mortal` base itself, hence the dynamic cast.
  owner_ = dynamic_cast<const Mortal*>(look.get());
  return true;
}

// Handles flags, which take no numbers: `active` for the node itself and `enabled` for a component
// that the clip names. Neither sets a reader, so `numbers` gives zeros for them.
bool BoundPart::bindSwitch(SceneObject& node, const ClipPart& part) {
  if (part.numbers != 0) return false;
  if (part.component.empty() && part.field == "active") {
    setValue_ = [&node](const Json& value) { node.setActive(value.boolean()); };
    return true;
  }
  auto* component = part.field == "enabled" && !part.component.empty() ? componentOf(node, part) : nullptr;
  if (!component) return false;
  owner_ = component;
  setValue_ = [=](const Json& value) { component->setEnabled(value.boolean()); };
  return true;
}

bool BoundPart::bindField(SceneObject& node, const ClipPart& part) {
  auto* component = componentOf(node, part);
  const auto* field = component ? component->type().field(part.field) : nullptr;
  if (!field) return false;
  void* self = component->type().self(component);
  if (part.numbers > 1) {
    if (field->type == typeid(glm::vec2)) setNumbers_ = vectorSetter<2>(field, self, part.numbers);
    if (field->type == typeid(glm::vec3)) setNumbers_ = vectorSetter<3>(field, self, part.numbers);
    if (field->type == typeid(glm::vec4)) setNumbers_ = vectorSetter<4>(field, self, part.numbers);
    // No setter means that the field is not a float vector of two to four numbers; this was the
    // last attempt, so the constructor then throws.
    if (!setNumbers_) return false;
    get_ = [=] {
      const auto json = field->write(self);
      glm::vec4 present(0);
      for (int i = 0; i < 4; ++i) present[i] = static_cast<float>(json[i].number());
      return present;
    };
  } else if (part.numbers == 1) {
    // Tested once here, because the reader below dereferences the result without a test.
    if (!field->number(self)) return false;
    get_ = [=] { return glm::vec4(static_cast<float>(*field->number(self))); };
    setNumbers_ = [=](glm::vec4 value) { field->setNumber(self, value.x); };
  } else {
    // The lambda is mutable because it owns the cache of parsed values. Whether a value fits the
    // field shows at its first write, not while binding.
    setValue_ = [=, parsed = ParsedValues(*field, node.path())](const Json& value) mutable { field->assign(self, parsed.of(value)); };
  }
  owner_ = component;
  return true;
}

glm::vec4 BoundPart::between(glm::vec4 from, glm::vec4 to, float share) const {
  // Shifts `from` by whole turns until it lies within 180 degrees of `to`. From 350 to 10, the
  // remainder of 340 is -20, so `from` becomes -10 and the halfway value is 0 rather than 180.
  if (angles_)
    for (int i = 0; i < 3; ++i) from[i] = to[i] + std::remainder(from[i] - to[i], 360.0f);
  return glm::mix(from, to, share);
}

}  // namespace engine
