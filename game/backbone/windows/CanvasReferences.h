#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// What many windows of a scene need of its main canvas.
class CanvasReferences : public Component {
 public:
  static inline Single<CanvasReferences> Instance;

  Ref<Image> fadeBox;
  Ref<Image> letterboxTop, letterboxBot;
  Ref<Canvas> graphicRaycaster;  // asks what lies under a point
  Ref<EventSystem> eventSystem;

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onStarted() override { eventSystem = find<EventSystem>(); }
  static void describe(Type<CanvasReferences>& type);
};

}  // namespace nibbets
