#pragma once

#include "framework/Prelude.h"
#include "game/progression/albums/StickerParameterSO.h"

namespace nibbets {

// Knows which sticker a creature brings, in every scene.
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
