/*
 * Turns touches into onPressed and onTapped calls on the components beside a collider. A press
 * looks up the nearest collider and remembers it for the finger. When the finger lifts, the
 * collider below it is looked up again, and a tap is told if it is the same one.
 */
#include "engine/physics/PointerNotices.h"

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "engine/ui/EventSystem.h"

namespace engine {
namespace {

Static<std::map<int, Ref<Collider>>> pressed;  // the collider that each finger pressed

// Looks along +z from the touched point, so a smaller z is nearer to the viewer. At equal depth
// the flat collider wins. Without a main camera nothing is found.
Ref<Collider> colliderUnder(glm::vec2 point) {
  const auto camera = Camera::main();
  if (!camera) return {};
  const auto world = camera->screenToWorld({point, 0});
  const auto flat = Physics2D::point(world, Layers::kAllButIgnored, 1);
  const auto solid = Physics3D::ray(world, {0, 0, 1});
  if (flat.empty()) return solid ? Ref<Collider>(solid->collider) : Ref<Collider>();
  const bool solidIsNearer = solid && solid->point.z < flat.front().object->transform->position().z;
  return solidIsNearer ? Ref<Collider>(solid->collider) : Ref<Collider>(flat.front().collider);
}

template <class... Args>
void tell(Collider& collider, void (Component::*hook)(Args...), Args... args) {
  // Each component is checked right before its call, since the hook of an earlier one may have
  // destroyed it or switched it off.
  for (auto& component : collider.object->getAll<Component>())
    if (component && component->isActive()) guarded([&] { ((*component).*hook)(args...); }, [&] { return component->describePlace("pointer"); });
}

void follow(const Touch& touch, const EventSystem* interface) {
  if (touch.phase == TouchPhase::Began) {
    // A press on the interface is remembered as an empty reference, so lifting the finger later
    // tells nobody.
    const bool covered = interface && !interface->elementsUnder(touch.position).empty();
    const auto collider = covered ? Ref<Collider>() : colliderUnder(touch.position);
    (*pressed)[touch.finger] = collider;
    if (collider) tell(*collider, &Component::onPressed, touch.position);
  } else if (touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled) {
    // Forgets the press in either case. A canceled touch ends here without a tap.
    const auto collider = std::exchange((*pressed)[touch.finger], {});
    if (collider && touch.phase == TouchPhase::Ended && colliderUnder(touch.position) == collider) tell(*collider, &Component::onTapped);
  }
}

}  // namespace

void PointerNotices::follow() {
  if (Input::touches().empty()) return;
  const auto interface = find<EventSystem>();
  // A copy, so that hooks which run during the loop cannot change the list under it.
  const auto touches = Input::touches();
  for (auto& touch : touches) engine::follow(touch, interface.get());
}

}  // namespace engine
