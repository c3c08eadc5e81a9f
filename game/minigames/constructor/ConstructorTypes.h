/*
 * Declares the one call that registers the types of this minigame.
 */
#pragma once

namespace nibbets::ConstructorMinigame {

void registerConstructor();

}  // namespace nibbets::ConstructorMinigame
