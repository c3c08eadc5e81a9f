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
  void begin();
};

// Keeps the work of all layout rules up to date. Rules wait until somebody reads a rectangle or until the frame's
// layout step, so that a row of changes costs one pass.
class Layout {
 public:
  // Something that rules work with has changed.
  static void outdated();
  // Does what waits; next to nothing when nothing does.
  static void settle();
};

}  // namespace engine
