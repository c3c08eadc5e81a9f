/*
 * Registers the whiteboard and its sprite asset with the type system by name.
 */
#include "game/creative/whiteboard/WhiteboardTypes.h"

#include "game/creative/whiteboard/Whiteboard.h"

namespace nibbets {

void registerWhiteboard() {
  Types::add<WhiteboardSpriteSO>("WhiteboardSpriteSO");
  Types::add<Whiteboard>("Whiteboard");
}

}  // namespace nibbets
