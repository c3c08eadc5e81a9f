#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// The parts of a scene's main canvas that many windows need.
class CanvasReferences : public Component {
 public:
  static inline Single<CanvasReferences> Instance;

  Ref<Image> fadeBox;
  Ref<Image> letterboxTop, letterboxBot;
  Ref<Canvas> graphicRaycaster;  // finds the elements under a point
  Ref<EventSystem> eventSystem;

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onStarted() override { eventSystem = find<EventSystem>(); }
  static void describe(Type<CanvasReferences>& type);
};

}  // namespace nibbets
