#pragma once

namespace engine {

// How a movement gathers speed and loses it on its way from 0 to 1. Content names them as they are written here.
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
  InOutBack,  // draw back first, or shoot over the end
  OutElastic,
  OutBounce,
};

// How far the movement has come after `t` of its time; both run from 0 to 1.
float eased(Ease ease, float t);

void registerEasings();  // makes their names known to content files

}  // namespace engine
