#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine {

// The one source of chance. Tests fix its seed, or say what it answers next.
class Random {
 public:
  static float range(float a, float b);  // either end may come
  static int range(int a, int b);        // never b; a when there is nothing between them
  static double unit();                  // from 0 up to, but never, 1
  static std::size_t index(std::size_t count) { return static_cast<std::size_t>(range(0, static_cast<int>(count))); }
  template <class List>
  static auto& choice(List& list) {
    return list[index(list.size())];
  }
  static bool chance(float probability) { return unit() < probability; }

  // Nobody can foresee these.
  static std::string secureBytes(std::size_t count);
  static std::int64_t secureInteger();  // may be negative
  static std::string guid();            // 8-4-4-4-12, lower case

  static void seed(std::uint64_t seed);
  // Each number drawn is this share of its range, 0…1; then chance takes over again.
  static void next(std::vector<double> shares);

 private:
  static double share();
};

}  // namespace engine
