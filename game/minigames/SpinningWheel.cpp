/*
 * Builds the slices clockwise from the top and spins the arrow to a random place among them. The
 * winner is settled by `Roll` before the arrow moves; the tween only shows it, then reports the
 * slice's index.
 */
#include "game/minigames/SpinningWheel.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {
namespace {
constexpr float kSpinSeconds = 3;
}

// The first slice has its middle at the top.
void SpinningWheel::SetUp(std::vector<WheelPartData> parts) {
  data = std::move(parts);
  float start = FirstEdge();
  for (auto& part : data) {
    wheelParts.push_back(instantiate(partPrefab, Ref<Transform>(transform))->get<SpinningWheelPart>());
    wheelParts.back()->InitData(part, start);
    start += part.amount;
  }
  // The slices were added after the arrow, so it is moved back to the end of the children.
  arrow->transform->setSiblingIndex(static_cast<int>(transform->children().size()) - 1);
}

float SpinningWheel::FirstEdge() const { return data.empty() ? 0 : -0.5f * data.front().amount; }

// The slices' amounts may add up to a little less than 1; the rest counts as part of the last slice.
SpinningWheel::Stop SpinningWheel::Roll() const {
  const float roll = Random::range(0.f, 1.f);
  std::size_t part = 0;
  float before = 0;
  while (part + 1 < data.size() && roll >= before + data[part].amount) {
    before += data[part].amount;
    ++part;
  }
  const float amount = data[part].amount;
  // With slices of 0.25 and 0.75, a roll of 0.26 falls 0.01 into the second; the padding lifts
  // that to 0.075, so the place is 0.325.
  const float share = std::clamp((roll - before) / amount, PREFERRED_EDGE_PADDING_PERCENTAGE, 1 - PREFERRED_EDGE_PADDING_PERCENTAGE);
  const float inside = std::max(MIN_EDGE_PADDING_ABSOLUTE, std::min(share * amount, amount - MIN_EDGE_PADDING_ABSOLUTE));
  return {part, before + inside};
}

void SpinningWheel::StartSpin(std::function<void(std::size_t)> onSpinEnd) {
  if (data.empty()) return;
  const auto stop = Roll();
  // `FirstEdge` is zero or negative, and the extra turn makes up for it. In the example above: 7 +
  // 1 - 0.125 + 0.325 = 8.2 turns.
  const float turns = SPIN_CYCLES + 1 + FirstEdge() + stop.place;
  // The turns are counted from the top, so the arrow must not start where the last spin ended.
  arrow->transform->setLocalRotation(glm::quat(1, 0, 0, 0));
  SoundManager::Play(&spinningSound);
  tween(arrow).turnBy(-360 * turns, kSpinSeconds).ease(Ease::OutQuart).onComplete([stop, onSpinEnd = std::move(onSpinEnd)] { onSpinEnd(stop.part); });
}

void SpinningWheel::describe(Type<SpinningWheel>& type) {
  type.field("arrow", &SpinningWheel::arrow).field("partPrefab", &SpinningWheel::partPrefab).field("spinningSound", &SpinningWheel::spinningSound);
}

}  // namespace nibbets
