#pragma once

namespace nibbets {

// Which part of a creature an animation moves. What plays on a higher track is laid over the lower ones.
enum AnimationTrack {
  TrackBody = 0,
  TrackMixing = 1,
  TrackFace = 2,
  Track01 = 3,
  Track02 = 4,
  Track03 = 5,
  Track04 = 6,
  Track05 = 7,
  Track06 = 8,
  Track07 = 9,
  Track08 = 10,
  Track09 = 11
};

}  // namespace nibbets
