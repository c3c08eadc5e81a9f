#pragma once

#include <vector>

#include "engine/types/Value.h"

namespace engine {

// Notes one after the other, as in "C4 E4 G4:2 - C4+E4:4": a colon gives the length in beats (else 1), a plus plays
// notes together, "-" is a rest, and "|" only makes the text easier to read.
class Melody {
 public:
  struct Note {
    float beat = 0;  // when the note begins
    float beats = 1;
    float frequency = 0;
  };

  std::vector<Note> notes;
  float beats = 0;  // rests included
};

template <>
struct Value<Melody> {
  static bool read(Melody& value, const Json& json, ValueReader& reader);
  static Json write(const Melody&) { return {}; }
  static void copy(Melody& to, const Melody& from, ValueCopier&) { to = from; }
};

}  // namespace engine
