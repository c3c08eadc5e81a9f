#pragma once

#include "engine/draw/ParticleSystem.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Starts a particle system, or stops it: particles that already fly still end their way.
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
    if (On(flow))
      particles->play();
    else
      particles->stop();
    return OnComplete;
  }
  ValueInput<Ref<ParticleSystem>> Particles;
  ValueInput<bool> On;
};

}  // namespace nibbets
