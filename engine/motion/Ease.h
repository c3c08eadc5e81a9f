#pragma once

namespace engine {

// How a movement gathers speed and loses it on its way from 0 to 1. Content files use the same names.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,  // the `Back` easings draw back first, or shoot over the end
  OutElastic,
  OutBounce,
};

// The share of the way that is covered after the share `t` of the time, both 0 to 1.
float eased(Ease ease, float t);

void registerEasings();  // makes the names known to content files

}  // namespace engine
