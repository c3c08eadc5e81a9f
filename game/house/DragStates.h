#pragma once

namespace nibbets {

// What a finger does on a strip of things: it pulls a thing out, or it scrolls the strip. NONE until that is decided.
enum class DragStates { NONE = 0, DRAGGING_ITEM = 1, DRAGGING_SCROLL = 2 };

}  // namespace nibbets
