#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/SpriteRenderer.h"
#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// What both kinds of leaves that crumble have in common: they pass through a row of pictures, and hold nobody in the last.
class BreakingPlatform : public BasePlatform {
 public:
  Curve collapseTime = Curve::linear(0, 0, 1, 1);  // how far it is broken after so many seconds
  Ref<SpriteRenderer> spriteRenderer;
  std::vector<std::shared_ptr<Sprite>> collapse;  // the whole leaf first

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
