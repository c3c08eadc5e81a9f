#pragma once

#include <functional>
#include <map>

#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// Things that are being dragged place themselves under the finger right after the camera has moved. Each has one call
// here for as long as it is dragged.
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
