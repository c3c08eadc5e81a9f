#pragma once

namespace engine {

// X ends a program in the middle of a frame when its window or its whole display is taken away, as at the end of a desktop
// session. After this call the game saves first, as it does when it is put aside, and its exit status is 0. Any other X error
// saves and ends the game, too, with the error's code in the log and exit status 1.
void saveWhenDisplayIsLost();

}  // namespace engine
