#pragma once

#include <array>
#include <string>

namespace nibbets {

// The mini-games. Their numbers are saved: never change them.
enum class Minigame { PetsRacing = 0, Drawing = 1, HatDecoration = 2, Golf = 3, Jumper = 4, Constructor = 5 };

inline constexpr std::array ALL_MINIGAMES{Minigame::PetsRacing, Minigame::Drawing, Minigame::HatDecoration,
                                          Minigame::Golf,       Minigame::Jumper,  Minigame::Constructor};

std::string NameOf(Minigame minigame);  // such as "PetsRacing"; used in saved keys and analytics

}  // namespace nibbets
