/*
 * Relays the camera's update event to subscribed draggables, each with one action in a map.
 * Starting hooks up both events: a camera update runs the actions, and unloading a scene empties
 * the map. An action that throws is logged and dropped, so the others still run.
 */
#include "game/backbone/camera/DraggableCameraSubscriptionHandler.h"

#include "engine/scene/Scenes.h"
#include "game/backbone/camera/CameraController.h"

namespace nibbets {
namespace {

std::string NameOf(const Ref<IDraggable>& draggable) {
  auto* place = draggable ? draggable->GetTransform() : nullptr;
  return place ? place->object->name : "gone";
}

}  // namespace

void DraggableCameraSubscriptionHandler::onStarted() {
  CameraController::OnCameraUpdate.add(this, &DraggableCameraSubscriptionHandler::OnCameraUpdate);
  Scenes::unloaded.add(this, &DraggableCameraSubscriptionHandler::OnSceneUnloaded);
}

void DraggableCameraSubscriptionHandler::SubscribeToCameraUpdate(Ref<IDraggable> draggable, std::function<void()> updateAction) {
  // A second subscription only warns; the new action still replaces the old one.
  if (subscribedDraggables.contains(draggable))
    Log::warning("Attempted to subscribe a draggable (" + NameOf(draggable) + ") to Camera update when already subscribed.");
  subscribedDraggables[draggable] = std::move(updateAction);
}

// Goes through a copy, because things may unsubscribe while they are called.
void DraggableCameraSubscriptionHandler::OnCameraUpdate() {
  const auto draggables = subscribedDraggables;
  for (auto& [draggable, update] : draggables) {
    // The copy still holds things that an earlier action of this round has unsubscribed, so the
    // live map is asked again before each call.
    if (!draggable || !update || !subscribedDraggables.contains(draggable)) continue;
    try {
      update();
    } catch (const std::exception& error) {
      Log::warning("Subscribed draggable object (" + NameOf(draggable) + ") update exception caught. " + error.what());
      // Erases from the live map while the loop walks the copy, so the iteration stays valid.
      subscribedDraggables.erase(draggable);
    }
  }
}

}  // namespace nibbets
