#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/RichText.h"

namespace engine {

// A text in the world, such as the time that a machine still needs. It stands around its object's place.
class TextRenderer : public Renderer {
 public:
  const std::string& text() const { return text_; }
  void setText(std::string text) { text_ = std::move(text); }
  float size = 0.4f;  // of the letters, in units
  bool bold = false;
  TextAlignment alignment = TextAlignment::MiddleCenter;

  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  Bounds bounds() const override;
  void draw(DrawList& list) override;
  static void describe(Type<TextRenderer>& type);

 private:
  RichText layout() const;
  std::string text_;
  glm::vec4 colour_{1};
};

}  // namespace engine
