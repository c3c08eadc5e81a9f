/*
 * Simulates and draws particles on the processor. Enabled systems stand in `active`, and
 * `advanceAll` steps them by the frame's time: `move` ages the living particles and removes the
 * finished ones, then `emit` adds new ones through `add`. `worldSpace` decides whether particles
 * are stored in world or object coordinates, so `add`, `pull`, `bounds` and `draw` must agree on
 * it. `draw` and `bounds` change nothing and derive looks from each particle's age.
 */
#include "engine/draw/ParticleSystem.h"

#include <algorithm>
#include <numbers>

#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/data/Resources.h"
#include "engine/types/Type.h"

namespace engine {
namespace {
// Holds plain pointers: `onEnabled` adds a system and `onDisabled` must take it out again.
Static<std::vector<ParticleSystem*>> active;
}

// ---- Playing

void ParticleSystem::onCreated() {
  Renderer::onCreated();
  // Seeding with the id gives a system its own sequence, and the same one whenever the id is the
  // same.
  chance_.seed(static_cast<unsigned>(id()));
  chance_.discard(4);  // skips the first random numbers, which are similar for neighbouring seeds
}

void ParticleSystem::onEnabled() {
  Renderer::onEnabled();
  active->push_back(this);
  if (playsWhenCreated) play();
}

// Unlike `stop`, this removes the living particles at once.
void ParticleSystem::onDisabled() {
  std::erase(*active, this);
  particles_.clear();
  emitting_ = false;
  Renderer::onDisabled();
}

void ParticleSystem::play() {
  for (auto& system : object->getAllInChildren<ParticleSystem>()) {
    if (!system->isActive()) continue;
    // A system that is already emitting carries on with its round; others start a new one, without
    // a fraction left over from before.
    if (!system->emitting_) system->time_ = system->owed_ = 0;
    system->emitting_ = true;
  }
}

void ParticleSystem::stop() {
  for (auto& system : object->getAllInChildren<ParticleSystem>()) system->emitting_ = false;
}

void ParticleSystem::advanceAll() {
  // A copy, so that the loop stays valid even if `active` changes meanwhile.
  const auto systems = *active;
  for (auto* system : systems) system->advance(Time::delta());
}

void ParticleSystem::advance(float seconds) {
  // Moving comes first, so particles added in this step start at age 0 in the place where they
  // appeared.
  move(seconds);
  if (emitting_) emit(seconds);
}

// ---- Particles

float ParticleSystem::between(glm::vec2 range) {
  // Maps the generator's whole range to 0…1, then to the given range: a number from the middle
  // gives 4 for [2, 6].
  return glm::mix(range.x, range.y, static_cast<float>(chance_() - chance_.min()) / static_cast<float>(chance_.max() - chance_.min()));
}

// When a round ends within this step, the rest of the step counts for the next round.
void ParticleSystem::emit(float seconds) {
  // The lower limit keeps the loop below finite: with a length of 0 a looping system would take
  // steps of 0 seconds forever.
  const float length = std::max(duration, 0.01f);
  while (emitting_ && seconds > 0) {
    // With a round of 1 second, 0.9 already past and 0.25 to go, this step takes 0.1; a looping
    // system then spends 0.15 in the next round.
    const float before = time_, step = std::min(seconds, length - before);
    time_ += step;
    seconds -= step;
    // A burst belongs to the step that contains its time, counting the step's start but not its
    // end, so neighbouring steps cannot both fire it.
    for (auto& burst : bursts)
      for (int i = 0; i < burst.count && burst.time >= before && burst.time < time_; ++i) add();
    // At a rate of 30 a step of 0.05 seconds owes 1.5 particles: one appears and 0.5 is kept. The
    // next such step reaches 2 and adds two.
    for (owed_ += rate * step; owed_ >= 1; --owed_) add();
    if (time_ < length) continue;
    time_ = 0;
    emitting_ = loops;
  }
}

void ParticleSystem::add() {
  // Particles beyond the limit are lost, not postponed: `emit` counts them as emitted, so no
  // backlog bursts out later.
  if (static_cast<int>(particles_.size()) >= most) return;
  const float turn = between({0, 360}), tilt = between({-spread, spread});
  const float angle = glm::radians(shape == EmissionShape::Circle || shape == EmissionShape::Ring ? turn : 90 + tilt);
  const glm::vec2 direction(std::cos(angle), std::sin(angle));
  glm::vec2 place(0);
  if (shape == EmissionShape::Ring) place = direction * radius;
  // The square root spreads particles evenly over the disc. Half of them land within 0.71 of the
  // radius, which holds half of the area; without it they would crowd in the middle.
  if (shape == EmissionShape::Circle) place = direction * radius * std::sqrt(between({0, 1}));
  if (shape == EmissionShape::Box) place = {between({-radius, radius}), between({-radius, radius})};

  Particle particle{{place * shapeScale, 0}, direction * between(speed), 0, between(life), between(size), between(rotation), between(spin)};
  if (worldSpace) {
    const auto start = transform->toWorld(particle.position);
    // The difference of two transformed points cancels the object's position and leaves its turn
    // and scale in the velocity.
    particle.velocity = transform->toWorld(particle.position + glm::vec3(particle.velocity, 0)) - start;
    particle.position = start;
    particle.size *= worldSize();
  }
  particles_.push_back(particle);
}

float ParticleSystem::worldSize() const {
  const auto scale = glm::abs(transform->worldScale());
  // Particles are square, so the larger scale counts for both directions; `abs` keeps mirrored
  // objects from getting negative sizes.
  return std::max(scale.x, scale.y);
}

// Gravity in the space of the particles. It always points down in the world, however the object is turned.
glm::vec2 ParticleSystem::pull() const {
  if (worldSpace) return {0, -gravity * worldSize()};
  // Turning the world's downward pull back by the object's rotation cancels that rotation later.
  // For an object turned a quarter counter-clockwise it is (-gravity, 0).
  return glm::inverse(transform->rotation()) * glm::vec3(0, -gravity, 0);
}

void ParticleSystem::move(float seconds) {
  const auto faster = pull() * seconds;
  for (auto& particle : particles_) {
    particle.age += seconds;
    particle.velocity += faster;
    particle.position += glm::vec3(particle.velocity * seconds, 0);
    particle.rotation += particle.spin * seconds;
  }
  // After each step the survivors have an age below their life, which keeps the position in the
  // curves below 1.
  std::erase_if(particles_, [](auto& particle) { return particle.age >= particle.life; });
}

// ---- Looks

float ParticleSystem::drawnSize(const Particle& particle) const { return particle.size * sizeOverLife.at(particle.age / particle.life); }

Bounds ParticleSystem::bounds() const {
  if (particles_.empty()) return {transform->position(), transform->position()};
  // A square of size 1 reaches 0.71 from its middle at any rotation, so the bounds need no angles.
  // In world space `add` has already put the scale into the size.
  const float halfDiagonal = (worldSpace ? 1 : worldSize()) * std::numbers::sqrt2_v<float> / 2;
  Bounds bounds{worldPosition(particles_.front()), worldPosition(particles_.front())};
  for (auto& particle : particles_) {
    const auto place = worldPosition(particle);
    const glm::vec3 reach(glm::vec2(drawnSize(particle) * halfDiagonal), 0);
    bounds.include(place - reach);
    bounds.include(place + reach);
  }
  return bounds;
}

void ParticleSystem::draw(DrawList& list) {
  // `own` keeps the material's texture alive while the plain pointer below is in use.
  const auto own = sharedMaterial() ? sharedMaterial()->texture() : nullptr;
  const auto* texture = own.get();
  if (!texture && sprite) texture = sprite->texture.get();
  // A texture from the material is shown whole, the sprite's texture just in the part that `uv`
  // gives.
  const auto uv = own || !sprite ? Rect{0, 0, 1, 1} : sprite->uv();
  const auto tint = colour_ * materialColour();
  const glm::vec2 corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
  for (auto& particle : particles_) {
    const float half = drawnSize(particle) / 2, angle = glm::radians(particle.rotation);
    // `up` is `across` turned by a quarter: at angle 0 and half size 0.5 they are (0.5, 0) and (0,
    // 0.5).
    const glm::vec2 across(std::cos(angle) * half, std::sin(angle) * half), up(-across.y, across.x);
    const auto colour = glm::clamp(tint * colourOverLife.at(particle.age / particle.life), 0.0f, 1.0f);
    std::array<Vertex, 4> vertices;
    for (int i = 0; i < 4; ++i) {
      const auto side = corners[i] * 2.0f - 1.0f;
      const auto offset = glm::vec3(across * side.x + up * side.y, 0);
      // In object space the offset is transformed too, so the object's turn and scale also act on
      // the square.
      const auto place = worldSpace ? particle.position + offset : transform->toWorld(particle.position + offset);
      vertices[static_cast<std::size_t>(i)] = {glm::vec2(place), uv.at(corners[i]), corners[i], colour};
    }
    list.addQuad(sortKey(), vertices, texture, drawnMaterial());
  }
}

void ParticleBurst::describe(Type<ParticleBurst>& type) { type.field("time", &ParticleBurst::time).field("count", &ParticleBurst::count); }

void ParticleSystem::describe(Type<ParticleSystem>& type) {
  using Self = ParticleSystem;
  type.base<Renderer>();
  type.field("sprite", &Self::sprite).field("duration", &Self::duration).field("loops", &Self::loops);
  type.field("playsWhenCreated", &Self::playsWhenCreated).field("worldSpace", &Self::worldSpace).field("most", &Self::most);
  type.field("rate", &Self::rate).field("bursts", &Self::bursts).field("shape", &Self::shape).field("radius", &Self::radius);
  type.field("shapeScale", &Self::shapeScale).field("spread", &Self::spread).field("life", &Self::life).field("speed", &Self::speed);
  type.field("gravity", &Self::gravity).field("size", &Self::size).field("sizeOverLife", &Self::sizeOverLife);
  type.field("rotation", &Self::rotation).field("spin", &Self::spin).field("colourOverLife", &Self::colourOverLife);
  type.property("colour", &Self::colour, &Self::setColour).method("play", &Self::play).method("stop", &Self::stop);
}

}  // namespace engine
