/*
 * Answers questions by name about the shared description of a skeleton, and turns references to
 * its animations into text and back. Lookups of bones, slots and skins just report a miss by -1 or
 * null, while `animation` tells of it and hands out a substitute. All complaints meet in
 * `tellUnknown`, where one switch for the whole program decides between logging and throwing.
 */
#include "engine/skeleton/SkeletonData.h"

#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/data/Resources.h"
#include "engine/skeleton/SkeletonReader.h"

namespace engine {
namespace {

Static<bool> throwsForUnknown{false};

template <class Parts>
int indexOf(const Parts& parts, const std::string& name) {
  // Searches from the front, so the first of several equal names wins.
  for (std::size_t i = 0; i < parts.size(); ++i)
    if (parts[i].name == name) return static_cast<int>(i);
  return -1;
}

}  // namespace

std::shared_ptr<SkeletonData> SkeletonData::load(const std::string& file) { return SkeletonReader(file).read(); }
int SkeletonData::bone(const std::string& wanted) const { return indexOf(bones, wanted); }
int SkeletonData::slot(const std::string& wanted) const { return indexOf(slots, wanted); }

std::shared_ptr<Skin> SkeletonData::skin(const std::string& wanted) const {
  for (auto& skin : skins)
    if (skin->name == wanted) return skin;
  return nullptr;
}

std::shared_ptr<const Animation> SkeletonData::animation(const std::string& wanted) const {
  if (const auto found = animations.find(wanted); found != animations.end()) return found->second;
  tellUnknown("animation", wanted);
  // Reached when misses are logged and not thrown. The substitute bears the wanted name and is not
  // stored, so each further miss is told again and makes a new one.
  auto empty = std::make_shared<Animation>();
  empty->name = wanted;
  return empty;
}

void SkeletonData::throwForUnknown(bool on) { throwsForUnknown = on; }

void SkeletonData::tellUnknown(const std::string& kind, const std::string& wanted) const {
  const auto text = "The skeleton \"" + name + "\" has no " + kind + " \"" + wanted + "\"";
  if (*throwsForUnknown) throw std::invalid_argument(text);
  Log::error(text);
}

AnimationReference AnimationReference::fromJson(const Json& json) {
  const auto& text = json.text();
  // The first colon divides: "a:b:c" is the animation "b:c" of "a". Without a colon the whole text
  // names the skeleton and the animation stays empty, as `substr` with npos runs to the end.
  const auto colon = text.find(':');
  AnimationReference reference{Resources::load<SkeletonData>(text.substr(0, colon)), colon == std::string::npos ? "" : text.substr(colon + 1)};
  if (!reference.skeleton && !text.empty()) Log::error("There is no skeleton for \"" + text + "\"");
  return reference;
}

Json AnimationReference::toJson() const { return skeleton ? skeleton->name + ":" + animation : std::string(); }

}  // namespace engine
