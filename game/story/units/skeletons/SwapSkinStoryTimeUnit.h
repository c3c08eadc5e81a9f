/*
 * Adds a skin name to `DressingUnit`, which decides whether the `Adult` changes its skin itself or
 * `StoryTimeManager` does it for a plain skeleton.
 */
#pragma once

#include "game/story/units/skeletons/DressingUnit.h"

namespace nibbets {

// Gives a skeleton another skin.
class SwapSkinStoryTimeUnit : public DressingUnit {
 public:
  void define() override {
    DressingUnit::define();
    SkinName = valueInput<std::string>("Skin Name", "");
  }

 private:
  void Dress(Flow& flow, Adult& adult) override { adult.SwapSkin(SkinName(flow)); }
  void Dress(Flow& flow, Ref<SkeletonRenderer> skeleton) override { StoryTimeManager::Instance->SwapSkin(skeleton, SkinName(flow)); }
  ValueInput<std::string> SkinName;
};

}  // namespace nibbets
