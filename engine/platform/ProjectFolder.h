#pragma once
#include <string>

namespace engine {

// The folder of the sources that this program was built from. It is a function, and not compiled into every file, so
// that two checkouts can share what the compiler cache holds.
std::string projectFolder();

}  // namespace engine
