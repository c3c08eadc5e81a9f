#pragma once

#include <algorithm>

#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// For a camera that stands still: shows the whole width of the scene in a window of any shape. Narrower windows show
// more of the scene's height, above it or on both sides, and wider ones more of its width.
class FixedWidthView : public Component {
 public:
  float size = 5;             // half the height of the view for which the scene was made
  float aspect = 16.0f / 9;   // width by height of the view for which the scene was made
  bool growsUpwards = false;  // keeps the lower edge of the view in place

  // Half the height that shows the same width in a window of another shape.
  static float fitted(float size, float madeFor, float window) { return size * std::max(1.0f, madeFor / window); }

  void onCreated() override;
  void onFrame() override { fit(); }
  static void describe(Type<FixedWidthView>& type);

 private:
  void fit();
  float height_ = 0;  // the camera's y in a window of the shape `aspect`
};

}  // namespace engine
