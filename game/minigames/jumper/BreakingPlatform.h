#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// Base of both kinds of breaking leaves: they pass through a row of pictures, and the creature falls through the last one.
class BreakingPlatform : public BasePlatform {
 public:
  Curve collapseTime = Curve::linear(0, 0, 1, 1);  // from seconds to the broken part of the leaf, 0 to 1
  Ref<SpriteRenderer> spriteRenderer;
  std::vector<std::shared_ptr<Sprite>> collapse;  // from the unbroken to the broken leaf

  void OnJumpOnPlatform() override;
  void SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) override;
  void onFrame() override;
  static void describe(Type<BreakingPlatform>& type);

 protected:
  virtual void BeginToBreak() { startBreak = true; }
  virtual void Collapse() = 0;
  int LastStage() const { return static_cast<int>(collapse.size()) - 1; }
  void ShowStage(int stage);

  bool startBreak = false;
  float timer = 0;

 private:
  int StageAt(float seconds) const { return static_cast<int>(collapseTime.at(seconds) * static_cast<float>(LastStage())); }
};

}  // namespace nibbets::JumperV3
