#pragma once

#include <glm/glm.hpp>
#include <string>
#include <vector>

namespace engine {

// How a value gets from one key to the next.
enum class KeyCurve : std::uint8_t { Smooth, Linear, Stepped };

struct PoseKey {
  float time;
  KeyCurve curve;
  glm::vec4 value;
};

// What the keys of a timeline change. Of bones: their position, rotation and scale relative to the set-up pose. Of
// slots: their colour.
enum class Channel : std::uint8_t { Position, Rotation, Scale, Colour };

struct Timeline {
  Channel channel;
  int target;  // a bone or a slot
  std::vector<PoseKey> keys;
  glm::vec4 at(float time) const;
};

// Which picture a slot shows from `time` on; an empty name for none.
struct AttachmentKey {
  float time;
  std::string name;
};
struct AttachmentTimeline {
  int slot;
  std::vector<AttachmentKey> keys;
  const std::string* at(float time) const;  // null before the first key
};

// The order of the slots from `time` on: those that are listed come to the front.
struct OrderKey {
  float time;
  std::vector<int> slots;
};

// A moment of an animation that the game is told about: a step, a sound, a ball that leaves the hand.
struct SkeletonEvent {
  float time;
  std::string name;
  std::string text;
};

// One movement of a skeleton. It changes only the bones and slots that it has keys for.
class Animation {
 public:
  std::string name;
  float length = 0;
  std::vector<Timeline> timelines;
  std::vector<AttachmentTimeline> attachments;
  std::vector<OrderKey> orders;
  std::vector<SkeletonEvent> events;  // in order of time
};

}  // namespace engine
