#pragma once

#include "engine/draw/RichText.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Layouts.h"

namespace engine {

// A text in the interface, with the tags of `RichText`. It wraps at the width of its rectangle, or without `wraps`
// runs on beyond it.
class Label : public Graphic, public HasContentSize {
 public:
  const std::string& text() const { return text_; }
  void setText(std::string_view text);  // free of cost when the text is the same
  float fontSize() const { return style_.size; }
  void setFontSize(float size);
  bool isBold() const { return style_.bold; }
  void setBold(bool bold);
  TextAlignment alignment() const { return style_.alignment; }
  void setAlignment(TextAlignment alignment);
  bool wraps() const { return style_.wraps; }
  void setWraps(bool wraps);

  // The width in a single line, and the height at the present width.
  float preferredWidth() const;
  float preferredHeight() const;
  float widthOf(std::string_view text) const;
  glm::vec2 contentSize() const override { return {preferredWidth(), preferredHeight()}; }

  void paint(DrawList& list, SortKey key) override;
  static void describe(Type<Label>& type);

 private:
  template <class V>
  void change(V& value, V to);
  const RichText& layout() const;
  float pixelsPerUnit() const;

  std::string text_;
  mutable TextStyle style_{.size = 24, .bold = false, .colour = glm::vec4(1), .alignment = TextAlignment::MiddleCenter, .wraps = true};
  mutable RichText layout_;
  mutable float width_ = 0, scale_ = 0;  // of the rectangle and the canvas for which `layout_` was made
  mutable bool outdated_ = true;
};

}  // namespace engine
