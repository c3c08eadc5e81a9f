/*
 * Reads a skeleton file, with those that it includes, into a `SkeletonData`. `gather` enters
 * bones, slots and skins at once, but only collects poses and animations; when all files are in,
 * `build` makes each animation by way of `written`, which resolves what it is made from. Names
 * with "Both" are split by `parts` into a left and a mirrored right half wherever members are
 * read. `place_` holds what is being read, for the messages of `complain`; after a complaint the
 * reading goes on with a substitute or without the faulty piece.
 */
#include "engine/skeleton/SkeletonReader.h"

#include <charconv>
#include <optional>
#include <sstream>

#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/data/Resources.h"

namespace engine {
namespace {

std::optional<float> toNumber(std::string_view text) {
  float number = 0;
  const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
  // The number has to fill the whole text: "3x" and an empty text give nothing.
  return !text.empty() && result.ec == std::errc() && result.ptr == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Numbers are written as 3, "3", "1,2" or [1, 2]; colours as "#ff8800".
std::optional<glm::vec4> toNumbers(const Json& json, glm::vec4 otherwise) {
  // Components that the file does not name keep the value of `otherwise`, so "5" with (0, 0, 0, 0)
  // gives (5, 0, 0, 0).
  auto result = otherwise;
  if (json.isNumber()) return glm::vec4(static_cast<float>(json.number()), otherwise.y, otherwise.z, otherwise.w);
  if (json.isArray()) {
    for (std::size_t i = 0; i < json.size() && i < 4; ++i) result[static_cast<int>(i)] = static_cast<float>(json[i].number());
    return result;
  }
  std::string_view text = json.text();
  if (text.starts_with('#')) {
    // Takes two digits at a time, four pairs at most: "#ff8800" gives 1, 136 / 255 = 0.533 and 0
    // from the places 1, 3 and 5, and alpha stays as in `otherwise`.
    for (std::size_t i = 1; i + 1 < text.size() && i < 9; i += 2) {
      int value = 0;
      // `from_chars` also stops early without an error, as at "f-"; comparing the end shows
      // whether both digits were read.
      if (std::from_chars(text.data() + i, text.data() + i + 2, value, 16).ptr != text.data() + i + 2) return std::nullopt;
      result[static_cast<int>(i / 2)] = static_cast<float>(value) / 255;
    }
    return result;
  }
  for (int i = 0; i < 4 && !text.empty(); ++i) {
    const auto comma = text.find(',');
    const auto number = toNumber(text.substr(0, comma));
    if (!number) return std::nullopt;
    result[i] = *number;
    text = comma == std::string_view::npos ? std::string_view() : text.substr(comma + 1);
  }
  return result;
}

glm::vec2 toPair(const Json& json, glm::vec2 otherwise) {
  // A plain JSON number stands for both components, so a scale of 2 is (2, 2). Other forms are
  // read component by component, and what cannot be read gives `otherwise`.
  if (json.isNumber()) return glm::vec2(static_cast<float>(json.number()));
  const auto numbers = toNumbers(json, glm::vec4(otherwise, 0, 0));
  return numbers && !json.isNull() ? glm::vec2(*numbers) : otherwise;
}

std::string bareName(const std::string& file) {
  // "skeletons/creature.skeleton" becomes "creature". Without a slash `rfind` gives npos, and npos
  // + 1 is 0, so the name begins at the front.
  const auto name = file.substr(file.rfind('/') + 1);
  return name.substr(0, name.rfind('.'));
}

}  // namespace

// Puts this half's side in place of the first "Both": "armBoth" becomes "armLeft", or "armRight"
// for the mirrored half. Names inside the JSON are not changed by `parts`, so readers pass them
// through here too.
std::string SkeletonReader::Part::side(std::string text) const {
  if (const auto at = text.find("Both"); at != std::string::npos) text.replace(at, 4, mirrored ? "Right" : "Left");
  return text;
}

std::vector<SkeletonReader::Part> SkeletonReader::parts(const Json& members) {
  std::vector<Part> parts;
  for (auto& [name, json] : members.members()) {
    parts.push_back({name, json, false});
    if (name.find("Both") == std::string::npos) continue;
    parts.push_back({name, json, true});
    // The pointers are taken after both halves were added, since a growing vector would leave
    // earlier ones dangling.
    for (auto* part : {&parts.back() - 1, &parts.back()}) part->name = part->side(name);
  }
  return parts;
}

void SkeletonReader::complain(const std::string& what) const { Log::error(file_ + (place_.empty() ? "" : ", " + place_) + ": " + what); }

std::shared_ptr<SkeletonData> SkeletonReader::read() {
  data_->name = bareName(file_);
  // Stands first, before any file is read, so that a "default" in a file adds to this skin and
  // other skins can be made from it.
  data_->skins.push_back(std::make_shared<Skin>("default"));
  gather(file_);
  // A skeleton without bones gets one, at index 0, to which slots without a known bone have
  // already been tied.
  if (data_->bones.empty()) data_->bones.push_back({"root"});
  // Comes after the gathering, because an animation can be made from one that stands later or in
  // another file.
  for (auto& [name, json] : animations_.members()) data_->animations[name] = build(name);
  return data_;
}

// Reads included files first, so that a file's own bones, slots and skins add to theirs or replace them.
void SkeletonReader::gather(const std::string& file) {
  // Each file is read once, even if several files include it or files include each other in a
  // circle.
  if (!gathered_.insert(file).second) return;
  const auto json = Content::readJson(file);
  for (auto& name : json["include"].items()) {
    const auto other = Content::find(name.text(), SkeletonData::kinds());
    if (other.empty())
      complain("there is no skeleton \"" + name.text() + "\" to include");
    else
      gather(other);
  }
  data_->defaultMix = static_cast<float>(json["mix"].number(data_->defaultMix));
  // These two belong to the file itself and are set after the includes, which have overwritten
  // them with their own. The lower limit matters because `readAttachment` divides by the
  // resolution.
  resolution_ = std::max(static_cast<float>(json["resolution"].number(1)), 0.01f);
  folder_ = "skeletons/" + bareName(file) + "/";
  // The order counts: slots look up bones, and skins look up slots.
  readBones(json["bones"]);
  readSlots(json["slots"]);
  readSkins(json["skins"]);
  // A pose can only be made from one that is already in `poses_`: an earlier one or one from an
  // included file.
  for (auto& [name, pose] : json["poses"].members()) poses_.set(name, readPose(pose));
  for (auto& [name, animation] : json["animations"].members()) animations_.set(name, animation);
}

// Returns the values of a pose by "bone.turn" and the like, together with those of the pose that it is made from.
Json SkeletonReader::readPose(const Json& written) {
  auto pose = Json::object();
  const bool mirrors = written["mirror"].boolean();
  for (auto& [target, value] : poses_[written["from"].text()].members()) {
    // Mirroring exchanges the sides in the name and turns the value round, so what the left arm
    // did is now done by the right one.
    if (mirrors)
      pose.set(otherSide(target), mirroredValue(target, value));
    else
      pose.set(target, value);
  }
  // The pose's own values come last and replace inherited ones. "armBoth.turn" with 20 gives
  // "armLeft.turn" 20 and "armRight.turn" [-20, 0].
  for (auto& part : parts(written))
    if (part.name != "from" && part.name != "mirror") pose.set(part.name, part.mirrored ? mirroredValue(part.name, part.json) : part.json);
  return pose;
}

void SkeletonReader::readBones(const Json& bones) {
  for (auto& part : parts(bones)) {
    const auto& [name, json, isMirrored] = part;
    place_ = "bone \"" + name + "\"";
    // A bone that an included file has brought along keeps its index and whatever is not written
    // anew here.
    int index = data_->bone(name);
    if (index < 0) {
      index = static_cast<int>(data_->bones.size());
      data_->bones.push_back({name});
    }
    if (json.has("like")) readLikeness(index, part);
    // Without a "parent" the bone keeps the one it has, and a new bone hangs on bone 0. Bone 0
    // itself has none.
    const auto otherwise = index == 0 ? "" : data_->bones[std::max(data_->bones[index].parent, 0)].name;
    const auto parent = part.side(json["parent"].text(otherwise));
    const int parentIndex = parent.empty() ? -1 : data_->bone(parent);
    if (!parent.empty() && (parentIndex < 0 || parentIndex >= index)) complain("its parent \"" + parent + "\" must stand before it");
    // Taken only now, since adding a bone above can move the whole vector.
    auto& bone = data_->bones[index];
    const float side = isMirrored ? -1 : 1;
    // `Skeleton::updateWorld` reads the parent's map in the same pass, so a parent that does not
    // stand earlier is dropped.
    bone.parent = parentIndex < index ? parentIndex : -1;
    // The mirrored half lies on the other side of its parent: [3, 4] becomes (-3, 4), and a turn
    // of 20 becomes -20.
    if (json.has("at")) bone.position = toPair(json["at"], {0, 0}) * glm::vec2(side, 1);
    if (json.has("turn")) bone.rotation = static_cast<float>(json["turn"].number()) * side;
    bone.scale = toPair(json["scale"], bone.scale);
    if (json.has("watches")) readWatched(index, part);
  }
  place_.clear();
}

// A bone that is "like" another one starts at the same place, and shares the other's movements where it has no keys of
// its own.
void SkeletonReader::readLikeness(int index, const Part& part) {
  const auto original = part.side(part.json["like"].text());
  const int other = data_->bone(original);
  if (other < 0 || other >= index) return complain("what it is like, \"" + original + "\", must stand before it");
  const auto name = data_->bones[index].name;
  // Copies everything, parent and watched bone included, and gives back the name. What the file
  // says of this bone is applied by `readBones` afterwards, on top of the copy.
  data_->bones[index] = data_->bones[other];
  data_->bones[index].name = name;
  // Remembered for `addLikenesses`, which shares the movements once the animations are built.
  likenesses_.emplace_back(name, original);
}

// A bone can watch another one: pupils move a little towards what the eyes look at.
void SkeletonReader::readWatched(int index, const Part& part) {
  const auto& json = part.json;
  auto& bone = data_->bones[index];
  bone.watched = data_->bone(part.side(json["watches"].text()));
  bone.watchReach = static_cast<float>(json["reach"].number(0.05));
  // The watched bone must be earlier, as its map has to be ready when `updateWorld` comes to this
  // one. Otherwise the bone watches nothing.
  if (bone.watched >= 0 && bone.watched < index) return;
  complain("what it watches, \"" + json["watches"].text() + "\", must stand before it");
  bone.watched = -1;
}

// Slots are listed from back to front. A slot belongs to the bone of its own name, and shows the picture of its own
// name, unless the file says otherwise.
void SkeletonReader::readSlots(const Json& slots) {
  for (auto& json : slots.items()) {
    const auto name = json.isText() ? json.text() : json["name"].text();
    // Wrapped as an object with one member, so that `parts` can split a slot with "Both" in its
    // name like any other member.
    const auto both = Json::object().set(name, json);
    for (auto& part : parts(both)) readSlot(part);
  }
  place_.clear();
}

void SkeletonReader::readSlot(const Part& part) {
  const auto& [name, json, isMirrored] = part;
  place_ = "slot \"" + name + "\"";
  SlotData slot{name};
  slot.attachment = part.side(json["shows"].text(name));
  if (slot.attachment == "-") slot.attachment.clear();  // the slot stays empty until an animation shows a picture
  slot.colour = toNumbers(json["colour"], glm::vec4(1)).value_or(glm::vec4(1));
  const auto bone = part.side(json["bone"].text(name));
  slot.bone = data_->bone(bone);
  if (slot.bone < 0) {
    complain("there is no bone \"" + bone + "\"");
    slot.bone = 0;
  }
  // A known slot is replaced where it stands and keeps its place in the drawing order; a new one
  // comes in front of those before it.
  if (const int known = data_->slot(name); known >= 0)
    data_->slots[known] = slot;
  else
    data_->slots.push_back(slot);
}

void SkeletonReader::readSkins(const Json& skins) {
  for (auto& [name, json] : skins.members()) {
    place_ = "skin \"" + name + "\"";
    auto skin = data_->skin(name);
    if (!skin) skin = data_->skins.emplace_back(std::make_shared<Skin>(name));
    // "from" is one name or a list. The skins are added in the order of the list, and each must
    // have been read before.
    for (auto& from : json["from"].isText() ? Json::Array{json["from"]} : json["from"].items()) {
      if (const auto other = data_->skin(from.text()))
        skin->add(*other);
      else
        complain("there is no skin \"" + from.text() + "\" before it");
    }
    // What the skin wears itself comes after what it takes over, and the colours come last, since
    // they change entries that are already there.
    readAttachments(*skin, json["wears"]);
    colour(*skin, json["colours"]);
  }
  place_.clear();
}

void SkeletonReader::readAttachments(Skin& skin, const Json& slots) {
  for (auto& [slotName, attachments, isMirrored] : parts(slots)) {
    const int slot = data_->slot(slotName);
    if (slot < 0) {
      complain("there is no slot \"" + slotName + "\"");
      continue;
    }
    if (attachments.text() == "-") {  // the skin hides what an earlier skin has put into this slot
      // An entry without a picture, under the name that the slot shows in its set-up pose.
      skin.set(slot, data_->slots[slot].attachment, nullptr);
      continue;
    }
    // A slot with only one picture can leave out the picture's name within the slot.
    if (attachments.isText() || attachments.has("picture")) {
      skin.set(slot, data_->slots[slot].attachment, readAttachment(data_->slots[slot].attachment, attachments, isMirrored));
      continue;
    }
    for (auto& [name, json] : attachments.members()) skin.set(slot, name, readAttachment(name, json, isMirrored));
  }
}

std::shared_ptr<const Attachment> SkeletonReader::readAttachment(const std::string& name, const Json& json, bool isMirrored) {
  auto attachment = std::make_shared<Attachment>();
  const auto& picture = json.isText() ? json.text() : json["picture"].text();
  attachment->name = name;
  attachment->sprite = Resources::load<Sprite>(folder_ + picture);  // the skeleton's own folder comes first, then that of all pictures
  if (!attachment->sprite) attachment->sprite = Resources::load<Sprite>(picture);
  if (!attachment->sprite) complain("there is no picture \"" + picture + "\"");
  // An attachment without a picture is kept all the same; `Slot::isSeen` leaves it out of drawing
  // and bounds.
  attachment->position = toPair(json["at"], {0, 0});
  attachment->rotation = static_cast<float>(json["turn"].number());
  // Pictures drawn at a resolution of 2 get half the scale, so they appear as large as those at 1
  // with half the pixels.
  attachment->scale = toPair(json["scale"], {1, 1}) / resolution_;
  attachment->colour = toNumbers(json["colour"], glm::vec4(1)).value_or(glm::vec4(1));
  // Turning round x, rotation and the x scale together gives the exact mirror image about the y
  // axis of the bone.
  if (isMirrored) {
    attachment->position.x *= -1;
    attachment->rotation *= -1;
    attachment->scale.x *= -1;
  }
  return attachment;
}

// Colours the pictures of a skin, so that the same pictures make another creature.
void SkeletonReader::colour(Skin& skin, const Json& colours) {
  for (auto& [slotName, json, isMirrored] : parts(colours)) {
    const auto wanted = toNumbers(json, glm::vec4(1));
    const int slot = data_->slot(slotName);
    if (!wanted || slot < 0) {
      complain("\"" + slotName + "\" is no slot, or its colour is not like \"#ff8800\"");
      continue;
    }
    // Goes through a copy of the list, because `set` changes the skin's entries during the loop.
    for (auto entry : std::vector(skin.entries())) {
      if (entry.slot != slot || !entry.attachment) continue;
      // Attachments are held by shared pointers, so a copy gets the colour; whoever else holds the
      // old one sees no change. The new colour replaces the attachment's own and is not multiplied
      // with it.
      auto coloured = std::make_shared<Attachment>(*entry.attachment);
      coloured->colour = *wanted;
      skin.set(slot, entry.name, coloured);
    }
  }
}

// Reads keys such as "0:0 0.3:20 0.6:0/" or [[0, 0], [0.3, 20]]. The value changes smoothly up to the next key; behind a
// key that ends in "/" it changes evenly, and behind one that ends in "|" all at once.
SkeletonReader::Track SkeletonReader::readTrack(const Json& keys, bool isText) {
  Track track;
  // A bare number is a single key at time 0, a value held throughout.
  if (keys.isNumber()) return {{0, KeyCurve::Smooth, keys}};
  for (auto& key : keys.items()) track.push_back({static_cast<float>(key[0].number()), KeyCurve::Smooth, key[1]});
  std::istringstream words(keys.text());
  for (std::string word; words >> word;) {
    // The first colon ends the time, so a value may contain further ones.
    const auto colon = word.find(':');
    const auto time = toNumber(std::string_view(word).substr(0, colon));
    if (colon == std::string::npos || !time) {
      complain("a key is written time:value, not \"" + word + "\"");
      continue;
    }
    auto value = word.substr(colon + 1);
    auto curve = KeyCurve::Smooth;
    // Names of pictures, poses and events may themselves end in these signs, so with `isText` they
    // stay part of the value. Otherwise "0.6:0/" gives the value "0" and the linear curve.
    if (!isText && !value.empty() && (value.back() == '/' || value.back() == '|')) {
      curve = value.back() == '/' ? KeyCurve::Linear : KeyCurve::Stepped;
      value.pop_back();
    }
    track.push_back({*time, curve, value});
  }
  // Later steps count on this order, as `build` does when it takes the last key's time for the
  // length. Keys of equal time stay as they are written.
  std::stable_sort(track.begin(), track.end(), [](auto& a, auto& b) { return a.time < b.time; });
  return track;
}

// Reads events such as "0.2:step 0.6:step" or [[0.2, "step", "left"]].
std::vector<SkeletonEvent> SkeletonReader::readEvents(const Json& json) {
  std::vector<SkeletonEvent> events;
  if (json.isText())
    for (auto& key : readTrack(json, true)) events.push_back({key.time, key.value.text(), ""});
  for (auto& event : json.items()) events.push_back({static_cast<float>(event[0].number()), event[1].text(), event[2].text()});
  std::stable_sort(events.begin(), events.end(), [](auto& a, auto& b) { return a.time < b.time; });
  return events;
}

std::string SkeletonReader::otherSide(std::string name) {
  // Returns after the first match, so that "armLeft" becomes "armRight" and is not turned back by
  // the next pair.
  for (const auto& [from, to] : {std::pair("Left", "Right"), std::pair("Right", "Left"), std::pair("left", "right"), std::pair("right", "left")})
    if (const auto at = name.find(from); at != std::string::npos) return name.replace(at, std::string(from).size(), to);
  return name;
}

Json SkeletonReader::mirroredValue(const std::string& target, const Json& value) {
  // The kind is what follows the last dot; a target without a dot, like "order", is its own kind.
  const auto kind = target.substr(target.rfind('.') + 1);
  if (kind == "show") return otherSide(value.text());
  if (kind == "order") {
    auto slots = Json::array();
    for (auto& slot : value.items()) slots.add(otherSide(slot.text()));
    return slots;
  }
  // Scale and colour look the same from both sides. Of a turn or a move the first number changes
  // its sign: a move of "5,2" becomes [-5, 2].
  if (kind != "turn" && kind != "move") return value;
  const auto numbers = toNumbers(value, glm::vec4(0)).value_or(glm::vec4(0));
  return Json::array().add(-numbers.x).add(numbers.y);
}

SkeletonReader::Written SkeletonReader::mirrored(const Written& from) {
  auto result = from;
  // The tracks are entered into an empty map, since a left track renamed within the old one would
  // overwrite the right track before its turn. Length and events stay as copied.
  result.tracks.clear();
  for (auto [target, track] : from.tracks) {
    for (auto& key : track) key.value = mirroredValue(target, key.value);
    result.tracks[otherSide(target)] = std::move(track);
  }
  return result;
}

// Repeats a movement several times, which makes one long animation.
SkeletonReader::Written SkeletonReader::repeated(const Written& from, int times) {
  constexpr float kMoment = 0.001f;
  Written result;
  result.length = from.length * static_cast<float>(times);
  for (int i = 0; i < times; ++i) {
    const float later = from.length * static_cast<float>(i);
    const auto add = [&](auto& list, auto moment) {
      // With a length of 1 and three times, a key at 1 comes at 0.999, 1.999 and 3; the last
      // repetition keeps its true end.
      if (i < times - 1)
        moment.time = std::min(moment.time, from.length - kMoment);  // keys at the end come a little earlier, since the next repetition begins there
      moment.time += later;
      list.push_back(std::move(moment));
    };
    for (auto& [target, track] : from.tracks)
      for (auto& key : track) add(result.tracks[target], key);
    for (auto& event : from.events) add(result.events, event);
  }
  return result;
}

// Returns the keys of an animation, including those of the animation that it is made from. Its own keys replace the
// inherited ones, target by target.
const SkeletonReader::Written& SkeletonReader::written(const std::string& name) {
  // Each animation is worked out once, however many others are made from it.
  if (const auto known = written_.find(name); known != written_.end()) return known->second;
  place_ = "animation \"" + name + "\"";
  const auto& json = animations_[name];
  Written result;
  if (const auto& from = json["from"].text(); !from.empty()) {
    // `open_` holds the animations whose origin is being worked out. A name that is already in it
    // has come back to itself, and the circle is cut here.
    if (!animations_.has(from) || !open_.insert(name).second) {
      complain("it cannot come from \"" + from + "\"");
    } else {
      result = written(from);
      open_.erase(name);
      // Working out the origin has changed the place for messages, so it is set again.
      place_ = "animation \"" + name + "\"";
      if (json["mirror"].boolean()) result = mirrored(result);
      // A pace of 2 halves the times: a key at 0.6 comes at 0.3.
      const auto pace = static_cast<float>(json["pace"].number(1));
      for (auto& [target, track] : result.tracks)
        for (auto& key : track) key.time /= pace;
      for (auto& event : result.events) event.time /= pace;
      if (result.length > 0) result.length /= pace;
      // Needs a length written here or in an animation it comes from, since the last key alone
      // does not tell when the next repetition begins. It is applied after the pace, so the
      // repeated length is the quickened one.
      if (json.has("times") && result.length > 0) result = repeated(result, static_cast<int>(json["times"].number()));
    }
  }
  // From here on the animation's own entries replace inherited ones, with times that the pace does
  // not touch. Keys come after poses and so win over them for the same target.
  if (json.has("length")) result.length = static_cast<float>(json["length"].number());
  if (json.has("events")) result.events = readEvents(json["events"]);
  if (json.has("poses")) addPoses(result, readTrack(json["poses"], true));
  for (auto& [target, keys, isMirrored] : parts(json["keys"])) {
    auto track = readTrack(keys, target.ends_with(".show"));
    if (isMirrored)
      for (auto& key : track) key.value = mirroredValue(target, key.value);
    result.tracks[target] = std::move(track);
  }
  return written_[name] = std::move(result);
}

Json SkeletonReader::setUpValue(const std::string& target) const {
  // Neutral values, as keys of scale and colour are factors and those of move and turn are offsets
  // from the set-up pose.
  if (target.ends_with(".scale") || target.ends_with(".colour")) return Json("1,1,1,1");
  if (!target.ends_with(".show")) return Json(0);
  const int slot = data_->slot(target.substr(0, target.rfind('.')));
  return slot >= 0 ? Json(data_->slots[slot].attachment) : Json(0);
}

// At each key every bone and slot takes the value of the pose, or its set-up value if the pose leaves it out.
void SkeletonReader::addPoses(Written& result, const Track& track) {
  std::set<std::string> targets;
  // First collects the targets of all the poses, so that a target missing from one of them gets a
  // key there too. With "0:a 1:b" and a turn of 20 in "a" alone, the keys are 20 at 0 and 0 at 1.
  // Without the second key the turn would stay at 20.
  for (auto& key : track) {
    if (!poses_.has(key.value.text())) complain("there is no pose \"" + key.value.text() + "\"");
    for (auto& [target, value] : poses_[key.value.text()].members()) targets.insert(target);
  }
  for (auto& target : targets) {
    Track keys;
    for (auto& key : track) {
      const auto& value = poses_[key.value.text()][target];
      keys.push_back({key.time, KeyCurve::Smooth, value.isNull() ? setUpValue(target) : value});
    }
    result.tracks[target] = std::move(keys);
  }
}

// Where the original slot shows its usual picture, the slot that is like it shows its own usual picture.
SkeletonReader::Track SkeletonReader::shownBy(const std::string& slot, const std::string& original, Track track) const {
  const int own = data_->slot(slot), other = data_->slot(original);
  // If the original usually shows "arm" and this slot "wing", a key "arm" becomes "wing", while
  // "armUp" stays as it is. Names that belong to bones without slots are passed over by the test
  // of the indices.
  for (auto& key : track)
    if (own >= 0 && other >= 0 && key.value.text() == data_->slots[other].attachment) key.value = data_->slots[own].attachment;
  return track;
}

// Moves bones and slots like their originals, such as a wing like an arm, unless the animation has keys for them.
void SkeletonReader::addLikenesses(Animation& animation, const std::map<std::string, Track>& tracks) {
  for (auto& [name, original] : likenesses_) {
    // The dot keeps "arm" from taking in the tracks of "armLeft". As the map is sorted, the tracks
    // of the original lie side by side from `lower_bound` on.
    const auto beginning = original + ".";
    for (auto it = tracks.lower_bound(beginning); it != tracks.end() && it->first.starts_with(beginning); ++it) {
      const auto target = name + it->first.substr(original.size());
      // Looks at the written tracks alone, so those added here for one likeness do not serve as
      // the source of another.
      if (tracks.contains(target)) continue;
      addTimeline(animation, target, target.ends_with(".show") ? shownBy(name, original, it->second) : it->second);
    }
  }
}

std::shared_ptr<const Animation> SkeletonReader::build(const std::string& name) {
  const auto& source = written(name);
  place_ = "animation \"" + name + "\"";
  auto animation = std::make_shared<Animation>();
  animation->name = name;
  animation->events = source.events;
  for (auto& [target, track] : source.tracks) {
    // An empty track, left by keys that could not be read, has no last key to take a time from.
    if (track.empty()) continue;
    addTimeline(*animation, target, track);
    animation->length = std::max(animation->length, track.back().time);
  }
  addLikenesses(*animation, source.tracks);
  if (!source.events.empty()) animation->length = std::max(animation->length, source.events.back().time);
  // A written length goes before the time of the last key or event, whether it is shorter or
  // longer. The last key at 0.6 with a length of 1 holds its pose for another 0.4 seconds.
  if (source.length >= 0) animation->length = source.length;
  return animation;
}

void SkeletonReader::addTimeline(Animation& animation, const std::string& target, const Track& track) {
  if (target == "order") {
    for (auto& key : track) {
      OrderKey order{key.time, {}};
      for (auto& slot : key.value.items()) order.slots.push_back(data_->slot(slot.text()));
      if (std::count(order.slots.begin(), order.slots.end(), -1)) return complain("\"order\" names an unknown slot");
      animation.orders.push_back(std::move(order));
    }
    return;
  }
  // The last dot divides, so names of bones and slots may contain dots.
  const auto dot = target.rfind('.');
  const auto name = target.substr(0, dot), kind = dot == std::string::npos ? "" : target.substr(dot + 1);
  const bool ofSlot = kind == "show" || kind == "colour";
  const int index = ofSlot ? data_->slot(name) : data_->bone(name);
  if (index < 0) return complain("there is no " + std::string(ofSlot ? "slot" : "bone") + " \"" + name + "\"");
  if (kind == "show") {
    AttachmentTimeline timeline{index, {}};
    // "-" stands for no picture, which `Skeleton::setAttachment` knows as an empty name.
    for (auto& key : track) timeline.keys.push_back({key.time, key.value.text() == "-" ? "" : key.value.text()});
    animation.attachments.push_back(std::move(timeline));
    return;
  }
  static const std::map<std::string, Channel> channels{
      {"move", Channel::Position}, {"turn", Channel::Rotation}, {"scale", Channel::Scale}, {"colour", Channel::Colour}};
  const auto channel = channels.find(kind);
  if (channel == channels.end()) return complain("\"" + target + "\" does not end in .move, .turn, .scale, .show or .colour");
  Timeline timeline{channel->second, index, {}};
  for (auto& key : track) {
    // Components that a key leaves out change nothing: 1 for factors, 0 for offsets.
    auto value = toNumbers(key.value, glm::vec4(kind == "scale" || kind == "colour" ? 1 : 0));
    if (!value) {
      complain("\"" + target + "\" cannot be \"" + key.value.text() + "\"");
      continue;
    }
    const bool isOneNumber = key.value.isNumber() || (key.value.isText() && key.value.text().find(',') == std::string::npos);
    // `toNumbers` puts a single number into x alone, so "1.5" is spread to both axes here, while
    // "1.5,1" stays uneven.
    if (kind == "scale" && isOneNumber) value->y = value->x;
    timeline.keys.push_back({key.time, key.curve, *value});
  }
  // When none of the keys could be read, no timeline is added, so a timeline in the animation has
  // at least one key.
  if (!timeline.keys.empty()) animation.timelines.push_back(std::move(timeline));
}

}  // namespace engine
