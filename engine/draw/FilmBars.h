#pragma once

#include "engine/draw/DrawList.h"

namespace engine {

// Solid bars across the whole picture at its upper and lower edge, as a film has them, or a cover that hides all of it. What
// lies behind them need not be drawn.
class FilmBars {
 public:
  // `list` is sorted; `view` turns places in the world into -1…1 across a picture of so many pixels.
  FilmBars(const DrawList& list, glm::vec2 pixels, const glm::mat4& view);
  // The part in which what is painted `place`th can be seen.
  std::optional<Rect> clip(std::size_t place, const std::optional<Rect>& own) const;
  // Whether it is the first that may be seen everywhere, and so cannot be drawn together with what comes before it.
  bool isEdge(std::size_t place) const { return place == first_; }

 private:
  bool cut(Rect bar);

  glm::vec2 pixels_;
  Rect free_;              // between the bars
  std::size_t first_ = 0;  // of the bars, in painting order
};

}  // namespace engine
