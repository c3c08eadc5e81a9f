#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// Destroys its object after a given time, and calls `onStop` just before.
class DestroySelf : public Component {
 public:
  void Init(float time, std::function<void()> onStop = {}) { start(RemoveLater(time, std::move(onStop))); }

 private:
  Routine RemoveLater(float time, std::function<void()> onStop) {
    co_await seconds(time);
    if (onStop) onStop();
    destroy(Ref<SceneObject>(object));
  }
};

}  // namespace nibbets
