#include "engine/motion/Animator.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/data/Resources.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

using Kind = AnimatorParameter::Kind;

// Sums of frame times are a little off: 15 frames of 0.02 s have to reach an event at 0.3 s.
constexpr float kTolerance = 1e-5f;
constexpr int kMostTransitions = 16;  // transitions that a layer may take within one frame, in case states lead in a circle

struct State {
  std::vector<Animator*> active;  // an animator that is disabled leaves a null pointer until the phase is over
  double triggersSet = 0;
};
Static<State> all;

}  // namespace

void Animator::describe(Type<Animator>& type) {
  type.property("machine", &Animator::machine, &Animator::setMachine).field("startsAfresh", &Animator::startsAfresh);
}

void Animator::setMachine(std::shared_ptr<AnimatorMachine> machine) {
  machine_ = std::move(machine);
  lookAgain_ = true;
  startOver();
}

void Animator::startOver() {
  ++starts_;
  values_.clear();
  layers_.clear();
  if (!machine_) return;
  for (auto& parameter : machine_->parameters) values_.push_back(parameter.initial);
  for (auto& plan : machine_->layers) layers_.push_back({&plan, &plan.states[plan.entry]});
  for (auto& layer : layers_) layer.usedTriggers.resize(values_.size());
}

void Animator::onEnabled() {
  // An animator that was only disabled goes on where it stopped. Nodes may have been added or removed meanwhile, so
  // it looks for its parts again.
  if (startsAfresh && wasDeactivated_) startOver();
  wasDeactivated_ = false;
  lookAgain_ = true;
  all->active.push_back(this);
}

void Animator::onDisabled() {
  wasDeactivated_ |= !object->isActiveInHierarchy();
  std::replace(all->active.begin(), all->active.end(), this, static_cast<Animator*>(nullptr));
}

// ---- Parameters

const double* Animator::value(const std::string& name, Kind kind) const {
  if (!machine_) return nullptr;
  const int index = machine_->parameter(name);
  if (index >= 0 && machine_->parameters[index].kind == kind) return &values_[index];
  constexpr const char* kKinds[] = {"flag", "number", "trigger"};
  machine_->warnOnce("there is no " + std::string(kKinds[static_cast<int>(kind)]) + " \"" + name + "\" to set or read");
  return nullptr;
}

double* Animator::value(const std::string& name, Kind kind) { return const_cast<double*>(std::as_const(*this).value(name, kind)); }

void Animator::setBool(const std::string& name, bool on) {
  if (auto* flag = value(name, Kind::Flag)) *flag = on;
}

void Animator::setFloat(const std::string& name, float to) {
  if (auto* number = value(name, Kind::Number)) *number = to;
}

bool Animator::getBool(const std::string& name) const {
  const auto* flag = value(name, Kind::Flag);
  return flag && *flag != 0;
}

float Animator::getFloat(const std::string& name) const {
  const auto* number = value(name, Kind::Number);
  return number ? static_cast<float>(*number) : 0;
}

void Animator::setTrigger(const std::string& name) {
  if (auto* trigger = value(name, Kind::Trigger)) *trigger = ++all->triggersSet;
}

void Animator::resetTrigger(const std::string& name) {
  if (auto* trigger = value(name, Kind::Trigger)) *trigger = 0;
}

const std::string& Animator::state(int layer) const {
  static const std::string none;
  return layer >= 0 && layer < static_cast<int>(layers_.size()) ? layers_[layer].state->name : none;
}

// ---- Running

void Animator::advanceAll() {
  const float seconds = Time::delta();
  // By index, since an event may enable another animator: that one is appended and shows its pose in this frame, too.
  for (std::size_t i = 0; i < all->active.size(); ++i)
    if (auto* animator = all->active[i]; animator && animator->isActive())
      guarded([&] { animator->advance(seconds); }, [&] { return animator->describePlace("advance"); });
  std::erase(all->active, nullptr);
}

void Animator::advance(float seconds) {
  const auto machine = machine_;  // an event may set another machine
  const int start = starts_;
  if (std::exchange(lookAgain_, false)) parts_.clear();
  for (auto& layer : layers_) {
    advance(layer, seconds);
    if (starts_ != start) return;
    if (!isActive()) break;
  }
  clearUsedTriggers();
  if (!isActive()) return;
  for (auto& layer : layers_) {
    pose(layer);
    if (starts_ != start) return;  // a clip may activate nodes, whose components may change this animator
  }
}

// Parameters that were set since the last frame are looked at first. At the end of a pass the clip's events run
// before the conditions of its transitions, which they may change; the time that is left goes to the next pass or
// state.
void Animator::advance(Layer& layer, float seconds) {
  int transitions = 0;
  while (transitions <= kMostTransitions && followTransition(layer, false)) ++transitions;
  while (transitions <= kMostTransitions) {
    const float left = layer.state->length() - layer.time;
    const float step = std::clamp(seconds, 0.0f, std::max(left, 0.0f));
    layer.time += step;
    layer.sinceEntry += step;
    const bool passOver = seconds + kTolerance >= left;
    if (passOver) layer.time = layer.state->length();
    if (!raiseEvents(layer) || !passOver) return;
    seconds -= step;
    if (followTransition(layer, true)) {
      ++transitions;
    } else if (layer.state->loop && layer.state->length() > 0) {
      layer.time = 0;
      layer.nextEvent = 0;
    } else {
      layer.sinceEntry += seconds;
      return;
    }
  }
  machine_->warnOnce("states of layer \"" + layer.plan->name + "\" lead in a circle without taking time");
}

// False when an event disabled, restarted or destroyed the animator, so that this frame's work must stop.
bool Animator::raiseEvents(Layer& layer) {
  const int start = starts_;
  while (layer.state->clip && layer.nextEvent < layer.state->clip->events.size()) {
    const auto& event = layer.state->clip->events[layer.nextEvent];
    if (event.time > layer.time + kTolerance) break;
    ++layer.nextEvent;
    callMethod(event.method);
    if (starts_ != start || !isActive()) return false;
  }
  return true;
}

void Animator::callMethod(const std::string& method) {
  std::vector<Ref<Component>> receivers;
  for (auto& component : object->components())
    if (component->type().method(method)) receivers.emplace_back(component.get());
  if (receivers.empty()) machine_->warnOnce("nothing on " + object->path() + " has the method \"" + method + "\"");
  for (auto& receiver : receivers)
    if (receiver) guarded([&] { receiver->call(method); }, [&] { return object->path() + ", event " + method; });
}

// ---- Transitions

bool Animator::followTransition(Layer& layer, bool passOver) {
  for (auto& transition : layer.plan->fromAny) {
    // Only a trigger may start the present state again: a flag that stays set would do so in every frame.
    const auto isTrigger = [&](auto& c) { return machine_->parameters[c.parameter].kind == Kind::Trigger; };
    const bool again = &layer.plan->states[transition.target] == layer.state;
    if (again && std::none_of(transition.conditions.begin(), transition.conditions.end(), isTrigger)) continue;
    if (!mayTake(layer, transition, passOver)) continue;
    take(layer, transition);
    return true;
  }
  for (auto& transition : layer.state->transitions) {
    if (!mayTake(layer, transition, passOver)) continue;
    take(layer, transition);
    return true;
  }
  return false;
}

bool Animator::mayTake(const Layer& layer, const AnimatorTransition& transition, bool passOver) const {
  if (transition.atEnd && !passOver) return false;
  return std::all_of(transition.conditions.begin(), transition.conditions.end(), [&](auto& condition) {
    const double value = values_[condition.parameter];
    // A layer uses each trigger once, but the trigger stays set until all layers have looked at it in this frame.
    const bool used =
        value != 0 && layer.usedTriggers[condition.parameter] == value && machine_->parameters[condition.parameter].kind == Kind::Trigger;
    return condition.holds(used ? 0 : value);
  });
}

void Animator::take(Layer& layer, const AnimatorTransition& transition) {
  for (auto& condition : transition.conditions)
    if (machine_->parameters[condition.parameter].kind == Kind::Trigger) layer.usedTriggers[condition.parameter] = values_[condition.parameter];
  layer.state = &layer.plan->states[transition.target];
  layer.time = 0;
  layer.nextEvent = 0;
  layer.sinceEntry = 0;
  layer.fade = transition.fade;
  layer.before.clear();
  if (layer.fade <= 0) return;
  for (auto* clip : {layer.state->clip, layer.state->other})
    if (clip)
      for (auto& track : clip->tracks)
        if (auto* part = bound(track.part)) layer.before.emplace_back(track.part, part->numbers());
}

void Animator::clearUsedTriggers() {
  for (std::size_t i = 0; i < values_.size(); ++i)
    if (machine_->parameters[i].kind == Kind::Trigger)
      for (auto& layer : layers_)
        if (layer.usedTriggers[i] == values_[i]) values_[i] = 0;
}

// ---- The pose

void Animator::pose(const Layer& layer) {
  const int start = starts_;
  const auto& state = *layer.state;
  const float share = state.blend < 0 ? 0 : std::clamp(static_cast<float>(values_[state.blend]), 0.0f, 1.0f);
  if (state.clip)
    for (auto& track : state.clip->tracks) {
      write(layer, track, state.other ? state.other->track(track.part) : nullptr, share);
      if (starts_ != start) return;
    }
  if (state.other)
    for (auto& track : state.other->tracks) {
      if (!state.clip || !state.clip->track(track.part)) write(layer, track, nullptr, 0);
      if (starts_ != start) return;
    }
}

void Animator::write(const Layer& layer, const ClipTrack& track, const ClipTrack* other, float share) {
  const auto* part = bound(track.part);
  if (!part) return;
  if (machine_->parts[track.part].numbers == 0) {
    part->write((other && share >= 0.5f ? *other : track).valueAt(layer.time));
    return;
  }
  auto numbers = track.numbersAt(layer.time);
  if (other) numbers = glm::mix(numbers, other->numbersAt(layer.time), share);
  if (layer.sinceEntry < layer.fade)
    for (auto& [number, before] : layer.before)
      if (number == track.part) numbers = part->between(before, numbers, layer.sinceEntry / layer.fade);
  part->write(numbers);
}

// The part of the node that a clip changes, or null when there is none. Looks for each part only once after an
// activation.
const BoundPart* Animator::bound(int number) {
  if (parts_.empty()) {
    parts_.resize(machine_->parts.size());
    looked_.assign(machine_->parts.size(), false);
  }
  auto& part = parts_[number];
  if (!looked_[number]) {
    looked_[number] = true;
    try {
      part.emplace(*object, machine_->parts[number]);
    } catch (const std::exception& missing) {
      machine_->warnOnce(missing.what());
    }
  }
  return part && part->isAlive() ? &*part : nullptr;
}

}  // namespace engine
