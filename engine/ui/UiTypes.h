#pragma once

namespace engine {

// Makes the interface's components known to scene files.
void registerUiTypes();

}  // namespace engine
