/*
 * Keeps the choices in a list and finds them through a map from surface to list position. Nothing
 * is removed, so a position stays valid.
 */
#include "game/creative/decorating/DecorationChoices.h"

#include "engine/core/Log.h"
#include "framework/SplitText.h"

namespace nibbets {

void DecorationChoices::Set(const std::string& surface, const std::string& pattern) {
  // For a known surface `emplace` changes nothing and returns the old position: "a|x;b|y;a|z" ends
  // as a with z, then b with y.
  const auto [place, isNew] = places.emplace(surface, choices.size());
  if (isNew)
    choices.emplace_back(surface, pattern);
  else
    choices[place->second].second = pattern;
}

// The pointer leads into the list, so a later `Set` can make it invalid.
const std::string* DecorationChoices::PatternOf(const std::string& surface) const {
  const auto place = places.find(surface);
  return place == places.end() ? nullptr : &choices[place->second].second;
}

std::string DecorationChoices::ToString() const {
  std::string text;
  for (auto& [surface, pattern] : choices) text += (text.empty() ? "" : ";") + surface + "|" + pattern;
  return text;
}

void DecorationChoices::Read(const std::string& text) {
  constexpr int kMostLogged = 10;  // a badly damaged save must not flood the log
  if (text.empty()) return;
  int damaged = 0;
  for (auto& record : Split(text, ';')) {
    const auto parts = Split(record, '|');
    if (parts.size() == 2) {
      Set(parts[0], parts[1]);
      continue;
    }
    ++damaged;
    if (damaged <= kMostLogged) engine::Log::error("DecorationController - Error parsing saved data, unexpected data pair length.");
  }
}

}  // namespace nibbets
