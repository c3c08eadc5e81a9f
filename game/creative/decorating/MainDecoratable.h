#pragma once

#include "game/creative/decorating/DecoratableButton.h"
#include "game/creative/decorating/DecoratableSurface.h"
#include "game/house/rooms/RoomData.h"

namespace nibbets {

// A surface that the player chooses by one of its buttons: the wall or the floor of a room that is open.
class MainDecoratable : public DecoratableSurface {
 public:
  static constexpr float MIN_ACTIVE_AREA_OVERLAP = 0.1f;  // share of the surface that must lie in the open part of the house

  Ref<RoomData> roomData;  // if content names none, the room around the surface
  std::vector<glm::vec2> buttonLocalPositions;

  bool IsInActiveRoom() const;
  bool ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) override;
  void ApplyOverlayColor(glm::vec4 color) override;
  void EnableButtons(bool enable) override;

  void onCreated() override;
  static void describe(Type<MainDecoratable>& type);

 private:
  void ShowButton(std::size_t place);

  std::vector<Ref<DecoratableButton>> buttons;  // one for each of `buttonLocalPositions`, made on first use
};

}  // namespace nibbets
