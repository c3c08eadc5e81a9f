/*
 * Flattens the tree below a canvas into a list of graphics and renderers in drawing order, each
 * with the mask it lies in. The constructor of `CanvasContent` gathers everything; `paint` then
 * walks the list forwards and `addHits` backwards, so what is drawn last is hit first. The list
 * holds plain pointers into the scene, so a content is made afresh for each painting or search and
 * not kept.
 */
#include "engine/ui/Interface.h"

#include <algorithm>

#include "engine/core/Engine.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiTypes.h"

namespace engine {
namespace {

// The drawing order of a graphic. A picture that also has a sprite renderer follows the renderer's layer and order,
// if any are set: such pictures fly from one window over another.
SortKey keyOf(const Graphic& graphic, SortKey canvas) {
  const auto sprite = graphic.object->get<SpriteRenderer>();
  if (!sprite) return canvas;
  const auto own = sprite->sortKey();
  return own.layer != 0 || own.order != 0 ? own : canvas;
}

}  // namespace

CanvasContent::CanvasContent(const Canvas& canvas) : canvas_(canvas) {
  // Objects above the canvas may mask it or keep it from receiving hits.
  std::vector<const SceneObject*> around;
  for (auto* place = canvas.transform->parent(); place; place = place->parent()) around.push_back(place->object);
  bool receivesHits = true;
  int mask = -1;
  // `around` starts with the nearest parent, so it is read backwards: an outer mask must be in
  // `masks_` before an inner one can refer to it.
  for (auto object = around.rbegin(); object != around.rend(); ++object) {
    if (const auto outer = (*object)->get<Canvas>()) receivesHits &= outer->receivesHits;
    mask = maskFrom(**object, mask);
  }
  visit(*canvas.object, receivesHits, mask);
  if (canvas.liesOverScreen()) orderRenderers();
}

// On an overlay, renderers are sorted among the graphics by layer and order; at equal order the place in the tree
// decides.
void CanvasContent::orderRenderers() {
  const auto canvas = canvas_.sortKey();
  const auto place = [&](const Element& element) {
    const auto key = element.renderer ? element.renderer->sortKey() : canvas;
    return std::pair(key.layer, key.order);
  };
  std::stable_sort(elements_.begin(), elements_.end(), [&](auto& a, auto& b) { return place(a) < place(b); });
}

// Masks form chains through indices into `masks_`, where -1 ends a chain. A mask A alone is entry
// 0 with outer -1; a mask B inside it is entry 1 with outer 0. An object without an enabled mask
// passes on the index that it was given.
int CanvasContent::maskFrom(const SceneObject& object, int outer) {
  const auto mask = object.get<RectMask>();
  if (!mask || !mask->isEnabled()) return outer;
  masks_.push_back({UiRect::of(mask->object).get(), outer});
  return static_cast<int>(masks_.size()) - 1;
}

void CanvasContent::visit(const SceneObject& object, bool receivesHits, int mask) {
  // Asking the object itself is enough below the canvas, as the walk does not enter an inactive
  // parent.
  if (!object.isActiveItself()) return;
  if (const auto canvas = object.get<Canvas>(); canvas && canvas->isEnabled()) {
    // A nested canvas with its own order is left out here together with all its children. The
    // canvas being gathered may have its own order, too, hence the comparison.
    if (canvas.get() != &canvas_ && canvas->hasOwnOrder()) return;
    receivesHits &= canvas->receivesHits;
  }
  const bool showsRenderers = canvas_.liesOverScreen();
  for (auto& component : object.components()) {
    if (!component->isEnabled()) continue;
    if (auto* graphic = component->type().cast<Graphic>(component.get()))
      elements_.push_back({graphic, nullptr, receivesHits && graphic->receivesHits, mask});
    else if (auto* renderer = showsRenderers ? component->type().cast<Renderer>(component.get()) : nullptr)
      elements_.push_back({nullptr, renderer, false, mask});
  }
  // Taken after the object's own components are listed, so a mask clips the children but not the
  // graphic beside it. Parents come before children, which puts the children on top.
  mask = maskFrom(object, mask);
  for (auto* child : object.transform->children()) visit(*child->object, receivesHits, mask);
}

std::optional<Rect> CanvasContent::clipOf(int mask) const {
  std::optional<Rect> clip;
  for (; mask >= 0; mask = masks_[mask].outer) {
    const auto corners = masks_[mask].rect->worldCorners();
    // All corners are compared, since a turned mask may have its extremes at any of them. The clip
    // is the upright box around them, while `isInside` asks about each mask's rectangle itself.
    auto lower = canvas_.toScreen(corners[0]), upper = lower;
    for (auto& corner : corners) {
      lower = glm::min(lower, canvas_.toScreen(corner));
      upper = glm::max(upper, canvas_.toScreen(corner));
    }
    const auto rect = Rect::between(lower, upper);
    // Nested masks narrow the clip: 10 to 110 within 50 to 200 leaves 50 to 110. Without a mask
    // the result is empty, which means no clipping.
    clip = clip ? clip->intersection(rect) : rect;
  }
  return clip;
}

bool CanvasContent::isInside(int mask, glm::vec2 screenPoint) const {
  for (; mask >= 0; mask = masks_[mask].outer)
    if (!canvas_.isOnScreenAt(*masks_[mask].rect, screenPoint)) return false;
  return true;
}

void CanvasContent::paint(DrawList& list) const {
  const auto key = canvas_.space() == CanvasSpace::Overlay ? SortKey{} : canvas_.sortKey();
  int mask = -1;
  for (auto& element : elements_) {
    // The clip is worked out only when the mask differs from that of the element before. The start
    // at -1 relies on a list without a clip, which the last line of this method restores for the
    // next canvas.
    if (element.mask != mask) list.setClip(clipOf(element.mask));
    mask = element.mask;
    if (element.graphic) {
      element.graphic->paint(list, keyOf(*element.graphic, key));
    } else {
      list.beginGroup(key);
      element.renderer->draw(list);
      list.endGroup();
    }
  }
  list.setClip(std::nullopt);
}

void CanvasContent::addHits(glm::vec2 screenPoint, std::vector<Ref<SceneObject>>& hits) const {
  const auto isHit = [&](const Element& element) {
    // `receivesHits` must be asked first: it is false for renderers, whose `graphic` is null.
    return element.receivesHits && canvas_.isOnScreenAt(element.graphic->rect(), screenPoint) && element.graphic->coversWithinRect(screenPoint);
  };
  for (auto element = elements_.rbegin(); element != elements_.rend(); ++element)
    if (isHit(*element) && isInside(element->mask, screenPoint)) hits.push_back(element->graphic->object);
}

std::vector<Ref<SceneObject>> Interface::elementsUnder(glm::vec2 screenPoint, const Canvas* below) {
  std::vector<Ref<SceneObject>> hits;
  const auto canvases = Canvas::inOrder();
  // Backwards through the canvases as well, so the hits of the last canvas in order come first.
  for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) CanvasContent(**canvas).addHits(screenPoint, hits);
  // Filters after the search, so the remaining hits keep their order.
  if (below) std::erase_if(hits, [&](auto& hit) { return !hit->transform->isBelow(below->transform); });
  return hits;
}

void Interface::paintOverlays(DrawList& list) {
  // Canvases in other spaces are passed over here.
  for (auto* canvas : Canvas::inOrder())
    if (canvas->space() == CanvasSpace::Overlay) CanvasContent(*canvas).paint(list);
}

void Interface::install() {
  registerUiTypes();
  Engine::on(Phase::Layout, Canvas::updateAll);
  Engine::on(Phase::Layout, Layout::settle);
  Rendering::onOverlay(paintOverlays);
}

}  // namespace engine
