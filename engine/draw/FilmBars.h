#pragma once

#include "engine/draw/DrawList.h"

namespace engine {

// Finds solid bars across the whole picture at its upper and lower edge, as in films, or a cover that hides all of
// it. Items behind them need not be drawn.
class FilmBars {
 public:
  // `list` is sorted; `view` maps the world to -1…1 across a picture of `pixels`.
  FilmBars(const DrawList& list, glm::vec2 pixels, const glm::mat4& view);
  // The clip of the item at `place` in painting order: its own one, and for items behind the bars also the part
  // between them.
  std::optional<Rect> clip(std::size_t place, const std::optional<Rect>& own) const;
  // True for the lowest bar in painting order: items before it are clipped and those after it are not, so they need
  // separate draw calls.
  bool isEdge(std::size_t place) const { return place == first_; }

 private:
  bool cut(Rect bar);

  glm::vec2 pixels_;
  Rect free_;              // the part between the bars
  std::size_t first_ = 0;  // the lowest bar's place in painting order
};

}  // namespace engine
