#pragma once

namespace nibbets::Golf {

// The colour of a button and of all parts of a level that the button moves.
enum class InteractableColor { NONE = 0, YELLOW = 1, GREEN = 2, RED = 3, BLUE = 4 };

}  // namespace nibbets::Golf
