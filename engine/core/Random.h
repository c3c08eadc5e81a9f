#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

// The one source of chance. Tests fix its seed, or say what it answers next.
class Random {
 public:
  static float range(float a, float b);  // `a` and `b` included
  static int range(int a, int b);        // `b` excluded; `a` if the range is empty
  static double unit();                  // 0 included, 1 excluded
  static std::size_t index(std::size_t count);
  template <class List>
  static auto& choice(List& list) {
    if (std::size(list) == 0) throw std::invalid_argument("a choice among nothing");
    return list[index(std::size(list))];
  }
  static bool chance(float probability) { return unit() < probability; }

  // Values that nobody can foresee. Any thread may ask for them.
  static std::string secureBytes(std::size_t count);
  static std::int64_t secureInteger();  // may be negative
  static std::string guid();            // 8-4-4-4-12, lower case

  // For tests: from here on all values repeat themselves in each run, the secure ones, too.
  static void seed(std::uint64_t seed);
  // For tests: the next numbers are these shares (0…1) of their ranges; then chance takes over again.
  static void next(std::vector<double> shares);

 private:
  static double share();
};

}  // namespace engine
