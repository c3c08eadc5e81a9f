#pragma once

#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace nibbets {

// Which pattern the player gave to which surface, by their tags, in the order in which the surfaces were first changed.
class DecorationChoices {
 public:
  using Choice = std::pair<std::string, std::string>;  // a surface and its pattern

  void Set(const std::string& surface, const std::string& pattern);
  const std::string* PatternOf(const std::string& surface) const;  // none if the player has not changed the surface
  const std::vector<Choice>& InOrder() const { return choices; }

  // The text is "surface|pattern;surface|pattern". `Read` logs damaged records and leaves them out.
  std::string ToString() const;
  void Read(const std::string& text);

 private:
  std::vector<Choice> choices;
  std::unordered_map<std::string, std::size_t> places;
};

}  // namespace nibbets
