/*
 * Measures and places child rectangles, and fits a rectangle to its content. Measuring and
 * arranging use the same list of active children, and arranging starts from the corner that the
 * alignment gives to the whole block. The fitter asks the content component on its own object, so
 * the measured size of a row or grid can become that of its rectangle.
 */
#include "engine/ui/Layouts.h"

namespace engine {

void ChildrenLayout::describe(Type<ChildrenLayout>& type) {
  type.field("alignment", &ChildrenLayout::alignment).field("padding", &ChildrenLayout::padding);
}

std::vector<UiRect*> ChildrenLayout::children() const {
  std::vector<UiRect*> children;
  for (auto* child : transform->children())
    if (child->object->isActiveItself())
      if (const auto rect = child->object->get<UiRect>()) children.push_back(rect.get());
  return children;
}

glm::vec2 ChildrenLayout::corner(glm::vec2 size) const {
  // Offsets run right and down from the upper left, so the vertical share is inverted: in a height
  // of 200 without padding, content 50 high starts at 75 for a share of 0.5 and at 0 for 1.
  // Content larger than the room makes this negative and sticks out.
  const auto room = rect().size() - paddingSize() - size;
  return {padding->x + room.x * alignment->share.x, padding->w + room.y * (1 - alignment->share.y)};
}

void RowLayout::describe(Type<RowLayout>& type) {
  type.base<ChildrenLayout>().field("stretch", &RowLayout::stretch).field("spacing", &RowLayout::spacing);
}

glm::vec2 RowLayout::contentSize() const {
  const auto children = this->children();
  glm::vec2 content(0);
  for (auto* child : children) {
    const auto size = child->size();
    content[axis_] += size[axis_];
    content[1 - axis_] = std::max(content[1 - axis_], size[1 - axis_]);
  }
  if (!children.empty()) content[axis_] += spacing * static_cast<float>(children.size() - 1);
  return content + paddingSize();
}

void RowLayout::arrange() {
  const auto room = rect().size() - paddingSize();
  // Along the axis the row is aligned once as a whole; across it, each child is aligned by itself.
  auto place = corner(contentSize() - paddingSize())[axis_];
  for (auto* child : children()) {
    auto size = child->size();
    if (stretch) size[1 - axis_] = room[1 - axis_];
    auto corner = this->corner(size);
    corner[axis_] = place;
    child->placeFromTopLeft(corner, size);
    place += size[axis_] + spacing;
  }
}

void GridLayout::describe(Type<GridLayout>& type) {
  type.base<ChildrenLayout>()
      .field("cell", &GridLayout::cell)
      .field("spacing", &GridLayout::spacing)
      .field("columns", &GridLayout::columns)
      .field("rows", &GridLayout::rows);
}

int GridLayout::columnsFor(int count) const {
  if (columns > 0) return columns;
  // Rounds up: 7 children in 3 rows need 3 columns.
  if (rows > 0) return std::max(1, (count + rows - 1) / rows);
  // The last column has no spacing after it, so one is added to the room: a width of 320 with
  // cells of 100 and spacing 10 gives 330 / 110 = 3 columns.
  const float room = rect().size().x - paddingSize().x + spacing->x;
  const float step = cell->x + spacing->x;
  constexpr float tolerance = 0.001f;
  return step > 0 ? std::max(1, static_cast<int>(room / step + tolerance)) : 1;
}

glm::vec2 GridLayout::sizeFor(int count) const {
  // Without this, an empty grid would get a size of minus one spacing.
  if (count == 0) return glm::vec2(0);
  const int across = columnsFor(count);
  const int down = (count + across - 1) / across;
  // Fewer children than columns take only the width they fill.
  const glm::vec2 cells(std::min(across, count), down);
  return cells * (*cell + *spacing) - *spacing;
}

glm::vec2 GridLayout::contentSize() const { return sizeFor(static_cast<int>(children().size())) + paddingSize(); }

void GridLayout::arrange() {
  const auto children = this->children();
  const int count = static_cast<int>(children.size());
  const int across = columnsFor(count);
  const auto corner = this->corner(sizeFor(count));
  for (int i = 0; i < count; ++i) children[i]->placeFromTopLeft(corner + glm::vec2(i % across, i / across) * (*cell + *spacing), cell);
}

void ContentFitter::describe(Type<ContentFitter>& type) { type.field("width", &ContentFitter::width).field("height", &ContentFitter::height); }

void ContentFitter::arrange() {
  const auto content = object->get<HasContentSize>();
  if (!content) return;
  auto& rect = *UiRect::of(object);
  const auto wanted = content->contentSize();
  auto size = rect.size();
  // An axis that is switched off keeps its present size.
  if (width) size.x = wanted.x;
  if (height) size.y = wanted.y;
  rect.setSize(size);
}

}  // namespace engine
