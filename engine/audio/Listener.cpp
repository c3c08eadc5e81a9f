/*
 * Holds the overall volume and the main camera's last place and reach, from which AudioSource
 * works out its volume and pan.
 */
#include "engine/audio/Listener.h"

#include "engine/core/Static.h"
#include "engine/draw/Camera.h"

namespace engine {
namespace {

struct State {
  float volume = 1;
  glm::vec3 position{0, 0, -10};
  float reach = 10;
};
Static<State> state;

}  // namespace

// Negative values and not a number fail the comparison and give 0.
void Listener::setVolume(float volume) { state->volume = volume > 0 ? std::min(volume, 1.0f) : 0; }
float Listener::volume() { return state->volume; }
glm::vec3 Listener::position() { return state->position; }
float Listener::reach() { return state->reach; }

void Listener::followCamera() {
  const auto camera = Camera::main();
  if (!camera) return;
  state->position = camera->transform->position();
  // AudioSource divides by the reach, so it must stay above 0.
  state->reach = std::max(camera->size * camera->aspect(), 0.1f);
}

}  // namespace engine
