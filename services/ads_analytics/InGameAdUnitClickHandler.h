#pragma once

#include "engine/physics/Collider.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"
#include "services/ads_analytics/InGameAdUnit.h"

namespace nibbets {

// The part of a place for advertisements that can be tapped: in the scene by its collider, in the interface by its picture.
class InGameAdUnitClickHandler : public Component, public ClickHandler {
 public:
  void onCreated() override;
  void onTapped() override { Interact(); }
  void onPointerClick(const PointerEvent&) override { Interact(); }

 private:
  void Interact();
  void Switch(Ref<InGameAdUnit> unit, bool on);
  Ref<InGameAdUnit> _ad_unit;
  Ref<Collider> _collider;
  Ref<Graphic> _graphic;
};

}  // namespace nibbets
