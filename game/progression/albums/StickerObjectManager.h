#pragma once

#include "framework/Prelude.h"
#include "game/progression/albums/StickerParameterSO.h"

namespace nibbets {

// Finds the sticker that belongs to a creature. Survives changes of the scene, so that mini-games can use it, too.
class StickerObjectManager : public Component {
 public:
  static inline Single<StickerObjectManager> Instance;
  std::vector<Ref<StickerParameterSO>> stickerList;

  Ref<StickerParameterSO> GetAnimalSticker(const std::string& animalKey) const {
    for (auto& sticker : stickerList)
      if (sticker->unlockRequirement == UnlockRequirement::Animal && sticker->key == animalKey) return sticker;
    return {};
  }

  void onCreated() override {
    if (Instance.claim(this, Duplicate::RemoveComponent)) object->surviveSceneChanges();
  }
  static void describe(Type<StickerObjectManager>& type) { type.field("stickerList", &StickerObjectManager::stickerList); }
};

}  // namespace nibbets
