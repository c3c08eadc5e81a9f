#pragma once

namespace engine {

// Makes animators and the names of easings known to content files.
void registerMotionTypes();

}  // namespace engine
