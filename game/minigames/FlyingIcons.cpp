/*
 * Takes an icon through three chained tweens: it grows for 0.1 seconds, flies for 0.7 and shrinks
 * for 0.1. The three steps share one entry of `flights`, so `Pause` reaches whichever step is
 * running, and `AreMoving` stays true until the icon has shrunk away.
 */
#include "game/minigames/FlyingIcons.h"

#include "engine/motion/TweenMaker.h"
#include "engine/ui/Image.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {
namespace {

constexpr float kShortestPause = 0.3f;  // seconds between two sounds of arriving icons
constexpr float kGrowSeconds = 0.1f, kFlySeconds = 0.7f;

}  // namespace

void FlyingIcons::onCreated() { visualItemCollectedToBarSound.minDelay = kShortestPause; }

void FlyingIcons::Fly(std::shared_ptr<Sprite> sprite, glm::vec3 from, Ref<UiRect> to, std::function<void()> onArrival, int siblingIndex) {
  const auto icon = instantiate(movingUIPrefab, Ref<Transform>(transform));
  icon->get<Image>()->setSprite(std::move(sprite));
  icon->transform->setSiblingIndex(siblingIndex);
  icon->transform->setPosition(from);
  icon->transform->setLocalScale(glm::vec3(0));
  // The callbacks share this pointer and put the next step into the same tween object, so they
  // keep working while other icons are added to `flights` or leave it.
  const auto flight = flights.emplace_back(std::make_shared<Tween>());
  *flight = tween(icon).scaleTo(1, kGrowSeconds).ease(Ease::InExpo).onComplete([=, this] {
    *flight =
        tween(icon).moveTo(Ref<Transform>(to->transform), kFlySeconds).ease(Ease::InOutSine).onComplete([=, this] { Land(flight, icon, onArrival); });
  });
}

void FlyingIcons::Land(const Flight& flight, Ref<SceneObject> icon, const std::function<void()>& onArrival) {
  // The callback may be empty. It runs before the shrinking, so `AreMoving` is still true inside
  // it.
  if (onArrival) onArrival();
  SoundManager::Play(&visualItemCollectedToBarSound);
  *flight = tween(icon).scaleTo(0.0f, kGrowSeconds).ease(Ease::InExpo).onComplete([this, flight, icon] {
    std::erase(flights, flight);
    destroy(icon);
  });
}

void FlyingIcons::Pause(bool pause) {
  for (auto& flight : flights)
    if (pause)
      flight->pause();
    else
      flight->resume();
}

void FlyingIcons::describe(Type<FlyingIcons>& type) {
  type.field("movingUIPrefab", &FlyingIcons::movingUIPrefab).field("visualItemCollectedToBarSound", &FlyingIcons::visualItemCollectedToBarSound);
}

}  // namespace nibbets
