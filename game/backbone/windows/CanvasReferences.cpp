/*
 * Registers four of the canvas references by name; `eventSystem` is left out, since `onStarted`
 * looks it up.
 */
#include "game/backbone/windows/CanvasReferences.h"

namespace nibbets {

void CanvasReferences::describe(Type<CanvasReferences>& type) {
  type.field("fadeBox", &CanvasReferences::fadeBox)
      .field("letterboxTop", &CanvasReferences::letterboxTop)
      .field("letterboxBot", &CanvasReferences::letterboxBot)
      .field("graphicRaycaster", &CanvasReferences::graphicRaycaster);
}

}  // namespace nibbets
