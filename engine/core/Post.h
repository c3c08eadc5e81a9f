#pragma once

#include <functional>

namespace engine {

// The way back to the main thread: call this from anywhere, and the function runs there at the start of the next
// frame, in the order of the calls.
void post(std::function<void()> function);

// Runs the function on the main thread after so many seconds of real time, which also runs on during pauses: for outside
// services that may never answer. Game code waits in game time, see Component::after. Main thread only.
void delay(double seconds, std::function<void()> function);

// For the frame loop.
void deliverPosted();
void deliverExpiredDelays(double realTime);

}  // namespace engine
