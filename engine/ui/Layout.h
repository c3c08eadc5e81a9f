#pragma once

#include "engine/scene/Component.h"

namespace engine {

// A component that places or sizes rectangles by what is in them: a row of tiles, a window around its text. Switched
// off, it leaves everything as it is.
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

// Has layout rules do their work when it is due. They wait until somebody reads a rectangle or until the frame's layout
// step, so that a row of changes costs one pass.
class Layout {
 public:
  // What the rules on this object work with has changed: its size, its content or its children.
  static void outdated(const SceneObject& object);
  static void allOutdated();
  // Does what waits; next to nothing when nothing does.
  static void settle();

 private:
  friend class LayoutRule;
  static void wait(LayoutRule& rule);
};

}  // namespace engine
