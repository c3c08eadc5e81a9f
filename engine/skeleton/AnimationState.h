#pragma once

#include <deque>

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"

namespace engine {

// What a skeleton is doing: animations on numbered tracks, the higher ones laid over the lower. An advance writes only
// the bones and slots that they have keys for, so that what the game sets by hand elsewhere stays.
class AnimationState : public Mortal {
 public:
  explicit AnimationState(std::shared_ptr<Skeleton> skeleton);
  ~AnimationState() override;

  // Replaces what the track plays at once, and drops the animations that wait on it.
  Ref<TrackEntry> set(int track, const std::string& animation, bool loops);
  Ref<TrackEntry> set(int track, std::shared_ptr<const Animation> animation, bool loops);
  // Lets an animation wait behind the last one of the track. With a delay of 0 it starts when that one ends, a loop at
  // the end of its present pass; else when the track time of that one reaches `delay`. On an empty track it starts at
  // once.
  Ref<TrackEntry> add(int track, const std::string& animation, bool loops, float delay = 0);
  Ref<TrackEntry> add(int track, std::shared_ptr<const Animation> animation, bool loops, float delay = 0);
  // Fades out what the track shows, within `mix` seconds.
  Ref<TrackEntry> setEmpty(int track, float mix);
  Ref<TrackEntry> addEmpty(int track, float mix, float delay = 0);
  // Stops the track's animation; the skeleton keeps its pose.
  void clear(int track);
  void clearAll();
  Ref<TrackEntry> current(int track) const;

  void advance(float seconds);
  void apply();  // writes the pose again, without advancing time or raising events
  // Writes the pose of an animation that is on no track, with full weight.
  void apply(const Animation& animation, float time);

  // Raised for every entry, after the entry's own event of the same name.
  Event<Ref<TrackEntry>> onStart, onComplete, onEnd;
  Event<Ref<TrackEntry>, SkeletonEvent> onEvent;

 private:
  using Entry = std::shared_ptr<TrackEntry>;
  struct Track {
    Entry current;
    std::deque<Entry> waiting;
  };
  class Mixture;

  Track& track(int number);
  Entry make(int track, std::shared_ptr<const Animation> animation, bool loops);
  Ref<TrackEntry> take(int track, Entry entry);
  Ref<TrackEntry> queue(int track, Entry entry, float delay);
  void leave(Track& track);  // ends the current entry; those that wait stay
  std::shared_ptr<const Animation> empty(float length) const;

  void advanceTrack(int number, double seconds);
  void run(const Entry& entry, double seconds);
  void tellEvents(const Entry& entry, float to);
  static double passEnd(const TrackEntry& entry);
  static void runFading(TrackEntry& entry, double seconds);

  void lay(const Animation& animation, float time, float alpha);
  void mix(const TrackEntry& entry);
  void writeMixture(float alpha);
  void write(std::size_t place, glm::vec4 value, float alpha);
  void writeOrder(const OrderKey& key);

  std::shared_ptr<Skeleton> skeleton_;
  std::unique_ptr<Mixture> mixture_;
  std::vector<Track> tracks_;
  int changes_ = 0;  // counts changes of all tracks, to notice those that a handler makes
};

}  // namespace engine
