#pragma once

namespace nibbets::Golf {

// Of a button, and of all parts of a level that it works.
enum class InteractableColor { NONE = 0, YELLOW = 1, GREEN = 2, RED = 3, BLUE = 4 };

}  // namespace nibbets::Golf
