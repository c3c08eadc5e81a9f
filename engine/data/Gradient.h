#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/types/Value.h"

namespace engine {

// A colour that changes from 0 to 1, such as the sky from the meadow up to the stars. Colour and opacity have keys of
// their own, with straight lines between them; outside 0…1 the colour stays as it is at the ends.
// Content writes {"colours": [[place, red, green, blue], …], "alphas": [[place, alpha], …]}; without alphas the colour
// is opaque.
class Gradient {
 public:
  struct ColourKey {
    float place = 0;
    glm::vec3 colour{1};
    bool operator==(const ColourKey&) const = default;
  };
  struct AlphaKey {
    float place = 0;
    float alpha = 1;
    bool operator==(const AlphaKey&) const = default;
  };

  Gradient() = default;
  explicit Gradient(std::vector<ColourKey> colours, std::vector<AlphaKey> alphas = {});

  glm::vec4 at(float place) const;  // white without any colour key

  // Keys are always in order of place.
  const std::vector<ColourKey>& colours() const { return colours_; }
  const std::vector<AlphaKey>& alphas() const { return alphas_; }

  bool operator==(const Gradient&) const = default;

 private:
  std::vector<ColourKey> colours_;
  std::vector<AlphaKey> alphas_;
};

template <>
struct Value<Gradient> {
  static bool read(Gradient& value, const Json& json, ValueReader& reader);
  static Json write(const Gradient& value);
  static void copy(Gradient& to, const Gradient& from, ValueCopier&) { to = from; }
};

}  // namespace engine
