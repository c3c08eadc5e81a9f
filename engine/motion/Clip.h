#pragma once

#include <glm/glm.hpp>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/motion/Ease.h"

namespace engine {

// What a clip changes: a field of a node below the animator, or of one of that node's components.
struct ClipPart {
  std::string node;       // "" is the animator's own node
  std::string component;  // "" when the field says enough
  std::string field;
  int numbers = 0;  // how many of them it takes; 0 for flags, pictures and whatever else changes in steps

  std::string describe() const;
  bool operator==(const ClipPart&) const = default;
};

struct ClipKey {
  float time = 0;
  glm::vec4 numbers{0};
  Json value;
  Ease ease = Ease::Linear;  // of the way that leads here
};

// The course of one part over time. It holds its first and its last key's value outside them.
struct ClipTrack {
  int part = 0;
  std::vector<ClipKey> keys;  // at least one, in order of time

  glm::vec4 numbersAt(float time) const;
  const Json& valueAt(float time) const { return keyAt(time).value; }

 private:
  const ClipKey& keyAt(float time) const;
};

struct ClipEvent {
  float time = 0;
  std::string method;
};

// A short animation of ordinary nodes: a lid that opens, leaves that shake, or just a pose.
struct Clip {
  float length = 0;
  std::vector<ClipTrack> tracks;
  std::vector<ClipEvent> events;  // in order of time

  const ClipTrack* track(int part) const;
};

}  // namespace engine
