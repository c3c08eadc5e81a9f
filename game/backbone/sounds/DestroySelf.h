#pragma once

#include <functional>

#include "framework/Prelude.h"

namespace nibbets {

// Takes its object away after a while, and tells its owner just before.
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
