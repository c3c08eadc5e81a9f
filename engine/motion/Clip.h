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
  std::string component;  // "" when the field's name is enough to find the component
  std::string field;
  int numbers = 0;  // how many numbers the field takes; 0 for flags, pictures and other values that change in steps

  std::string describe() const;
  bool operator==(const ClipPart&) const = default;
};

struct ClipKey {
  float time = 0;
  glm::vec4 numbers{0};
  Json value;
  Ease ease = Ease::Linear;  // of the way from the previous key to this one
};

// The values of one part over time. Before the first key and after the last one, their values hold.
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
