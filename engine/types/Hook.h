#pragma once

namespace engine {

// The moments in the life of a component at which the engine calls it. A class may ask to be called before or after
// others at each of them (see Type::order).
enum class Hook { Created, Enabled, Started, Frame, Physics, Late, Disabled, Destroyed, Paused, Quit, Count };

}  // namespace engine
