#include "engine/ui/Interface.h"

#include <algorithm>

namespace engine {
namespace {

// Walks down the scene and sorts everything into the layers it belongs to.
class Walk {
 public:
  explicit Walk(std::vector<InterfaceLayer>& layers) : layers_(layers) {}

  void visit(const SceneObject& object, std::size_t layer, bool receivesHits) {
    if (!object.isActiveItself()) return;
    if (const auto canvas = object.get<Canvas>(); canvas && canvas->isEnabled()) {
      receivesHits &= canvas->receivesHits;
      if (canvas->hasOwnOrder()) {
        layer = layers_.size();
        layers_.push_back({canvas.get(), {}});
      }
    }
    for (auto& component : object.components())
      if (auto* graphic = component->type().cast<Graphic>(component.get()); graphic && graphic->isEnabled())
        layers_[layer].elements.push_back({graphic, receivesHits && graphic->receivesHits, masks_});
    const auto mask = object.get<RectMask>();
    const bool masks = mask && mask->isEnabled();
    if (masks) masks_.push_back(UiRect::of(mask->object).get());
    for (auto* child : object.transform->children()) visit(*child->object, layer, receivesHits);
    if (masks) masks_.pop_back();
  }

 private:
  std::vector<InterfaceLayer>& layers_;
  std::vector<const UiRect*> masks_;
};

bool isUnder(const InterfaceElement& element, const Canvas& canvas, glm::vec2 point) {
  const auto covers = [&](const UiRect* rect) { return canvas.isOnScreenAt(*rect, point); };
  return covers(&element.graphic->rect()) && std::all_of(element.masks.begin(), element.masks.end(), covers);
}

}  // namespace

std::vector<InterfaceLayer> Interface::layers() {
  std::vector<InterfaceLayer> layers;
  for (auto* canvas : Canvas::all()) Walk(layers).visit(*canvas->object, 0, true);
  std::stable_sort(layers.begin(), layers.end(), [](auto& a, auto& b) { return a.canvas->isBehind(*b.canvas); });
  return layers;
}

std::vector<Ref<SceneObject>> Interface::elementsUnder(glm::vec2 screenPoint, const Canvas* below) {
  std::vector<Ref<SceneObject>> found;
  const auto layers = Interface::layers();
  for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
    for (auto element = layer->elements.rbegin(); element != layer->elements.rend(); ++element) {
      auto* graphic = element->graphic;
      if (!element->receivesHits || (below && !graphic->transform->isBelow(below->transform))) continue;
      if (isUnder(*element, *layer->canvas, screenPoint)) found.push_back(graphic->object);
    }
  return found;
}

}  // namespace engine
