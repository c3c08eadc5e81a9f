/*
 * Turns the JSON of an animator into the parameters, clips, parts and layers of a machine.
 * Parameters and clips are read first, because states and conditions look them up by name and keep
 * an index or a pointer. A fault is logged with the place being read, which the methods keep up to
 * date in `place_`, and then only the faulty piece is left out or replaced by a default. Names of
 * states and parameters become indices here, so the running animator has no need to search for
 * them when it follows a transition.
 */
#include "engine/motion/AnimatorReader.h"

#include <algorithm>
#include <charconv>

#include "engine/core/Log.h"
#include "engine/types/Value.h"

namespace engine {
namespace {

std::string trimmed(const std::string& text) {
  const auto first = text.find_first_not_of(' ');
  // For "  Open " the first letter is at 2 and the last at 5, which gives 4 characters. Text of
  // spaces alone becomes empty.
  return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(' ') - first + 1);
}

int stateNumber(const AnimatorLayer& layer, const std::string& name) {
  for (std::size_t i = 0; i < layer.states.size(); ++i)
    if (layer.states[i].name == name) return static_cast<int>(i);
  return -1;
}

}  // namespace

void AnimatorReader::complain(const std::string& what) const { Log::error(machine_.file + ", " + place_ + ": " + what); }

void AnimatorReader::read(const Json& json) {
  readParameters(json["parameters"]);
  for (auto& [name, clip] : json["clips"].members()) {
    place_ = "clip \"" + name + "\"";
    readClip(machine_.clips[name], clip);
  }
  // States at the top level form a layer without a name. It is read before the named ones and so
  // gets index 0, the default of `Animator::state`.
  if (json.has("states")) readLayer("", json);
  for (auto& [name, layer] : json["layers"].members()) readLayer(name, layer);
  place_ = "the whole";
  if (machine_.layers.empty()) complain("there are no states");
}

void AnimatorReader::readParameters(const Json& json) {
  using Kind = AnimatorParameter::Kind;
  for (auto& [name, initial] : json.members()) {
    if (initial.isBool()) {
      machine_.parameters.push_back({name, Kind::Flag, initial.boolean() ? 1.0 : 0.0});
    } else if (initial.isNumber()) {
      machine_.parameters.push_back({name, Kind::Number, initial.number()});
    } else if (initial.text() == "trigger") {
      machine_.parameters.push_back({name, Kind::Trigger, 0});
    } else {
      place_ = "parameter \"" + name + "\"";
      complain("it begins as true, false, a number or \"trigger\"");
    }
  }
}

// ---- Clips

void AnimatorReader::readClip(Clip& clip, const Json& json) {
  const Ease ease = readEase(json["ease"], Ease::Linear);
  for (auto& [node, fields] : json["keys"].members()) {
    const auto at = node.find('@');
    // "Door@Image" gives the path "Door" and the component "Image". Without an "@" the whole text
    // is the path and the component stays empty.
    auto path = node.substr(0, at);
    if (path == ".") path.clear();
    const auto component = at == std::string::npos ? "" : node.substr(at + 1);
    for (auto& [field, keys] : fields.members()) readTrack(clip, {path, component, field}, keys, ease);
  }
  for (auto& event : json["events"].items()) {
    if (event[0].isNumber() && event[1].isText())
      clip.events.push_back({static_cast<float>(event[0].number()), event[1].text()});
    else
      complain("an event is [time, method], not " + event.dump());
  }
  // `Animator::raiseEvents` stops at the first event that is still to come, so they must be in
  // order of time. A stable sort keeps events of the same time in the order of the file.
  std::stable_sort(clip.events.begin(), clip.events.end(), [](auto& a, auto& b) { return a.time < b.time; });

  float last = clip.events.empty() ? 0 : clip.events.back().time;
  // `readTrack` adds no track without a key, so there is a last one to look at. With a last key at
  // 0.5 and a last event at 0.8 the clip lasts 0.8 s, unless the file gives a length.
  for (auto& track : clip.tracks) last = std::max(last, track.keys.back().time);
  clip.length = static_cast<float>(json["length"].number(last));
  if (!clip.events.empty() && clip.events.back().time > clip.length) complain("an event comes after its end");
}

// A track is a list of keys, as [time, value] or [time, value, ease], or a single value for the whole time.
void AnimatorReader::readTrack(Clip& clip, ClipPart part, const Json& json, Ease ease) {
  // Only a list that begins with a list holds keys: [[0, 1], [0.5, 2]] is two keys, while [0.5, 2]
  // is a single value of two numbers.
  const bool hasKeys = json[0].isArray();
  ClipTrack track;
  for (std::size_t i = 0; i < (hasKeys ? json.size() : 1); ++i) {
    ClipKey key;
    if (hasKeys) {
      // A key without a time gets -1, which the check below refuses.
      key.time = static_cast<float>(json[i][0].number(-1));
      key.ease = readEase(json[i][2], ease);
    }
    int numbers = 0;
    const bool sound = readKey(key, numbers, hasKeys ? json[i][1] : json) && key.time >= 0;
    // One bad key drops the whole track. The first key settles how many numbers the others must
    // have; two keys may share a time, as in 0, 0.3, 0.3.
    if (!sound || (i > 0 && (numbers != part.numbers || key.time < track.keys.back().time)))
      return complain("the keys for " + part.describe() + " are not in order, or not of one kind");
    part.numbers = numbers;
    track.keys.push_back(std::move(key));
  }
  // Asked for only now, so that a refused track leaves no part behind in the machine.
  track.part = partNumber(part);
  clip.tracks.push_back(std::move(track));
}

// Sets `numbers` to 1 for a number, to 2 to 4 for a list of that size, and to 0 for any other
// value, which is kept as it is. `Animator::write` blends the numbers but switches between values
// of the last kind. Null is refused.
bool AnimatorReader::readKey(ClipKey& key, int& numbers, const Json& value) {
  if (value.isNumber()) {
    numbers = 1;
    key.numbers.x = static_cast<float>(value.number());
  } else if (value.isArray()) {
    if (value.size() < 2 || value.size() > 4) return false;
    numbers = static_cast<int>(value.size());
    for (int i = 0; i < numbers; ++i) {
      if (!value[i].isNumber()) return false;
      key.numbers[i] = static_cast<float>(value[i].number());
    }
  } else {
    numbers = 0;
    key.value = value;
  }
  return !value.isNull();
}

Ease AnimatorReader::readEase(const Json& json, Ease otherwise) {
  if (json.isNull()) return otherwise;
  const auto* names = EnumInfo::of(typeid(Ease));
  const auto ease = names ? names->parse(json.text()) : std::nullopt;
  if (!ease) complain("there is no ease " + json.dump());
  return ease ? static_cast<Ease>(*ease) : otherwise;
}

// Tracks of different clips that change the same part share one index, by which the animator binds
// the part once and finds its counterpart in the other clip of a blend.
int AnimatorReader::partNumber(const ClipPart& part) {
  auto& parts = machine_.parts;
  const auto found = std::find(parts.begin(), parts.end(), part);
  if (found != parts.end()) return static_cast<int>(found - parts.begin());
  parts.push_back(part);
  return static_cast<int>(parts.size()) - 1;
}

// ---- States

void AnimatorReader::readLayer(const std::string& name, const Json& json) {
  const std::string layerPlace = name.empty() ? "" : "layer \"" + name + "\", ";
  AnimatorLayer layer;
  layer.name = name;
  for (auto& [state, content] : json["states"].members()) {
    place_ = layerPlace + "state \"" + state + "\"";
    layer.states.push_back({state});
    readState(layer.states.back(), content);
  }
  // A second pass, since a transition may lead to a state that comes later in the file.
  for (auto& state : layer.states) {
    place_ = layerPlace + "state \"" + state.name + "\"";
    readTransitions(state.transitions, layer, json["states"][state.name]["go"]);
  }
  place_ = layerPlace + "transitions from any state";
  readTransitions(layer.fromAny, layer, json["any"]);

  place_ = layerPlace + "entry";
  if (layer.states.empty()) return complain("there are no states");
  if (json.has("entry")) layer.entry = stateNumber(layer, json["entry"].text());
  if (layer.entry < 0) complain("there is no state " + json["entry"].dump());
  // An unknown entry falls back to the first state, so the index is valid for the animator, which
  // uses it unchecked.
  layer.entry = std::max(layer.entry, 0);
  machine_.layers.push_back(std::move(layer));
}

// A state that names no clip plays the clip with the state's own name, if there is one.
void AnimatorReader::readState(AnimatorState& state, const Json& json) {
  state.loop = json["loop"].boolean();
  if (const auto& blend = json["blend"]; blend.isObject()) {
    state.clip = clip(blend["from"].text());
    state.other = clip(blend["to"].text());
    state.blend = machine_.parameter(blend["by"].text());
    // With an index of -1 the animator takes a share of 0 and shows the "from" clip.
    if (state.blend < 0) complain("there is no parameter " + blend["by"].dump());
  } else if (json.has("clip")) {
    // Looked up with `contains` first, because the brackets alone would add an empty clip under
    // the state's name.
    state.clip = clip(json["clip"].text());
  } else if (machine_.clips.contains(state.name)) {
    state.clip = &machine_.clips[state.name];
  }
}

const Clip* AnimatorReader::clip(const std::string& name) {
  const auto found = machine_.clips.find(name);
  // States may keep this pointer because a std::map does not move its elements when others are
  // added.
  if (found != machine_.clips.end()) return &found->second;
  complain("there is no clip \"" + name + "\"");
  return nullptr;
}

void AnimatorReader::readTransitions(std::vector<AnimatorTransition>& transitions, const AnimatorLayer& layer, const Json& json) {
  for (auto& item : json.items()) {
    AnimatorTransition transition;
    transition.target = stateNumber(layer, item["to"].text());
    transition.atEnd = item["atEnd"].boolean();
    transition.fade = static_cast<float>(item["fade"].number());
    if (transition.target < 0) complain("there is no state " + item["to"].dump() + " to go to");
    // A transition with a faulty condition is dropped as a whole: without that condition it would
    // be taken more easily than the file says.
    bool sound = transition.target >= 0;
    const auto& conditions = item["if"];
    for (auto& text : conditions.isText() ? Json::Array{conditions} : conditions.items()) {
      const auto read = condition(text.text());
      if (!read) complain("no condition: " + text.dump());
      if (read) transition.conditions.push_back(*read);
      sound &= read.has_value();
    }
    // `Animator::mayTake` finds an empty list of conditions fulfilled, so such a transition would
    // be taken as soon as its state is entered.
    if (transition.conditions.empty() && !transition.atEnd && sound) {
      complain("the way to " + item["to"].dump() + " needs \"if\" or \"atEnd\"");
      sound = false;
    }
    if (sound) transitions.push_back(std::move(transition));
  }
}

// Reads a condition such as "Open", "!Open" or "MovementLoops > 0".
std::optional<AnimatorCondition> AnimatorReader::condition(const std::string& text) {
  using Test = AnimatorCondition::Test;
  // The signs of two characters come first. In "Loops <= 3" a search for "<" would also succeed
  // and leave "= 3", which is no number.
  constexpr std::pair<const char*, Test> kTests[] = {{"<=", Test::AtMost},   {">=", Test::AtLeast}, {"==", Test::Equal},
                                                     {"!=", Test::NotEqual}, {"<", Test::Less},     {">", Test::More}};
  AnimatorCondition condition;
  auto name = trimmed(text);
  if (name.starts_with("!")) {
    condition.test = Test::NotSet;
    name = trimmed(name.substr(1));
  } else {
    for (auto& [sign, test] : kTests) {
      const auto at = name.find(sign);
      if (at == std::string::npos) continue;
      const auto number = trimmed(name.substr(at + std::string(sign).size()));
      const auto result = std::from_chars(number.data(), number.data() + number.size(), condition.number);
      // The number has to fill the rest of the text, so "Loops > 3x" and "Loops >" are both
      // refused.
      if (result.ec != std::errc() || result.ptr != number.data() + number.size()) return std::nullopt;
      condition.test = test;
      name = trimmed(name.substr(0, at));
      break;
    }
  }
  // Without any sign the name is the whole text and the test stays `Set`, as for "Open".
  condition.parameter = machine_.parameter(name);
  return condition.parameter < 0 ? std::nullopt : std::optional(condition);
}

}  // namespace engine
