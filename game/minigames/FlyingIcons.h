#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// Whatever a creature collects in a mini-game flies to its place on the screen, and counts once it has arrived. This sits
// on the part of the canvas over which the pictures fly.
class FlyingIcons : public Component {
 public:
  Ref<SceneObject> movingUIPrefab;  // an image
  SoundItem visualItemCollectedToBarSound;

  // From a place of the canvas's world to an element that may move. A place among the siblings of -1 leaves it in front.
  void Fly(std::shared_ptr<Sprite> sprite, glm::vec3 from, Ref<UiRect> to, std::function<void()> onArrival, int siblingIndex = -1);
  bool AreMoving() const { return !flights.empty(); }
  void Pause(bool pause);  // those that are on their way

  void onCreated() override;
  static void describe(Type<FlyingIcons>& type);

 private:
  using Flight = std::shared_ptr<Tween>;  // the step that runs now
  void Land(const Flight& flight, Ref<SceneObject> icon, const std::function<void()>& onArrival);

  std::vector<Flight> flights;
};

}  // namespace nibbets
