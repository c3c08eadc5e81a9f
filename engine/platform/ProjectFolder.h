#pragma once
#include <string>

namespace engine {

// The folder of the sources that this program was built from. It is asked for at run time and not compiled into every
// file, since two checkouts could otherwise not share what the compiler has made.
std::string projectFolder();

}  // namespace engine
