#pragma once

#include "game/house/places/HouseFloor.h"

namespace nibbets {

// Keeps a shadow on the floor under the object that it follows, and removes the shadow together with that object.
class ShadowController : public Component {
 public:
  static constexpr const char* SHADOW_NAME_SUFFIX = "_Shadow";
  Ref<Transform> transformToFollow;

  void Init(Ref<Transform> followed, const std::string& name) {
    object->name = name + SHADOW_NAME_SUFFIX;
    transformToFollow = followed;
    initialised = true;
  }
  void onFrame() override {
    if (!initialised) return;
    if (!transformToFollow) return destroy(Ref<SceneObject>(object));
    const auto place = transformToFollow->position();
    transform->setPosition({place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z});
    transform->setRotation({1, 0, 0, 0});
  }

 private:
  bool initialised = false;
};

}  // namespace nibbets
