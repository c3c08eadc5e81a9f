#pragma once

#include "engine/ui/UiRect.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/SpinningWheelPart.h"

namespace nibbets {

// A wheel of prizes with an arrow that spins and stops at a random one. The larger a slice, the more often it wins.
class SpinningWheel : public Component {
 public:
  // The arrow never stops close to an edge, where it would be unclear which slice has won.
  static constexpr float PREFERRED_EDGE_PADDING_PERCENTAGE = 0.1f;  // part of a slice
  static constexpr float MIN_EDGE_PADDING_ABSOLUTE = 0.03f;         // part of a turn
  static constexpr int SPIN_CYCLES = 7;                             // whole turns before the arrow goes on to its slice

  Ref<UiRect> arrow;  // its picture points up
  Ref<SceneObject> partPrefab;
  SoundItem spinningSound;

  template <class Part>
  void SetupWheelParts(const std::vector<Part>& parts) {  // does nothing after the first call
    if (wheelParts.empty()) SetUp({parts.begin(), parts.end()});
  }
  void StartSpin(std::function<void(std::size_t part)> onSpinEnd);
  Ref<SpinningWheelPart> Part(std::size_t index) const { return wheelParts.at(index); }
  static void describe(Type<SpinningWheel>& type);

 private:
  struct Stop {
    std::size_t part;
    float place;  // where the arrow stops, in turns from the start of the first slice
  };
  void SetUp(std::vector<WheelPartData> parts);
  float FirstEdge() const;  // where the first slice begins, in turns from the top
  Stop Roll() const;

  std::vector<WheelPartData> data;
  std::vector<Ref<SpinningWheelPart>> wheelParts;
};

}  // namespace nibbets
