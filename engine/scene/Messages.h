#pragma once

#include <string>

namespace engine {

// Calls a registered method by its name, on every component that has it, of the first active object of that name. Any
// thread may send messages; they are delivered in order on the main thread at the start of the next frame. Outside
// services answer this way.
void sendMessage(const std::string& object, const std::string& method, const std::string& text = "");

}  // namespace engine
