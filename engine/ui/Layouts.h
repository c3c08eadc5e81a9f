#pragma once

#include "engine/ui/Alignment.h"
#include "engine/ui/LayoutValue.h"
#include "engine/ui/UiRect.h"

namespace engine {

// A component that knows how much room its content needs.
class HasContentSize {
 public:
  virtual ~HasContentSize() = default;
  virtual glm::vec2 contentSize() const = 0;
};

// Places the children of a rectangle in order. Inactive children take no room; children without a rectangle, such as
// sprites, are left where they are.
class ChildrenLayout : public LayoutRule, public HasContentSize {
 public:
  LayoutValue<Alignment> alignment{{{0, 1}}};
  LayoutValue<glm::vec4> padding;  // left, bottom, right, top

  static void describe(Type<ChildrenLayout>& type);

 protected:
  std::vector<UiRect*> children() const;
  UiRect& rect() const { return *UiRect::of(object); }
  glm::vec2 paddingSize() const { return {padding->x + padding->z, padding->y + padding->w}; }
  // The upper left corner of content of this size that is aligned within the padding.
  glm::vec2 corner(glm::vec2 size) const;
};

// Places children side by side (axis 0) or one below the other (axis 1), each in its own size.
class RowLayout : public ChildrenLayout {
 public:
  LayoutValue<float> spacing;
  LayoutValue<bool> stretch;  // children take the whole room across

  glm::vec2 contentSize() const override;
  void arrange() override;
  static void describe(Type<RowLayout>& type);

 protected:
  explicit RowLayout(int axis) : axis_(axis) {}

 private:
  int axis_;
};

class HorizontalLayout : public RowLayout {
 public:
  HorizontalLayout() : RowLayout(0) {}
  static void describe(Type<HorizontalLayout>& type) { type.base<RowLayout>(); }
};

class VerticalLayout : public RowLayout {
 public:
  VerticalLayout() : RowLayout(1) {}
  static void describe(Type<VerticalLayout>& type) { type.base<RowLayout>(); }
};

// Places children in cells of one size, line by line from the upper left.
class GridLayout : public ChildrenLayout {
 public:
  LayoutValue<glm::vec2> cell{glm::vec2(100)};
  LayoutValue<glm::vec2> spacing;
  // 0: as many columns as fit, or with `rows` as many as these rows need.
  LayoutValue<int> columns;
  LayoutValue<int> rows;

  glm::vec2 contentSize() const override;
  void arrange() override;
  static void describe(Type<GridLayout>& type);

 private:
  int columnsFor(int count) const;
  glm::vec2 sizeFor(int count) const;
};

// Makes a rectangle as large as its content: a text, a picture or a row of children.
class ContentFitter : public LayoutRule {
 public:
  LayoutValue<bool> width{true};
  LayoutValue<bool> height{true};

  void arrange() override;
  static void describe(Type<ContentFitter>& type);
};

}  // namespace engine
