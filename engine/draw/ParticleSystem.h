#pragma once

#include <random>

#include "engine/data/Curve.h"
#include "engine/data/Gradient.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"

namespace engine {

// Where new particles appear. In circles and rings they fly away from the middle, else upwards.
enum class EmissionShape { Point, Circle, Ring, Box };

// Particles that appear at once, `time` seconds after the start of each round.
struct ParticleBurst {
  float time = 0;
  int count = 10;
  static void describe(Type<ParticleBurst>& type);
};

// Sprays small pictures: stars over a won prize, dust under a heavy object, soap bubbles. Ranges are written [from,
// to]. Each system has its own random numbers, so that particles never change the course of a seeded game.
class ParticleSystem : public Renderer {
 public:
  std::shared_ptr<Sprite> sprite;  // a main texture in the material replaces it
  float duration = 1;              // seconds of a round
  bool loops = false;
  bool playsWhenCreated = true;
  bool worldSpace = true;  // otherwise the particles move along with their object
  int most = 300;          // particles at one time

  float rate = 0;  // particles a second
  std::vector<ParticleBurst> bursts;
  EmissionShape shape = EmissionShape::Point;
  float radius = 0.5f;
  glm::vec2 shapeScale{1};
  float spread = 180;  // degrees to each side of upwards, for points and boxes

  glm::vec2 life{1, 1};  // seconds
  glm::vec2 speed{1, 1};
  float gravity = 0;  // gain of downward speed in a second
  glm::vec2 size{0.3f, 0.3f};
  Curve sizeOverLife = Curve::constant(1);
  glm::vec2 rotation{0, 0};  // degrees
  glm::vec2 spin{0, 0};      // degrees a second
  Gradient colourOverLife;

  // Both also apply to all systems below this one. After `stop` no new particles appear, and the living ones finish.
  void play();
  void stop();
  bool isPlaying() const { return emitting_ || !particles_.empty(); }
  std::size_t count() const { return particles_.size(); }

  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  Bounds bounds() const override;
  void draw(DrawList& list) override;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<ParticleSystem>& type);
  static void advanceAll();  // for the frame loop

 private:
  struct Particle {
    glm::vec3 position;
    glm::vec2 velocity;
    float age, life, size, rotation, spin;
  };
  void advance(float seconds);
  void emit(float seconds);
  void move(float seconds);
  void add();
  float between(glm::vec2 range);
  glm::vec3 worldPosition(const Particle& particle) const { return worldSpace ? particle.position : transform->toWorld(particle.position); }
  float drawnSize(const Particle& particle) const;
  float worldSize() const;  // the factor from the object's units to the world's
  glm::vec2 pull() const;   // acceleration by gravity

  std::vector<Particle> particles_;
  bool emitting_ = false;
  float time_ = 0;  // seconds since the present round began
  float owed_ = 0;  // the fraction of a particle that `rate` has not emitted yet
  std::minstd_rand chance_;
  glm::vec4 colour_{1};
};

}  // namespace engine
