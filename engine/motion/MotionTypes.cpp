/*
 * Registers the easing names and the `Animator` type with the type registry.
 */
#include "engine/motion/MotionTypes.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Ease.h"
#include "engine/types/Type.h"

namespace engine {

void registerMotionTypes() {
  registerEasings();
  Types::add<Animator>("Animator");
}

}  // namespace engine
