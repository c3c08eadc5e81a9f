#pragma once

#include "engine/scene/Component.h"

namespace engine {

// A component that places or sizes rectangles by their content: a row of tiles, a window around its text. A disabled
// rule leaves everything as it is.
class LayoutRule : public Component {
 public:
  LayoutRule();
  ~LayoutRule() override;

  virtual void arrange() = 0;

  void onEnabled() override;

 private:
  friend class Layout;
  bool waits_ = false;
};

// Runs the layout rules that are due. They wait until code reads a rectangle or until the frame's layout step, so
// that several changes in a row cost one pass.
class Layout {
 public:
  // To call when the size, the content or the children of an object have changed, on which its rules depend.
  static void outdated(const SceneObject& object);
  static void allOutdated();
  // Runs all waiting rules; costs next to nothing when there are none.
  static void settle();

 private:
  friend class LayoutRule;
  static void wait(LayoutRule& rule);
};

}  // namespace engine
