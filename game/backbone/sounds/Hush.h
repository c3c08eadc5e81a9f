#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Says which places must be quiet for a while: players should not hear the toys of the house while a full-screen view hides them,
// nor a rocket in a game that is paused.
class Hush {
 public:
  using Places = std::function<bool(const Transform& place)>;

  // Applies until `End` is called or `hidingView` is no longer active. A later call replaces the one before.
  static void Begin(Ref<Component> hidingView, Places isHidden);
  static void BeginEverywhere(Ref<Component> cause) {
    Begin(cause, [](const Transform&) { return true; });
  }
  static void End() { Begin({}, {}); }
  // Always false for places on the camera, where music and clicks play.
  static bool Covers(const Transform& place);

 private:
  static inline Static<Ref<Component>> view;
  static inline Static<Places> hidden;
};

}  // namespace nibbets
