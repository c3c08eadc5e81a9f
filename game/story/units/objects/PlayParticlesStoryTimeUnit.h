#pragma once

#include "engine/draw/ParticleSystem.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Lets something sprinkle, or come to rest: what flies already lands by itself.
class PlayParticlesStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Particles = valueInput<Ref<ParticleSystem>>("Particles");
    On = valueInput<bool>("On/Off", true);
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto particles = Particles(flow);
    On(flow) ? particles->play() : particles->stop();
    return OnComplete;
  }
  ValueInput<Ref<ParticleSystem>> Particles;
  ValueInput<bool> On;
};

}  // namespace nibbets
