/*
 * Plays animations on numbered tracks and writes their pose to a skeleton. `advance` moves each
 * track through time, tells the handlers what happened, switches to waiting entries and then calls
 * `apply`, which lays the tracks over one another from the lowest number up. An entry that
 * replaces another holds it in `from_` and fades out of it through the `Mixture`. Handlers may
 * replace entries or destroy this state in the middle of a step, so the code checks `self`,
 * `listed_` and `changes_` after calling them.
 */
#include "engine/skeleton/AnimationState.h"

#include <cmath>
#include <numeric>

namespace engine {
namespace {

// Each bone has three values: position, rotation and scale. The colours of the slots follow behind all bones.
constexpr int kBoneChannels = 3;

}  // namespace

// A loop reads its place in the present pass. Anything else stops at its length and so holds its
// last pose.
float TrackEntry::animationTime() const {
  if (loops && animation->length > 0) return static_cast<float>(passTime_);
  return std::min(trackTime(), animation->length);
}

// The pose in which a fade between animations is mixed before it is written to the skeleton. It also remembers which
// values lower tracks have written. It is kept from frame to frame, so that its lists need no new memory.
class AnimationState::Mixture {
 public:
  // `isKeyed_` and `writtenIn_` take their size from `values`, which must therefore stay declared
  // before them.
  explicit Mixture(const Skeleton& skeleton)
      : values(skeleton.bones.size() * kBoneChannels + skeleton.slots.size()),
        attachments(skeleton.slots.size()),
        isKeyed_(values.size(), false),
        writtenIn_(values.size(), 0) {
    keyed.reserve(values.size());
    order.reserve(skeleton.slots.size());
  }

  // With 10 bones, the scale of bone 2 lies at 2 * 3 + 2 = 8 and the colour of slot 4 at 30 + 4 =
  // 34. This relies on the order of `Channel`, with the colour last.
  static std::size_t place(const Skeleton& skeleton, Channel channel, int target) {
    return channel == Channel::Colour ? skeleton.bones.size() * kBoneChannels + static_cast<std::size_t>(target)
                                      : static_cast<std::size_t>(target * kBoneChannels + static_cast<int>(channel));
  }

  void clear() {
    // Resets just the flags that were set. `values` keeps its old contents, so a value may be read
    // only where `isKeyed` holds.
    for (auto place : keyed) isKeyed_[place] = false;
    keyed.clear();
    std::fill(attachments.begin(), attachments.end(), nullptr);
    newOrder = nullptr;
    resetsOrder = false;
  }
  void set(std::size_t place, glm::vec4 value) {
    values[place] = value;
    // Lists a place once, however often it is set; a second listing would make `mix` draw it
    // towards the set-up pose twice.
    if (std::exchange(isKeyed_[place], true)) return;
    keyed.push_back(place);
  }
  bool isKeyed(std::size_t place) const { return isKeyed_[place]; }

  // A new number makes all earlier marks in `writtenIn_` stale without clearing the list. It must
  // come before the first `write` of a pose, as the marks start at 0 like `pose_` itself.
  void beginPose() { ++pose_; }
  // Notes that a track writes this value, and returns whether a lower track has already written it in this pose.
  bool write(std::size_t place) {
    const bool isWritten = writtenIn_[place] == pose_;
    writtenIn_[place] = pose_;
    return isWritten;
  }

  std::vector<glm::vec4> values;  // relative to the set-up pose: 0 for positions and rotations, 1 for scales; but colours are absolute
  std::vector<std::size_t> keyed;
  std::vector<const std::string*> attachments;  // by slot; null without a key
  const OrderKey* newOrder = nullptr;
  bool resetsOrder = false;
  std::vector<int> order;

 private:
  std::vector<char> isKeyed_;
  std::vector<unsigned> writtenIn_;
  unsigned pose_ = 0;
};

// ---- Tracks

AnimationState::AnimationState(std::shared_ptr<Skeleton> skeleton)
    : skeleton_(std::move(skeleton)), mixture_(std::make_unique<Mixture>(*skeleton_)) {}

AnimationState::~AnimationState() { die(); }

AnimationState::Track& AnimationState::track(int number) {
  // Tracks skipped by a high number are created without an entry, and advancing and posing pass
  // over them.
  if (number >= static_cast<int>(tracks_.size())) tracks_.resize(static_cast<std::size_t>(number) + 1);
  return tracks_[std::max(number, 0)];
}

AnimationState::Entry AnimationState::make(int track, std::shared_ptr<const Animation> animation, bool loops) {
  return std::make_shared<TrackEntry>(std::move(animation), track, loops, skeleton_->data->defaultMix);
}

// Without keys, an animation lets everything that the previous one moved fade back to the set-up
// pose. Its length is that of the fade, so at normal pace both end together.
std::shared_ptr<const Animation> AnimationState::empty(float length) const {
  auto nothing = std::make_shared<Animation>();
  nothing->length = length;
  return nothing;
}

Ref<TrackEntry> AnimationState::current(int number) const {
  return number >= 0 && number < static_cast<int>(tracks_.size()) ? Ref<TrackEntry>(tracks_[number].current.get()) : Ref<TrackEntry>();
}

void AnimationState::leave(Track& track) {
  // The track is emptied before the handlers run, so they find it free, and `old` keeps the entry
  // alive until they have returned.
  const auto old = std::exchange(track.current, nullptr);
  if (!old) return;
  ++changes_;
  old->listed_ = false;
  const Ref<AnimationState> self = this;
  old->onEnd();
  if (self) onEnd(old.get());
}

Ref<TrackEntry> AnimationState::take(int number, Entry entry) {
  const auto old = track(number).current;
  track(number).waiting.clear();
  const Ref<AnimationState> self = this;
  // The handlers of `leave` may add tracks or destroy this state. That is why `self` is checked
  // and the track is looked up again afterwards.
  leave(track(number));
  if (!self) return {};
  // If the old entry was itself still fading, its own `from_` remains, and the fades form a chain.
  entry->from_ = old;
  ++changes_;
  track(number).current = entry;
  return entry.get();
}

Ref<TrackEntry> AnimationState::set(int number, const std::string& animation, bool loops) {
  return set(number, skeleton_->data->animation(animation), loops);
}

Ref<TrackEntry> AnimationState::set(int number, std::shared_ptr<const Animation> animation, bool loops) {
  return take(number, make(number, std::move(animation), loops));
}

Ref<TrackEntry> AnimationState::setEmpty(int number, float mix) {
  auto entry = make(number, empty(mix), false);
  entry->isEmpty_ = true;
  entry->mixDuration = mix;
  return take(number, entry);
}

// Gives the end of the present pass in the entry's own track time. A loop of length 2 at track
// time 5 is 1 into its pass, so the result is 5 + 2 - 1 = 6. A single run that is already past its
// end gives the time it has reached.
double AnimationState::passEnd(const TrackEntry& entry) {
  const double length = entry.length();
  if (!entry.loops) return std::max(length, entry.trackTime_);
  return length > 0 ? entry.trackTime_ + length - entry.passTime_ : entry.trackTime_;
}

Ref<TrackEntry> AnimationState::queue(int number, Entry entry, float delay) {
  auto& t = track(number);
  // On an empty track the entry starts at once, and `delay` has no effect.
  if (!t.current) return take(number, entry);
  const auto& last = t.waiting.empty() ? *t.current : *t.waiting.back();
  // A positive delay counts from the start of the entry before, not from now, and in that entry's
  // track time. If that entry is already at 0.8, a delay of 0.5 means a switch at 0.8. Zero or
  // less waits for the end of its pass.
  entry->switchAt_ = delay > 0 ? std::max<double>(delay, last.trackTime_) : passEnd(last);
  t.waiting.push_back(entry);
  return entry.get();
}

Ref<TrackEntry> AnimationState::add(int number, const std::string& animation, bool loops, float delay) {
  return add(number, skeleton_->data->animation(animation), loops, delay);
}

Ref<TrackEntry> AnimationState::add(int number, std::shared_ptr<const Animation> animation, bool loops, float delay) {
  return queue(number, make(number, std::move(animation), loops), delay);
}

Ref<TrackEntry> AnimationState::addEmpty(int number, float mix, float delay) {
  auto entry = make(number, empty(mix), false);
  entry->isEmpty_ = true;
  entry->mixDuration = mix;
  return queue(number, entry, delay);
}

void AnimationState::clear(int number) {
  track(number).waiting.clear();
  leave(track(number));
}

void AnimationState::clearAll() {
  const Ref<AnimationState> self = this;
  // `self` is tested before the size, since the list is gone if a handler destroyed this state.
  for (int i = 0; self && i < static_cast<int>(tracks_.size()); ++i) clear(i);
}

// ---- Time

void AnimationState::advance(float seconds) {
  const Ref<AnimationState> self = this;
  const auto skeleton = skeleton_;  // keeps the skeleton, since a handler may destroy everything else
  for (int i = 0; self && i < static_cast<int>(tracks_.size()); ++i) advanceTrack(i, seconds);
  if (self) apply();
}

// Spends the time on the current entry up to the switch to the next one, then goes round again
// with what is left, so that one long step can pass through several waiting entries.
void AnimationState::advanceTrack(int number, double seconds) {
  const Ref<AnimationState> self = this;
  while (self) {
    const auto entry = tracks_[number].current;
    if (!entry) return;
    const double pace = entry->timeScale;
    auto& waiting = tracks_[number].waiting;
    // These are track times, while `left` and `spent` are seconds. At pace 2, half a second leads
    // from 1 to 2; with a switch at 1.5, a quarter of a second is spent here and a quarter goes to
    // the next entry.
    const double here = entry->trackTime_, reached = here + seconds * pace;
    const bool changes = !waiting.empty() && reached >= waiting.front()->switchAt_;
    const double until = changes ? std::max(waiting.front()->switchAt_, here) : reached;
    const double left = changes && pace > 0 ? (reached - until) / pace : 0;
    const int before = changes_;
    // At pace 0 the animation stands still, but the seconds still count, so that a fade goes on.
    double spent = changes ? 0 : seconds;
    if (pace > 0) spent = (until - here) / pace;
    run(entry, spent);
    // An animation that a handler put on the track starts with the next call of `advance`.
    if (!self || changes_ != before || !changes || tracks_[number].waiting.empty()) return;

    const auto next = tracks_[number].waiting.front();
    tracks_[number].waiting.pop_front();
    // The queue is set aside while `leave` calls the handlers. If one of them starts an animation
    // on this track, that one stays, and `next` and the rest of the queue are dropped.
    const auto rest = std::exchange(tracks_[number].waiting, {});
    leave(tracks_[number]);
    if (!self || tracks_[number].current) return;
    tracks_[number].waiting = rest;
    next->from_ = entry;
    tracks_[number].current = next;
    ++changes_;
    seconds = left;
  }
}

// Keeps the entries that are being left in motion, down the whole chain. They tell no events and
// no completions any more.
void AnimationState::runFading(TrackEntry& entry, double seconds) {
  entry.trackTime_ += seconds * entry.timeScale;
  if (entry.loops && entry.length() > 0) entry.passTime_ = std::fmod(entry.passTime_ + seconds * entry.timeScale, entry.length());
  entry.mixTime_ += static_cast<float>(seconds);
  if (entry.from_) runFading(*entry.from_, seconds);
}

void AnimationState::run(const Entry& entry, double seconds) {
  const Ref<AnimationState> self = this;
  const auto goesOn = [&] { return self && entry->listed_; };
  // The start is told on the first run, not when the entry is put on the track, so handlers
  // attached to the returned entry before then still hear it.
  if (!entry->started_) {
    entry->started_ = true;
    entry->onStart();
    if (self) onStart(entry.get());
    if (!goesOn()) return;
  }
  if (entry->from_) runFading(*entry->from_, seconds);
  // Fades count plain seconds; `timeScale` does not stretch them.
  entry->mixTime_ += static_cast<float>(seconds);
  const float length = entry->length();
  double left = seconds * entry->timeScale;
  const auto complete = [&] {
    ++entry->completions_;
    entry->onComplete();
    if (self) onComplete(entry.get());
  };

  // Loops without length must stay out of here: `toEnd` would remain 0 and the inner loop would
  // not end by itself. They take the path below and complete once per call.
  if (entry->loops && length > 0) {
    while (goesOn()) {
      // One step may finish several passes. With length 2, 1.5 into a pass and 3 to go, the entry
      // completes after 0.5 and again after 2 more, and ends 0.5 into the third.
      const double toEnd = length - entry->passTime_;
      if (left < toEnd) break;
      left -= toEnd;
      entry->trackTime_ += toEnd;
      entry->passTime_ = 0;
      tellEvents(entry, length);
      if (!goesOn()) return;
      // Events are told when they lie after `passed_`, so a value below 0 makes those at time 0
      // due in the new pass.
      entry->passed_ = -1;
      complete();
    }
    if (!goesOn()) return;
    entry->trackTime_ += left;
    entry->passTime_ += left;
    // Without movement, events are looked for just at the start of a pass, where those at time 0
    // are still untold.
    if (left > 0 || entry->passed_ < 0) tellEvents(entry, entry->animationTime());
    return;
  }
  // After a single run has completed, its track time still grows, which delays in the queue need,
  // but events and completion are not repeated.
  const bool wasComplete = entry->completions_ > 0 && !entry->loops;
  entry->trackTime_ += left;
  if (!wasComplete) tellEvents(entry, std::min(entry->trackTime(), length));
  if (!goesOn() || wasComplete) return;
  if (entry->loops) entry->passed_ = -1;  // for a loop without length, events at time 0 are due again
  if (entry->trackTime_ >= length) complete();
}

void AnimationState::tellEvents(const Entry& entry, float to) {
  const Ref<AnimationState> self = this;
  // Covers the times after `from` up to and including `to`: going from 0.5 to 1, an event at 0.5
  // was told last time and one at 1 is told now. `passed_` moves on before any handler runs.
  const float from = std::exchange(entry->passed_, to);
  for (auto& event : entry->animation->events) {
    if (event.time <= from || event.time > to) continue;
    entry->onEvent(event);
    if (self) onEvent(entry.get(), event);
    if (!self || !entry->listed_) return;
  }
}

// ---- Pose

namespace {

glm::vec4 setUpValue(const Skeleton& skeleton, std::size_t place) {
  const auto bones = skeleton.bones.size() * kBoneChannels;
  if (place >= bones) return skeleton.data->slots[place - bones].colour;
  // `write` multiplies scales and adds the other two, so 1 and 0 are the values that change
  // nothing.
  return place % kBoneChannels == static_cast<std::size_t>(Channel::Scale) ? glm::vec4(1) : glm::vec4(0);
}

const OrderKey* orderAt(const Animation& animation, float time) {
  // Later matches replace earlier ones, which needs keys in order of time; null means that no key
  // has been reached.
  const OrderKey* order = nullptr;
  for (auto& key : animation.orders)
    if (key.time <= time) order = &key;
  return order;
}

}  // namespace

// Mixes an animation with the one that it fades from. What only the old one has moved returns to the set-up pose during
// the fade.
void AnimationState::mix(const TrackEntry& entry) {
  auto& mixture = *mixture_;
  // Goes from 0 for the old pose to 1 for the new one; without a duration the new one applies at
  // once.
  const float share = entry.mixDuration > 0 ? std::clamp(entry.mixTime_ / entry.mixDuration, 0.0f, 1.0f) : 1;
  if (entry.from_) {
    // The oldest entry of the chain is mixed first, and each newer one goes over that result.
    mix(*entry.from_);
    for (auto place : mixture.keyed) mixture.values[place] = glm::mix(mixture.values[place], setUpValue(*skeleton_, place), share);
    // Pictures cannot be blended, so the old one stays until the fade is over and then gives way
    // to that of the set-up pose. The order of the slots below does the same.
    for (std::size_t i = 0; i < mixture.attachments.size(); ++i)
      if (mixture.attachments[i] && share >= 1) mixture.attachments[i] = &skeleton_->data->slots[i].attachment;
    if (mixture.newOrder && share >= 1) {
      mixture.newOrder = nullptr;
      mixture.resetsOrder = true;
    }
  }
  const float time = entry.animationTime();
  for (auto& timeline : entry.animation->timelines) {
    const auto place = Mixture::place(*skeleton_, timeline.channel, timeline.target);
    auto value = timeline.at(time);
    // During the fade, a bone or slot that the old animation did not move starts from the set-up pose.
    if (entry.from_ && share < 1) {
      const auto setUp = setUpValue(*skeleton_, place);
      // The old value was already drawn towards the set-up pose above, so adding the new part
      // gives a plain blend. From 10 to 20 around a set-up value of 0, a share of 0.25 gives 7.5 +
      // 5 = 12.5.
      value = (mixture.isKeyed(place) ? mixture.values[place] : setUp) + (value - setUp) * share;
    }
    mixture.set(place, value);
  }
  // The new animation's pictures and order take effect from the start of the fade, whatever the
  // share.
  for (auto& timeline : entry.animation->attachments)
    if (auto* name = timeline.at(time)) mixture.attachments[timeline.slot] = name;
  if (const auto* order = orderAt(*entry.animation, time)) mixture.newOrder = order;
}

void AnimationState::write(std::size_t place, glm::vec4 value, float alpha) {
  auto& skeleton = *skeleton_;
  const auto bones = skeleton.bones.size() * kBoneChannels;
  // The first track to write a value blends from the set-up pose, not from the last frame; higher
  // tracks blend from what lies below. With a set-up position of 10, a value of 4 and alpha 0.5,
  // the first track gives 12; over a lower track's 20 the result is 17.
  const bool overOthers = mixture_->write(place);
  if (place >= bones) {
    auto& colour = skeleton.slots[place - bones].colour;
    colour = glm::mix(overOthers ? colour : setUpValue(skeleton, place), value, alpha);
    return;
  }
  auto& bone = skeleton.bones[place / kBoneChannels];
  const auto& setUp = skeleton.data->bones[place / kBoneChannels];
  switch (static_cast<Channel>(place % kBoneChannels)) {
    case Channel::Position: bone.position = glm::mix(overOthers ? bone.position : setUp.position, setUp.position + glm::vec2(value), alpha); break;
    case Channel::Rotation: bone.rotation = glm::mix(overOthers ? bone.rotation : setUp.rotation, setUp.rotation + value.x, alpha); break;
    default: bone.scale = glm::mix(overOthers ? bone.scale : setUp.scale, setUp.scale * glm::vec2(value), alpha);
  }
}

// Brings the slots of `key` to the front.
void AnimationState::writeOrder(const OrderKey& key) {
  auto& order = mixture_->order;
  order.clear();
  // Slots that are not listed keep their present order among themselves: 0 1 2 3 with slot 1
  // listed becomes 0 2 3 1.
  for (int slot : skeleton_->order)
    if (!std::count(key.slots.begin(), key.slots.end(), slot)) order.push_back(slot);
  order.insert(order.end(), key.slots.begin(), key.slots.end());
  skeleton_->order = order;
}

// Writes the mixed pose of a fade to the skeleton.
void AnimationState::writeMixture(float alpha) {
  auto& mixture = *mixture_;
  for (auto place : mixture.keyed) write(place, mixture.values[place], alpha);
  // Even at alpha 0 the values above are written, which puts those that no lower track wrote to
  // the set-up pose. Pictures and order have no halfway, so any alpha above 0 applies them in
  // full.
  if (alpha <= 0) return;
  for (std::size_t i = 0; i < mixture.attachments.size(); ++i)
    if (mixture.attachments[i]) skeleton_->setAttachment(static_cast<int>(i), *mixture.attachments[i]);
  if (mixture.newOrder) {
    writeOrder(*mixture.newOrder);
  } else if (mixture.resetsOrder) {
    // In the set-up pose the slots stand in the order of their numbers.
    std::iota(skeleton_->order.begin(), skeleton_->order.end(), 0);
  }
}

// Writes a single animation straight to the skeleton, without mixing: most tracks show no fade.
void AnimationState::lay(const Animation& animation, float time, float alpha) {
  for (auto& timeline : animation.timelines) write(Mixture::place(*skeleton_, timeline.channel, timeline.target), timeline.at(time), alpha);
  if (alpha <= 0) return;
  for (auto& timeline : animation.attachments)
    if (auto* name = timeline.at(time)) skeleton_->setAttachment(timeline.slot, *name);
  if (const auto* order = orderAt(animation, time)) writeOrder(*order);
}

void AnimationState::apply() {
  skeleton_->markPosed();
  mixture_->beginPose();
  for (auto& track : tracks_) {
    if (!track.current) continue;
    auto& entry = *track.current;
    if (!entry.from_) {
      lay(*entry.animation, entry.animationTime(), entry.alpha);
      continue;
    }
    mixture_->clear();
    mix(entry);
    writeMixture(entry.alpha);
    // The old entry is let go after a pose with the full share has been written, because that pose
    // returns its values, pictures and order to the set-up pose. An entry that has not started
    // keeps it.
    if (entry.mixTime_ >= entry.mixDuration && entry.started_) entry.from_ = nullptr;
  }
}

// Poses the skeleton from one animation without tracks, fades or events. Times past the end show
// the last pose; nothing loops here.
void AnimationState::apply(const Animation& animation, float time) {
  mixture_->beginPose();
  lay(animation, std::min(time, animation.length), 1);
}

}  // namespace engine
