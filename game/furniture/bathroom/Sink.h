#pragma once

#include "game/creatures/bodies/AttachmentData.h"
#include "game/furniture/SoloItem.h"

namespace nibbets {

struct SinkSlot : Slot {
  static void describe(Type<SinkSlot>& type) { type.base<Slot>(); }
};

// The kitchen sink, in which grown-ups wash themselves with much splashing.
class Sink : public SoloItem {
 public:
  SinkSlot sinkSlot;
  std::string soundKey1, soundKey2;  // one for each of the two washing movements

  void ActivateSink(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content

  void onCreated() override;
  static void describe(Type<Sink>& type);

 protected:
  Way WayInto(const Slot& slot) const override;
  void TidyUp(const Stay& stay) override;  // takes the water drops off
  void End(const Stay& stay, bool success) override;

 private:
  void Wash(const Stay& stay);

  bool hasWashed = false;  // whether the present creature has begun to wash
};

}  // namespace nibbets
