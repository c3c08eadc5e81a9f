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

// What a row of keys changes. Bones: their place, turn and scale against the set-up pose. Slots: their colour.
enum class Channel : std::uint8_t { Position, Rotation, Scale, Colour };

struct Timeline {
  Channel channel;
  int target;  // a bone or a slot
  std::vector<PoseKey> keys;
  glm::vec4 at(float time) const;
};

// Which picture a slot shows from a moment on; "" for none.
struct AttachmentKey {
  float time;
  std::string name;
};
struct AttachmentTimeline {
  int slot;
  std::vector<AttachmentKey> keys;
  const std::string* at(float time) const;  // none before the first key
};

// The slots from back to front from a moment on.
struct OrderKey {
  float time;
  std::vector<int> slots;
};

// Something that the game hears of when the animation gets there: a step, a sound, the moment a ball leaves the hand.
struct SkeletonEvent {
  float time;
  std::string name;
  std::string text;
};

// One movement of a skeleton. It only touches what it has keys for.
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
