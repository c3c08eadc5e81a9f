#pragma once

#include "engine/ads/AdPuppet.h"
#include "engine/types/Rect.h"

namespace engine {

// The little play on the card of an advertisement, which says without words how long it still takes: somebody carries a
// parcel to a friend, one mark after the other lights up on the way, and when the time is up the parcel opens.
class AdStage {
 public:
  explicit AdStage(int turn);

  // `share`: of the time, 0 to 1. `seconds`: since the last call.
  void draw(DrawList& list, glm::vec2 screen, float share, float seconds);
  const AdPlay& play() const { return play_; }

  // A picture in its own shape, so high, turned about its middle.
  static void drawPicture(DrawList& list, const std::shared_ptr<Sprite>& picture, glm::vec2 middle, float height, glm::vec4 colour = glm::vec4(1),
                          float degrees = 0);

 private:
  enum class Scene { Walk, HandOver, Party };
  void follow(Scene scene);
  void drawScenery(DrawList& list) const;
  void drawWay(DrawList& list, float share) const;
  void drawParcel(DrawList& list, float share);
  void drawSurprise(DrawList& list, glm::vec2 from) const;
  float along(float share) const;  // where the carrier is, from left to right

  AdPlay play_;
  AdPuppet carrier_, friend_;
  Scene scene_ = Scene::Walk;
  float party_ = 0;  // seconds since the parcel has opened
  glm::vec2 screen_{1};
  float ground_ = 0, size_ = 0;  // where they stand, and how tall they are
};

}  // namespace engine
