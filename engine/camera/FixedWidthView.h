#pragma once

#include <algorithm>

#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Beside a camera that stands still: whatever shape the window has, the whole width of the scene can be seen. Narrower
// windows show more of its height, above it or to both sides, and wider ones more of its width.
class FixedWidthView : public Component {
 public:
  float size = 5;             // half the height of the view for which the scene was made …
  float aspect = 16.0f / 9;   // … and the shape of it
  bool growsUpwards = false;  // the lower edge of the view stays where it is

  // Half the height that shows the same width in a window of another shape.
  static float fitted(float size, float madeFor, float window) { return size * std::max(1.0f, madeFor / window); }

  void onCreated() override;
  void onFrame() override { fit(); }
  static void describe(Type<FixedWidthView>& type);

 private:
  void fit();
  float height_ = 0;  // of the camera in a view of that shape
};

}  // namespace engine
