/*
 * Computes easing curves from a few basic formulas, each written for the start of a movement.
 * `in`, `out` and `inOut` turn such a formula into the wanted direction, and `kEasings` pairs the
 * two under a name. `eased` picks the pair by the value of the enumeration, and `registerEasings`
 * hands the same names to the type registry.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

#include "engine/types/Type.h"

namespace engine {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;

float linear(float t) { return t; }
float sine(float t) { return 1 - std::cos(t * kPi / 2); }
float quad(float t) { return t * t; }
float cubic(float t) { return t * t * t; }
float quart(float t) { return t * t * t * t; }
// The power alone would give about 0.001 at the start, so 0 is returned outright.
float expo(float t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
// `fmax` keeps the root real when `t` is slightly above 1.
float circ(float t) { return 1 - std::sqrt(std::fmax(0.0f, 1 - t * t)); }
float drawnBack(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }
float back(float t) { return drawnBack(t, 1.70158f); }
// `back` dips to about -0.1. This larger overshoot dips to about -0.2, which `inOut` halves to the
// same -0.1.
float backForBothEnds(float t) { return drawnBack(t, 1.70158f * 1.525f); }

// `elastic` and `bounce` count the time that is left, since their usual formulas describe the end of a movement.
float elastic(float t) {
  const float left = 1 - t;
  // The sine formula doesn't meet 0 and 1 exactly, so both ends are fixed here.
  if (left <= 0) return 1;
  if (left >= 1) return 0;
  return -std::exp2(-10 * left) * std::sin((left * 10 - 0.75f) * 2 * kPi / 3);
}
float bounce(float t) {
  constexpr float strength = 7.5625f, width = 2.75f;
  const float left = 1 - t;
  // One arc of a parabola around `middle / width`, peaking at `1 - height`. Neighbouring arcs meet
  // at 0: the second peaks at 0.25 and reaches 0 at 1 / 2.75 and 2 / 2.75.
  const auto hop = [&](float middle, float height) {
    const float off = left - middle / width;
    return 1 - (strength * off * off + height);
  };
  if (left < 1 / width) return hop(0, 0);
  if (left < 2 / width) return hop(1.5f, 0.75f);
  if (left < 2.5f / width) return hop(2.25f, 0.9375f);
  return hop(2.625f, 0.984375f);
}

using Formula = float (*)(float);
float in(Formula formula, float t) { return formula(t); }
// Runs the formula backwards and upside down: `OutQuad` at 0.25 gives 1 - 0.75² = 0.4375.
float out(Formula formula, float t) { return 1 - formula(1 - t); }
// Fits the formula into each half at half size: `InOutQuad` gives 0.125 at 0.25 and 0.875 at 0.75.
float inOut(Formula formula, float t) { return t < 0.5f ? formula(2 * t) / 2 : 1 - formula(2 - 2 * t) / 2; }

// One easing and its name in content files; `kEasings` lists them in the order of `Ease`.
struct Easing {
  const char* name;
  float (*direction)(Formula, float);
  Formula formula;
};
constexpr Easing kEasings[] = {
    {"Linear", in, linear},       {"InSine", in, sine},
    {"OutSine", out, sine},       {"InOutSine", inOut, sine},
    {"InQuad", in, quad},         {"OutQuad", out, quad},
    {"InOutQuad", inOut, quad},   {"InCubic", in, cubic},
    {"OutCubic", out, cubic},     {"InOutCubic", inOut, cubic},
    {"InQuart", in, quart},       {"OutQuart", out, quart},
    {"InOutQuart", inOut, quart}, {"InExpo", in, expo},
    {"OutExpo", out, expo},       {"InOutExpo", inOut, expo},
    {"InCirc", in, circ},         {"OutCirc", out, circ},
    {"InOutCirc", inOut, circ},   {"InBack", in, back},
    {"OutBack", out, back},       {"InOutBack", inOut, backForBothEnds},
    {"OutElastic", out, elastic}, {"OutBounce", out, bounce},
};

}  // namespace

float eased(Ease ease, float t) {
  // The enumerator serves directly as the index, so a new easing needs the same position in `Ease`
  // and in `kEasings`.
  const auto& easing = kEasings[static_cast<int>(ease)];
  return easing.direction(easing.formula, t);
}

void registerEasings() {
  std::vector<std::pair<std::string, Ease>> names;
  // The distance from the start of the table gives the enumerator: `OutSine` is the third entry
  // and gets 2.
  for (auto& easing : kEasings) names.emplace_back(easing.name, static_cast<Ease>(&easing - kEasings));
  Types::enumeration<Ease>("Ease", names);
}

}  // namespace engine
