/*
 * Walks through the sorted list from the front to the back and narrows the free part at each solid
 * bar it meets. `clip` then limits what is painted before the rearmost of these bars. Without bars
 * `first_` stays 0, so that items keep their own clips.
 */
#include "engine/draw/FilmBars.h"

#include <cmath>

namespace engine {
namespace {

bool isPlainRectangle(const DrawList& list, const DrawList::Item& item, Rect area) {
  if (item.picture.handle || item.material || !item.picture.isSolid || item.clip || item.indexCount != 6) return false;
  const auto at = [&](unsigned i) { return list.vertices()[list.indices()[item.firstIndex + i]].position; };
  const auto isOpposite = [&](unsigned a, unsigned b) { return glm::abs(at(a) - at(b)) == area.size(); };
  // Both diagonals must span the whole box, and the two triangles must share one of them.
  return isOpposite(0, 2) && isOpposite(1, 5) && at(0) == at(3) && at(2) == at(4);
}

}  // namespace

FilmBars::FilmBars(const DrawList& list, glm::vec2 pixels, const glm::mat4& view) : pixels_(pixels), free_{0, 0, pixels.x, pixels.y} {
  const auto inPixels = [&](glm::vec2 at) { return (glm::vec2(view * glm::vec4(at, 0, 1)) + 1.0f) / 2.0f * pixels; };
  for (std::size_t place = list.order().size(); place-- > 0;) {
    const auto& item = list.items()[list.order()[place]];
    if (item.picture.handle || item.material) continue;
    const auto area = list.areaOf(item);
    if (isPlainRectangle(list, item, area) && cut(Rect::between(inPixels(area.lower()), inPixels(area.upper())))) first_ = place;
  }
}

bool FilmBars::cut(Rect bar) {
  const auto lower = free_.lower(), upper = free_.upper();
  if (bar.x > 0 || bar.upper().x < pixels_.x || bar.upper().y <= lower.y || bar.y >= upper.y) return false;
  // Rounds towards the bar, so that a pixel it covers only in part is still painted behind it: a
  // bar up to 10.6 leaves the part from 10.
  if (bar.y <= lower.y)
    free_ = Rect::between({0, std::min(std::floor(bar.upper().y), upper.y)}, upper);
  else if (bar.upper().y >= upper.y)
    free_ = Rect::between(lower, {upper.x, std::max(std::ceil(bar.y), lower.y)});
  else
    return false;
  return true;
}

// Two clips combine to the area they share.
std::optional<Rect> FilmBars::clip(std::size_t place, const std::optional<Rect>& own) const {
  if (place >= first_) return own;
  return own ? own->intersection(free_) : free_;
}

}  // namespace engine
