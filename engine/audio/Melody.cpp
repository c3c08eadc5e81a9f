#include "engine/audio/Melody.h"

#include <cstdlib>
#include <sstream>

#include "engine/audio/Pitch.h"

namespace engine {
namespace {

// Adds one word of a melody, such as "C4+E4:2".
void add(Melody& melody, const std::string& word, ValueReader& reader) {
  const auto colon = word.find(':');
  const float beats = colon == std::string::npos ? 1 : std::strtof(word.c_str() + colon + 1, nullptr);
  if (!(beats > 0 && beats < 1000)) return reader.complain("the length of \"" + word + "\" is no number of beats");
  std::istringstream chord(word.substr(0, colon));
  for (std::string name; std::getline(chord, name, '+');) {
    if (name == "-") continue;
    if (const auto frequency = pitchOf(name))
      melody.notes.push_back({melody.beats, beats, *frequency});
    else
      reader.complain("there is no note \"" + name + "\"");
  }
  melody.beats += beats;
}

}  // namespace

// Accepts one text, or a list of texts for a long melody.
bool Value<Melody>::read(Melody& value, const Json& json, ValueReader& reader) {
  Melody melody;
  for (auto& line : json.isArray() ? json.items() : Json::Array{json}) {
    if (!line.isText()) return false;
    std::istringstream words(line.text());
    for (std::string word; words >> word;)
      if (word != "|") add(melody, word, reader);
  }
  value = std::move(melody);
  return true;
}

}  // namespace engine
