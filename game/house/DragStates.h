#pragma once

namespace nibbets {

// What a finger on a strip of things turned out to do: it pulls one out, or moves the strip.
enum class DragStates { NONE = 0, DRAGGING_ITEM = 1, DRAGGING_SCROLL = 2 };

}  // namespace nibbets
