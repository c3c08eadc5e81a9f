#pragma once

#include <functional>
#include <map>

#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// Calls each dragged thing right after the camera has moved, so that the thing can place itself under the finger again.
// A thing is subscribed for as long as it is dragged.
class DraggableCameraSubscriptionHandler : public Component {
 public:
  static inline Single<DraggableCameraSubscriptionHandler> Instance;

  void SubscribeToCameraUpdate(Ref<IDraggable> draggable, std::function<void()> updateAction);
  void UnsubscribeToCameraUpdate(Ref<IDraggable> draggable) { subscribedDraggables.erase(draggable); }

  void onCreated() override { Instance.claim(this); }
  void onStarted() override;

 private:
  void OnCameraUpdate();
  void OnSceneUnloaded() { subscribedDraggables.clear(); }
  std::map<Ref<IDraggable>, std::function<void()>> subscribedDraggables;
};

}  // namespace nibbets
