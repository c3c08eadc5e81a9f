#pragma once

#include "engine/ui/UiRect.h"

namespace engine {

// Hides what its children draw outside its rectangle; nothing can be hit there either.
class RectMask : public Component {
 public:
  void onCreated() override { UiRect::of(object); }
  static void describe(Type<RectMask>&) {}
};

}  // namespace engine
