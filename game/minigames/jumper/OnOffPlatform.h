#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/minigames/jumper/BasePlatform.h"

namespace nibbets::JumperV3 {

// A leaf that rolls up and out again at a fixed interval. The creature falls through while the leaf is rolled up.
class OnOffPlatform : public BasePlatform {
 public:
  std::vector<std::shared_ptr<Sprite>> sprites;  // first rolled out, then rolled up
  Ref<SpriteRenderer> spriteRenderer;
  float interval = 2;
  SoundItem rollUpSound, rollOutSound;
  bool isOn = true;

  void OnJumpOnPlatform() override;
  void SetPlatformInfo(std::shared_ptr<PlatformInfo> platformInfo) override;
  static void describe(Type<OnOffPlatform>& type);

 private:
  void Roll();
  RoutineHandle timer;
};

}  // namespace nibbets::JumperV3
