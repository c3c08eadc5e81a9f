#pragma once

namespace nibbets {

// The numbers are saved.
enum class Minigame { PetsRacing = 0, Drawing = 1, HatDecoration = 2, Golf = 3, Jumper = 4, Constructor = 5 };

}  // namespace nibbets
