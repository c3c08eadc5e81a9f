#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// Lets the icons of collected items fly to their buttons or bars on the screen. An item counts once its icon has arrived. This
// component sits on the part of the canvas over which the icons fly.
class FlyingIcons : public Component {
 public:
  Ref<SceneObject> movingUIPrefab;  // an image
  SoundItem visualItemCollectedToBarSound;

  // `from` is a world position; `to` may move during the flight. With a `siblingIndex` of -1 the icon flies in front.
  void Fly(std::shared_ptr<Sprite> sprite, glm::vec3 from, Ref<UiRect> to, std::function<void()> onArrival, int siblingIndex = -1);
  bool AreMoving() const { return !flights.empty(); }
  void Pause(bool pause);

  void onCreated() override;
  static void describe(Type<FlyingIcons>& type);

 private:
  using Flight = std::shared_ptr<Tween>;  // holds the running step: growing, flying or shrinking
  void Land(const Flight& flight, Ref<SceneObject> icon, const std::function<void()>& onArrival);

  std::vector<Flight> flights;
};

}  // namespace nibbets
