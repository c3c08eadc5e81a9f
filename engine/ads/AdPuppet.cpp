/*
 * Builds one animated character from an actor's description and draws it at a wanted height. The
 * constructor dresses and measures it; after that the owner calls `advance` with its own time step
 * before `draw` or `top`. Without a skeleton the puppet stays empty and its methods do nothing,
 * except that `top` returns the feet.
 */
#include "engine/ads/AdPuppet.h"

#include <glm/gtc/matrix_transform.hpp>

namespace engine {

AdPuppet::AdPuppet(const AdActor& actor, int turn) {
  if (!actor.skeleton) return;
  skeleton_ = std::make_shared<Skeleton>(actor.skeleton);
  const auto worn = std::make_shared<Skin>("worn");
  auto skins = actor.wears;
  // The look goes in first and the worn skins on top of it. With three looks, turn 5 uses index 2.
  if (!actor.looks.empty()) skins.insert(skins.begin(), actor.looks[static_cast<std::size_t>(turn) % actor.looks.size()]);
  for (auto& name : skins)
    if (const auto skin = actor.skeleton->skin(name)) worn->add(*skin);
  skeleton_->setSkin(worn);
  state_ = std::make_unique<AnimationState>(skeleton_);
  if (!actor.face.empty()) state_->set(1, actor.face, true);
  move(actor.stand);
  // Applies the standing pose without moving time, so that the bounds below measure it. The
  // minimum of 0.1 keeps `draw` and `top` from dividing by zero.
  advance(0);
  height_ = std::max(skeleton_->bounds().upper().y, 0.1f);
  hat_ = actor.skeleton->bone("hat");
}

void AdPuppet::move(const std::string& animation) {
  if (state_ && !animation.empty()) state_->set(0, animation, true);
}

void AdPuppet::advance(float seconds) {
  if (!state_) return;
  state_->advance(seconds);
  skeleton_->updateWorld();
}

void AdPuppet::draw(DrawList& list, glm::vec2 feet, float height) const {
  if (!skeleton_) return;
  const float scale = height / height_;
  const auto place = glm::scale(glm::translate(glm::mat4(1), {feet, 0}), {scale, scale, 1});
  skeleton_->draw(list, {}, place, glm::vec4(1), nullptr);
}

glm::vec2 AdPuppet::top(glm::vec2 feet, float height) const {
  if (!skeleton_) return feet;
  const float scale = height / height_;
  return feet + scale * (hat_ < 0 ? glm::vec2(0, height_) : skeleton_->bonePosition(hat_));
}

}  // namespace engine
