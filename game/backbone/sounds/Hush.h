#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Says which places in the house must be quiet because a full-screen view hides them: players should not hear the toys
// of the house while an egg hatches.
class Hush {
 public:
  using Places = std::function<bool(const Transform& place)>;

  // Applies until `End` is called or `hidingView` is no longer active. A later call replaces the one before.
  static void Begin(Ref<Component> hidingView, Places isHidden);
  static void End() { Begin({}, {}); }
  // Always false for places on the camera, where music and clicks play.
  static bool Covers(const Transform& place);

 private:
  static inline Static<Ref<Component>> view;
  static inline Static<Places> hidden;
};

}  // namespace nibbets
