#pragma once

#include <deque>

#include "engine/skeleton/Skeleton.h"
#include "engine/skeleton/TrackEntry.h"

namespace engine {

// What a skeleton is doing: animations on numbered tracks, the higher ones laid over the lower. An advance writes only
// what they have keys for, so that what the game sets by hand elsewhere stays.
class AnimationState : public Mortal {
 public:
  explicit AnimationState(std::shared_ptr<Skeleton> skeleton);
  ~AnimationState() override;

  // Takes the track at once; what waited there is forgotten.
  Ref<TrackEntry> set(int track, const std::string& animation, bool loops);
  Ref<TrackEntry> set(int track, std::shared_ptr<const Animation> animation, bool loops);
  // Behind the last one that waits. Delay 0: when that one ends, a loop at the end of its present pass; else when its
  // track time reaches the delay. At once on an empty track.
  Ref<TrackEntry> add(int track, const std::string& animation, bool loops, float delay = 0);
  Ref<TrackEntry> add(int track, std::shared_ptr<const Animation> animation, bool loops, float delay = 0);
  // What the track shows fades out over `mix`.
  Ref<TrackEntry> setEmpty(int track, float mix);
  Ref<TrackEntry> addEmpty(int track, float mix, float delay = 0);
  // The pose stays as it is.
  void clear(int track);
  void clearAll();
  Ref<TrackEntry> current(int track) const;

  void advance(float seconds);
  void apply();  // the pose once more, without time or notices
  // Full weight, outside all tracks, replacing what was there.
  void apply(const Animation& animation, float time);

  // The same notices as those of the entries, for all of them.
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
  void leave(Track& track);  // the current one ends, with what waits behind it left alone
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
  int changes_ = 0;  // of tracks, to notice what a handler did
};

}  // namespace engine
