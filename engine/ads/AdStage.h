#pragma once

#include "engine/ads/AdPuppet.h"
#include "engine/types/Rect.h"

namespace engine {

// The little play on the card of an advertisement, which shows without words how much time is left: a character
// carries a parcel to a friend, one mark after the other lights up on the way, and when the time is up the parcel
// opens.
class AdStage {
 public:
  explicit AdStage(int turn);

  // `share` is the part of the advertisement's time that has passed, 0 to 1; `seconds` is the time since the last
  // call.
  void draw(DrawList& list, glm::vec2 screen, float share, float seconds);
  const AdPlay& play() const { return play_; }

  // Draws a picture in its own proportions, `height` tall and turned about its middle.
  static void drawPicture(DrawList& list, const std::shared_ptr<Sprite>& picture, glm::vec2 middle, float height, glm::vec4 colour = glm::vec4(1),
                          float degrees = 0);

 private:
  enum class Scene { Walk, HandOver, Party };
  void follow(Scene scene);
  void drawScenery(DrawList& list) const;
  void drawWay(DrawList& list, float share) const;
  void drawParcel(DrawList& list, float share);
  void drawSurprise(DrawList& list, glm::vec2 from) const;
  float along(float share) const;  // x of the carrier on the screen

  AdPlay play_;
  AdPuppet carrier_, friend_;
  Scene scene_ = Scene::Walk;
  float party_ = 0;  // seconds since the parcel opened
  glm::vec2 screen_{1};
  float ground_ = 0, size_ = 0;  // y of the characters' feet, and the carrier's height
};

}  // namespace engine
