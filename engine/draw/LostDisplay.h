#pragma once

namespace engine {

// When the window or its whole display is taken away, as it happens when somebody logs out, X ends a program in the middle of a
// frame. From this call on, the game saves before, as it does when it is put aside.
void saveWhenDisplayIsLost();

}  // namespace engine
