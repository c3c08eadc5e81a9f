/*
 * Holds the emoticon table behind a single instance that bubbles and emoticons reach from
 * anywhere.
 */
#pragma once

#include "game/creatures/talking/EmoticonManagerData.h"

namespace nibbets {

// Gives all scenes the table of emoticons.
class EmoticonManager : public Component {
 public:
  static inline Single<EmoticonManager> Instance;
  Ref<EmoticonManagerData> data;
  Ref<EmoticonManagerData> Data() const { return data; }

  void onCreated() override {
    // Only the instance that wins the claim is kept across scenes, and only if it has no parent.
    if (Instance.claim(this) && !transform->parent()) object->surviveSceneChanges();
  }
  static void describe(Type<EmoticonManager>& type) { type.field("data", &EmoticonManager::data); }
};

}  // namespace nibbets
