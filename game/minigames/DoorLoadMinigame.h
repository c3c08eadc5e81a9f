#pragma once

#include "engine/draw/Renderer.h"
#include "framework/Prelude.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// A door of the house behind which a mini-game begins.
class DoorLoadMinigame : public Component {
 public:
  Minigame minigame = Minigame::PetsRacing;
  Ref<Renderer> renderer;

  void onCreated() override;
  static void describe(Type<DoorLoadMinigame>& type) { type.field("minigame", &DoorLoadMinigame::minigame).field("renderer", &DoorLoadMinigame::renderer); }
};

}  // namespace nibbets
