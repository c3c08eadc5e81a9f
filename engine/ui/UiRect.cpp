/*
 * Works out a rectangle from its parent's rectangle, its anchors, pivot, position and size delta,
 * and keeps it in step with the object's transform in both directions. Setters ignore an unchanged
 * value and otherwise mark the place as outdated; those that affect the size also notify the
 * layout. The transform calls back as its place is used: beforePlaceIsRead hands it the derived
 * position, and afterPlaceIsWritten turns a moved position back into an anchored one.
 */
#include "engine/ui/UiRect.h"

#include "engine/core/Log.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"

namespace engine {
namespace {
constexpr float kUsualSize = 100;
}

// Keeps the position that the object already has.
UiRect::UiRect() {
  // Read before this registers as the place keeper, so it is the transform's own position and not
  // one derived from the unfinished rectangle.
  const auto place = transform->localPosition();
  position_ = glm::vec2(place);
  depth_ = place.z;
  transform->setPlaceKeeper(this);
}

// The transform must not keep a pointer to a rectangle that is gone.
UiRect::~UiRect() { transform->setPlaceKeeper(nullptr); }

Ref<UiRect> UiRect::of(SceneObject* object) {
  const auto rect = object->get<UiRect>();
  return rect ? rect : object->add<UiRect>();
}

void UiRect::describe(Type<UiRect>& type) {
  type.property("anchor", &UiRect::anchors, static_cast<void (UiRect::*)(Anchors)>(&UiRect::setAnchors))
      .property("pivot", &UiRect::pivot, &UiRect::setPivot)
      .property("margins", &UiRect::margins, &UiRect::setMargins)
      .property("position", &UiRect::anchoredPosition, &UiRect::setAnchoredPosition)
      .property("size", &UiRect::sizeDelta, &UiRect::setSizeDelta);
}

void UiRect::onCreated() {
  if (object->get<UiRect>() != Ref<UiRect>(this)) Log::error("An object has one rectangle only: " + object->path());
}

void UiRect::sizeChanged() {
  transform->placeIsOutdated();
  if (const auto* parent = transform->parent()) Layout::outdated(*parent->object);
  tellLayout();
}

// Also tells the rectangles below that are stretched over this one, since their size changes with it.
void UiRect::tellLayout() const {
  Layout::outdated(*object);
  // A child whose two anchors coincide keeps its size when this one changes, so the walk does not
  // go below it.
  for (auto* child : transform->children())
    if (const auto rect = child->object->get<UiRect>(); rect && rect->anchors_.lower != rect->anchors_.upper) rect->tellLayout();
}

UiRect* UiRect::parentRect() const {
  const auto* parent = transform->parent();
  return parent ? parent->object->get<UiRect>().get() : nullptr;
}

void UiRect::setAnchors(Anchors anchors) {
  if (anchors == anchors_) return;
  anchors_ = anchors;
  sizeChanged();
}

void UiRect::setPivot(glm::vec2 pivot) {
  if (pivot == pivot_) return;
  pivot_ = pivot;
  sizeChanged();
}

glm::vec2 UiRect::anchoredPosition() const {
  Layout::settle();
  return position_;
}

void UiRect::setAnchoredPosition(glm::vec2 position) {
  if (position == position_) return;
  position_ = position;
  transform->placeIsOutdated();
}

glm::vec2 UiRect::sizeDelta() const {
  Layout::settle();
  if (sizeDelta_) return *sizeDelta_;
  // Decided for each axis: anchors from (0, 0.5) to (1, 0.5) give a default of 0 across and 100
  // upwards.
  const auto usual = [this](int axis) { return anchors_.lower[axis] == anchors_.upper[axis] ? kUsualSize : 0; };
  return {usual(0), usual(1)};
}

void UiRect::setSizeDelta(glm::vec2 size) {
  // An unset size never equals a given one, so even a size that matches the default is stored and
  // no longer follows the anchors.
  if (sizeDelta_ == size) return;
  sizeDelta_ = size;
  sizeChanged();
}

// With a position of 10, a size of 100 and a pivot of 0.5, the lower offset is -40 and the upper
// one 60.
glm::vec2 UiRect::lowerOffset() const { return anchoredPosition() - sizeDelta() * pivot_; }
glm::vec2 UiRect::upperOffset() const { return lowerOffset() + sizeDelta(); }

void UiRect::setLowerOffset(glm::vec2 offset) {
  // The upper edge stays where it is, so it is read before anything changes. From offsets -50 and
  // 50, a new lower offset of -30 gives a size of 80 and, with the pivot at 0.5, a position of 10.
  const auto size = upperOffset() - offset;
  setSizeDelta(size);
  setAnchoredPosition(offset + size * pivot_);
}

void UiRect::setUpperOffset(glm::vec2 offset) {
  const auto lower = lowerOffset();
  const auto size = offset - lower;
  setSizeDelta(size);
  setAnchoredPosition(lower + size * pivot_);
}

// The upper offsets are negated so that all four margins count inwards: an inset of 10 on each
// side reads as 10 four times.
glm::vec4 UiRect::margins() const { return {lowerOffset(), -upperOffset()}; }

void UiRect::setMargins(glm::vec4 margins) {
  // Each setter leaves the opposite edge alone, so the second call does not disturb the first.
  setLowerOffset({margins.x, margins.y});
  setUpperOffset({-margins.z, -margins.w});
}

glm::vec2 UiRect::size() const {
  const auto delta = sizeDelta();
  const auto span = anchors_.upper - anchors_.lower;
  if (span == glm::vec2(0)) return delta;
  const auto* parent = parentRect();
  // In a parent 400 wide, anchors at 0.25 and 0.75 span 200, and a delta of -20 leaves a width of
  // 180.
  return parent ? parent->size() * span + delta : delta;
}

// Adds the missing difference to the delta, so the parent's part cancels out: at width 180 with
// delta -20, asking for 220 gives a delta of 20.
void UiRect::setSize(glm::vec2 size) { setSizeDelta(sizeDelta() + size - this->size()); }

Rect UiRect::rect() const {
  const auto size = this->size();
  // The pivot is the origin, so a width of 100 with a pivot of 0.25 runs from -25 to 75.
  return Rect::between(-pivot_ * size, (1.0f - pivot_) * size);
}

std::array<glm::vec3, 4> UiRect::worldCorners() const {
  const auto own = rect();
  const auto& world = transform->worldMatrix();
  const auto corner = [&](float x, float y) { return glm::vec3(world * glm::vec4(own.at({x, y}), 0, 1)); };
  return {corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)};
}

Ref<Canvas> UiRect::canvas() const { return object->getInParents<Canvas>(); }

bool UiRect::contains(glm::vec2 screenPoint) const {
  const auto canvas = this->canvas();
  return canvas && canvas->isOnScreenAt(*this, screenPoint);
}

glm::vec3 UiRect::worldPoint(glm::vec2 screenPoint) const {
  const auto canvas = this->canvas();
  return canvas ? canvas->worldPoint(screenPoint, *transform) : glm::vec3(screenPoint, 0);
}

glm::vec2 UiRect::localPoint(glm::vec2 screenPoint) const { return glm::vec2(transform->toLocal(worldPoint(screenPoint))); }

glm::vec2 UiRect::screenPoint(glm::vec2 localPoint) const {
  const auto world = transform->toWorld(glm::vec3(localPoint, 0));
  const auto canvas = this->canvas();
  return canvas ? canvas->toScreen(world) : glm::vec2(world);
}

void UiRect::placeFromTopLeft(glm::vec2 corner, glm::vec2 size) {
  setAnchors(Anchors::at({0, 1}));
  setSizeDelta(size);
  // The corner's y counts downwards while the parent's space counts upwards, hence the sign. For
  // corner (10, 20), size (100, 40) and a central pivot, the position is (60, -40), which puts the
  // upper edge at -20.
  setAnchoredPosition(glm::vec2(corner.x, -corner.y) + glm::vec2(pivot_.x, pivot_.y - 1) * size);
}

// The point in the parent's space from which `anchoredPosition` is measured.
glm::vec2 UiRect::hangingPoint() const {
  const auto* parent = parentRect();
  // The pivot picks the point between the anchors: with anchors at 0 and 1 and a pivot of 0.5, it
  // is the parent's middle.
  return parent ? parent->rect().at(glm::mix(anchors_.lower, anchors_.upper, pivot_)) : glm::vec2(0);
}

void UiRect::beforePlaceIsRead() {
  // The layout may still change the position, the anchors or the parent's size, so it has to
  // finish before they are combined.
  Layout::settle();
  transform->keepLocalPosition({hangingPoint() + position_, depth_});
}

void UiRect::afterPlaceIsWritten(glm::vec3 local) {
  depth_ = local.z;
  // The inverse of the sum in beforePlaceIsRead: with the hanging point at 200, moving the object
  // to 230 stores 30.
  position_ = glm::vec2(local) - hangingPoint();
}

void UiRect::afterChildrenChanged() { Layout::outdated(*object); }

}  // namespace engine
