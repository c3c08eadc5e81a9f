#pragma once

#include "engine/draw/DrawList.h"
#include "engine/scene/SceneObject.h"

namespace engine {

// Paints everything below its object together, at the group's own place in the order.
class SortingGroup : public Component {
 public:
  int sortingOrder = 0;
  std::string sortingLayer() const { return SortKey::layerName(layer_); }
  void setSortingLayer(const std::string& name) { layer_ = SortKey::layerNumber(name); }
  SortKey sortKey() const { return {layer_, sortingOrder, transform->position().z}; }
  static void describe(Type<SortingGroup>& type) {
    type.property("sortingLayer", &SortingGroup::sortingLayer, &SortingGroup::setSortingLayer).field("sortingOrder", &SortingGroup::sortingOrder);
  }

 private:
  int layer_ = 0;
};

}  // namespace engine
