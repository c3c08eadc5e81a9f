/*
 * Runs a washing visit for one creature at a time. `ActivateSink` receives the creature and lets
 * it enter, `Wash` puts the drops on and plays a movement, and the end of that movement leads to
 * `Leave`. `hasWashed` carries the outcome from `Wash` to `End`.
 */
#include "game/furniture/bathroom/Sink.h"

#include "game/creatures/Animal.h"

namespace nibbets {
namespace {

constexpr const char* kWash = "ActivateSink";

const std::vector<AttachmentData>& Drops() {
  // Built once and shared by `Wash` and `TidyUp`, so that exactly the drops that were put on come
  // off again.
  static const std::vector<AttachmentData> drops{
      {"kitchen sink", "waterDrop", "waterDrop"}, {"kitchen sink", "waterDrop2", "waterDrop"}, {"kitchen sink", "waterDrop3", "waterDrop"}};
  return drops;
}

}  // namespace

void Sink::describe(Type<Sink>& type) {
  type.base<SoloItem>().field("sinkSlot", &Sink::sinkSlot).field("soundKey1", &Sink::soundKey1).field("soundKey2", &Sink::soundKey2);
  type.method(kWash, &Sink::ActivateSink);
}

void Sink::onCreated() {
  SoloItem::onCreated();
  Offer(kWash, sinkSlot);
}

SlotItem::Way Sink::WayInto(const Slot& slot) const {
  auto way = SoloItem::WayInto(slot);
  way.stepOut = 1;
  return way;
}

void Sink::ActivateSink(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kWash, false), animal, std::move(onComplete), [this](const Stay& stay) {
    // Cleared before the creature enters, or the wash of the previous visitor would count for this
    // one.
    hasWashed = false;
    Enter(stay, [this](const Stay& inside) { Wash(inside); });
  });
}

void Sink::Wash(const Stay& stay) {
  hasWashed = true;
  // One draw picks both movement and sound, so `soundKey1` belongs to the first movement and
  // `soundKey2` to the second.
  const bool isFirst = Random::range(0, 2) == 0;
  auto& animal = stay.Animal();
  for (auto& drop : Drops()) animal.ActivateAttachment(drop);
  animal.PlayAnimation(isFirst ? "interactions/bodyRightKitchenSink01" : "interactions/bodyRightKitchenSink02", false, TrackBody,
                       stay.WhileOn([this, stay] { Leave(stay); }));
  animal.PlaySound(isFirst ? soundKey1 : soundKey2);
}

void Sink::TidyUp(const Stay& stay) {
  for (auto& drop : Drops()) stay.Animal().DeactivateAttachment(drop);
}

// The visit only counts as a success if the creature has washed: one that is called away while it jumps in has not.
void Sink::End(const Stay& stay, bool success) {
  // A stay that is over is left alone, so a second call neither tidies up nor reports again.
  if (stay.IsOver()) return;
  TidyUp(stay);
  SoloItem::End(stay, success && hasWashed);
}

}  // namespace nibbets
