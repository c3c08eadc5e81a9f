#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Says which places are to be quiet, because a full-screen view hides them: nobody wants to hear the toys of the house while
// an egg hatches.
class Hush {
 public:
  using Places = std::function<bool(const Transform& place)>;

  // Until it ends, or the view is no longer active. The last view counts.
  static void Begin(Ref<Component> hidingView, Places isHidden);
  static void End() { Begin({}, {}); }
  // Never a place on the camera, where music and clicks sound.
  static bool Covers(const Transform& place);

 private:
  static inline Static<Ref<Component>> view;
  static inline Static<Places> hidden;
};

}  // namespace nibbets
