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
  const std::string* PatternOf(const std::string& surface) const;  // none: as it was built
  const std::vector<Choice>& InOrder() const { return choices; }

  // "surface|pattern;surface|pattern". Damaged records are told of and left out.
  std::string ToString() const;
  void Read(const std::string& text);

 private:
  std::vector<Choice> choices;
  std::unordered_map<std::string, std::size_t> places;
};

}  // namespace nibbets
