/*
 * Keeps, in variables shared by the whole file, the object and transform that a component's
 * constructor picks up, and a count of open FieldsPending scopes. UnderConstruction swaps its
 * values in and restores the former ones when it ends, so scopes nest like a stack and must end in
 * reverse order.
 */
#include "engine/scene/UnderConstruction.h"

#include <stdexcept>
#include <utility>

#include "engine/scene/Transform.h"

namespace engine {
namespace {
SceneObject* currentObject = nullptr;
Transform* currentTransform = nullptr;
int fieldsPending = 0;
}  // namespace

UnderConstruction::UnderConstruction(SceneObject* object, Transform* transform)
    : outerObject_(std::exchange(currentObject, object)), outerTransform_(std::exchange(currentTransform, transform)) {}

UnderConstruction::~UnderConstruction() {
  currentObject = outerObject_;
  currentTransform = outerTransform_;
}

SceneObject* UnderConstruction::object() {
  if (!currentObject) throw std::logic_error("components are made by their object: object->add<T>()");
  return currentObject;
}

// Returns `component` itself if the object has no transform yet: an object's first component is its transform.
Transform* UnderConstruction::transformFor(Component* component) {
  return currentTransform ? currentTransform : reinterpret_cast<Transform*>(component);
}

// A count instead of a flag, so nested scopes work: when an inner one ends, 2 becomes 1 and `any`
// stays true.
FieldsPending::FieldsPending() { ++fieldsPending; }
FieldsPending::~FieldsPending() { --fieldsPending; }
bool FieldsPending::any() { return fieldsPending > 0; }

}  // namespace engine
