/*
 * Declares the one call that registers the skeleton types.
 */
#pragma once

namespace engine {
void installSkeletons();
}
