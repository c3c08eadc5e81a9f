#include "engine/skeleton/AnimationState.h"

#include <cmath>

namespace engine {
namespace {

// Each bone has three values, each slot has its colour behind them.
constexpr int kBoneChannels = 3;

}  // namespace

float TrackEntry::animationTime() const {
  if (!loops || animation->length <= 0) return std::min(trackTime_, animation->length);
  const float time = std::fmod(trackTime_, animation->length);
  return time;
}

// ---- Tracks

AnimationState::~AnimationState() { die(); }

AnimationState::Track& AnimationState::track(int number) {
  if (number >= static_cast<int>(tracks_.size())) tracks_.resize(static_cast<std::size_t>(number) + 1);
  return tracks_[std::max(number, 0)];
}

AnimationState::Entry AnimationState::make(int track, std::shared_ptr<const Animation> animation, bool loops) {
  return std::make_shared<TrackEntry>(std::move(animation), track, loops, skeleton_->data->defaultMix);
}

std::shared_ptr<const Animation> AnimationState::empty(float length) const {
  auto nothing = std::make_shared<Animation>();
  nothing->length = length;
  return nothing;
}

Ref<TrackEntry> AnimationState::current(int number) const {
  return number >= 0 && number < static_cast<int>(tracks_.size()) ? Ref<TrackEntry>(tracks_[number].current.get()) : Ref<TrackEntry>();
}

void AnimationState::leave(Track& track) {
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
  leave(track(number));
  if (!self) return {};
  entry->from_ = old;
  if (old) old->from_ = old->mixTime_ < old->mixDuration ? old->from_ : nullptr;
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

float AnimationState::passEnd(const TrackEntry& entry) {
  const float length = entry.length();
  if (!entry.loops) return std::max(length, entry.trackTime_);
  return length > 0 ? (std::floor(entry.trackTime_ / length) + 1) * length : entry.trackTime_;
}

Ref<TrackEntry> AnimationState::queue(int number, Entry entry, float delay) {
  auto& t = track(number);
  if (!t.current) return take(number, entry);
  const auto& last = t.waiting.empty() ? *t.current : *t.waiting.back();
  entry->switchAt_ = delay > 0 ? std::max(delay, last.trackTime_) : passEnd(last);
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
  for (int i = 0; self && i < static_cast<int>(tracks_.size()); ++i) clear(i);
}

// ---- Time

void AnimationState::advance(float seconds) {
  const Ref<AnimationState> self = this;
  const auto skeleton = skeleton_;  // a handler may let go of everything
  for (int i = 0; self && i < static_cast<int>(tracks_.size()); ++i) advanceTrack(i, seconds);
  if (self) apply();
}

void AnimationState::advanceTrack(int number, float seconds) {
  const Ref<AnimationState> self = this;
  while (self) {
    const auto entry = tracks_[number].current;
    if (!entry) return;
    const float pace = entry->timeScale;
    auto& waiting = tracks_[number].waiting;
    const float here = entry->trackTime_, reached = here + seconds * pace;
    const bool changes = !waiting.empty() && reached >= waiting.front()->switchAt_;
    const float until = changes ? std::max(waiting.front()->switchAt_, here) : reached;
    const float left = changes && pace > 0 ? (reached - until) / pace : 0;
    const int before = changes_;
    run(entry, pace > 0 ? (until - here) / pace : (changes ? 0 : seconds));
    // What a handler put on the track begins with the next advance.
    if (!self || changes_ != before || !changes || tracks_[number].waiting.empty()) return;

    const auto next = tracks_[number].waiting.front();
    tracks_[number].waiting.pop_front();
    const auto rest = std::exchange(tracks_[number].waiting, {});
    leave(tracks_[number]);
    if (!self || tracks_[number].current) return;
    tracks_[number].waiting = rest;
    next->from_ = entry;
    if (entry->mixTime_ >= entry->mixDuration) entry->from_ = nullptr;
    tracks_[number].current = next;
    ++changes_;
    seconds = left;
  }
}

void AnimationState::runFading(TrackEntry& entry, float seconds) {
  entry.trackTime_ += seconds * entry.timeScale;
  entry.mixTime_ += seconds;
  if (entry.from_) runFading(*entry.from_, seconds);
}

void AnimationState::run(const Entry& entry, float seconds) {
  const Ref<AnimationState> self = this;
  const auto goesOn = [&] { return self && entry->listed_; };
  if (!entry->started_) {
    entry->started_ = true;
    entry->onStart();
    if (self) onStart(entry.get());
    if (!goesOn()) return;
  }
  if (entry->from_) runFading(*entry->from_, seconds);
  entry->mixTime_ += seconds;
  const float length = entry->length();
  float left = seconds * entry->timeScale;
  const auto complete = [&] {
    ++entry->completions_;
    entry->onComplete();
    if (self) onComplete(entry.get());
  };

  if (entry->loops && length > 0) {
    while (goesOn()) {
      const float inPass = entry->trackTime_ - std::floor(entry->trackTime_ / length + 1e-6f) * length;
      const float toEnd = length - std::max(inPass, 0.0f);
      if (left < toEnd) break;
      left -= toEnd;
      entry->trackTime_ += toEnd;
      tellEvents(entry, length);
      if (!goesOn()) return;
      entry->passed_ = -1;
      complete();
    }
    if (!goesOn()) return;
    entry->trackTime_ += left;
    if (left > 0 || entry->passed_ < 0) tellEvents(entry, entry->animationTime());
    return;
  }
  const bool wasComplete = entry->completions_ > 0 && !entry->loops;
  entry->trackTime_ += left;
  if (!wasComplete) tellEvents(entry, std::min(entry->trackTime_, length));
  if (!goesOn() || wasComplete) return;
  if (entry->loops) entry->passed_ = -1;  // a loop without length
  if (entry->trackTime_ >= length) complete();
}

void AnimationState::tellEvents(const Entry& entry, float to) {
  const Ref<AnimationState> self = this;
  const float from = std::exchange(entry->passed_, to);
  for (auto& event : entry->animation->events) {
    if (event.time <= from || event.time > to) continue;
    entry->onEvent(event);
    if (self) onEvent(entry.get(), event);
    if (!self || !entry->listed_) return;
  }
}

// ---- Pose

class AnimationState::Mixture {
 public:
  explicit Mixture(const Skeleton& skeleton)
      : values(skeleton.bones.size() * kBoneChannels + skeleton.slots.size()), keyed(values.size(), false), attachments(skeleton.slots.size()) {}

  static std::size_t place(const Skeleton& skeleton, Channel channel, int target) {
    return channel == Channel::Colour ? skeleton.bones.size() * kBoneChannels + static_cast<std::size_t>(target)
                                      : static_cast<std::size_t>(target * kBoneChannels + static_cast<int>(channel));
  }

  std::vector<glm::vec4> values;  // against the set-up pose: 0 for places and turns, 1 for scales; colours as they are
  std::vector<bool> keyed;
  std::vector<const std::string*> attachments;  // none: not keyed
  const OrderKey* order = nullptr;
  bool resetsOrder = false;
};

namespace {

glm::vec4 setUpValue(const Skeleton& skeleton, std::size_t place) {
  const auto bones = skeleton.bones.size() * kBoneChannels;
  if (place >= bones) return skeleton.data->slots[place - bones].colour;
  return place % kBoneChannels == static_cast<std::size_t>(Channel::Scale) ? glm::vec4(1) : glm::vec4(0);
}

}  // namespace

// The entry over what it fades from: that alone keyed returns to the set-up pose as the fade goes on.
void AnimationState::mix(const TrackEntry& entry, Mixture& mixture) const {
  const float share = entry.mixDuration > 0 ? std::clamp(entry.mixTime_ / entry.mixDuration, 0.0f, 1.0f) : 1;
  if (entry.from_) {
    mix(*entry.from_, mixture);
    for (std::size_t i = 0; i < mixture.values.size(); ++i)
      if (mixture.keyed[i]) mixture.values[i] = glm::mix(mixture.values[i], setUpValue(*skeleton_, i), share);
    for (std::size_t i = 0; i < mixture.attachments.size(); ++i)
      if (mixture.attachments[i] && share >= 1) mixture.attachments[i] = &skeleton_->data->slots[i].attachment;
    if (mixture.order && share >= 1) {
      mixture.order = nullptr;
      mixture.resetsOrder = true;
    }
  }
  const float time = entry.animationTime();
  for (auto& timeline : entry.animation->timelines) {
    const auto place = Mixture::place(*skeleton_, timeline.channel, timeline.target);
    const auto value = timeline.at(time);
    // While fading in, a part that nothing else moved comes from the set-up pose.
    if (entry.from_ && share < 1) {
      const auto target = value, setUp = setUpValue(*skeleton_, place);
      const auto faded = mixture.keyed[place] ? mixture.values[place] : setUp;
      mixture.values[place] = faded + (target - setUp) * share;
    } else {
      mixture.values[place] = value;
    }
    mixture.keyed[place] = true;
  }
  for (auto& timeline : entry.animation->attachments)
    if (auto* name = timeline.at(time)) mixture.attachments[timeline.slot] = name;
  for (auto& order : entry.animation->orders)
    if (order.time <= time) mixture.order = &order;
}

void AnimationState::write(const Mixture& mixture, float alpha, std::vector<bool>& written) {
  auto& skeleton = *skeleton_;
  const auto bones = skeleton.bones.size() * kBoneChannels;
  for (std::size_t i = 0; i < mixture.values.size(); ++i) {
    if (!mixture.keyed[i]) continue;
    const auto value = mixture.values[i];
    if (i >= bones) {
      auto& colour = skeleton.slots[i - bones].colour;
      colour = glm::mix(written[i] ? colour : setUpValue(skeleton, i), value, alpha);
    } else {
      auto& bone = skeleton.bones[i / kBoneChannels];
      const auto& setUp = skeleton.data->bones[i / kBoneChannels];
      switch (static_cast<Channel>(i % kBoneChannels)) {
        case Channel::Position:
          bone.position = glm::mix(written[i] ? bone.position : setUp.position, setUp.position + glm::vec2(value), alpha);
          break;
        case Channel::Rotation:
          bone.rotation = glm::mix(written[i] ? bone.rotation : setUp.rotation, setUp.rotation + value.x, alpha);
          break;
        default:
          bone.scale = glm::mix(written[i] ? bone.scale : setUp.scale, setUp.scale * glm::vec2(value), alpha);
      }
    }
    written[i] = true;
  }
  if (alpha <= 0) return;
  for (std::size_t i = 0; i < mixture.attachments.size(); ++i)
    if (mixture.attachments[i]) skeleton.setAttachment(static_cast<int>(i), *mixture.attachments[i]);
  if (mixture.order) {
    std::vector<int> order;
    for (int slot : skeleton.order)
      if (!std::count(mixture.order->slots.begin(), mixture.order->slots.end(), slot)) order.push_back(slot);
    order.insert(order.end(), mixture.order->slots.begin(), mixture.order->slots.end());  // those named come to the front
    skeleton.order = std::move(order);
  } else if (mixture.resetsOrder) {
    for (std::size_t i = 0; i < skeleton.order.size(); ++i) skeleton.order[i] = static_cast<int>(i);
  }
}

void AnimationState::apply() {
  std::vector<bool> written(skeleton_->bones.size() * kBoneChannels + skeleton_->slots.size(), false);
  for (auto& track : tracks_) {
    if (!track.current) continue;
    Mixture mixture(*skeleton_);
    mix(*track.current, mixture);
    write(mixture, track.current->alpha, written);
    if (track.current->mixTime_ >= track.current->mixDuration && track.current->started_) track.current->from_ = nullptr;
  }
}

void AnimationState::apply(const Animation& animation, float time) {
  TrackEntry entry(std::shared_ptr<const Animation>(std::shared_ptr<void>(), &animation), 0, false, 0);
  entry.trackTime_ = time;
  Mixture mixture(*skeleton_);
  mix(entry, mixture);
  std::vector<bool> written(mixture.values.size(), false);
  write(mixture, 1, written);
}

}  // namespace engine
