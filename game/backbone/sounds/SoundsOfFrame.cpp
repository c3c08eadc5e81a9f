/*
 * Grades sounds that begin in the same frame by how near they are, and empties its record when the
 * frame count changes.
 */
#include "game/backbone/sounds/SoundsOfFrame.h"

#include "engine/draw/Camera.h"

namespace nibbets {
namespace {

float Nearness(const AudioSource& source) {
  const auto camera = Camera::main();
  if (source.spatialBlend == 0 || source.rolloff.keys().empty() || !camera) return 1;
  return source.rolloff.at(glm::distance(source.transform->position(), camera->transform->position()));
}

}  // namespace

bool SoundsOfFrame::Begin(const AudioSource& source, const AudioClip& clip) {
  if (frame != Time::frameCount()) nearest->clear();
  frame = Time::frameCount();
  const float nearness = Nearness(source);
  const auto [known, isFirst] = nearest->try_emplace({&clip, source.group.get()}, nearness);
  // After a start at 0.5, another at 0.4 is refused, while one at 0.9 passes and raises the mark.
  if (!isFirst && nearness <= known->second) return false;
  known->second = nearness;
  return true;
}

}  // namespace nibbets
