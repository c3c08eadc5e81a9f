#include "engine/navigation/NavAgent.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/navigation/NavMesh.h"

namespace engine {
namespace {

constexpr float kSnap = 2.5f;     // the greatest distance at which an agent is put onto the mesh when it is enabled
constexpr float kBeside = 0.25f;  // an agent at this distance from the mesh still counts as on it
constexpr float kAbove = 2;
constexpr float kWarp = 1;
constexpr float kPathStart = 1;
constexpr float kSame = 1e-3f;
constexpr float kPersonalSpace = 1.5f;
constexpr float kGivingWay = 0.4f;  // the share of its speed that an agent keeps behind another one, so that none waits for ever

Static<std::vector<NavAgent*>> agents;

float flatDistance(glm::vec3 a, glm::vec3 b) { return std::hypot(a.x - b.x, a.z - b.z); }

}  // namespace

void NavAgent::setPriority(int priority) { priority_ = std::clamp(priority, 0, 99); }

void NavAgent::onEnabled() {
  agents->push_back(this);
  if (const auto near = NavMesh::sample(transform->position(), kSnap)) transform->setPosition(near->point);
}

void NavAgent::onDisabled() {
  std::erase(*agents, this);
  resetPath();
}

bool NavAgent::isOnMesh() const {
  if (!isActive()) return false;
  const auto place = transform->position();
  const auto near = NavMesh::sample(place, kAbove);
  return near && flatDistance(near->point, place) <= kBeside;
}

bool NavAgent::calcPath(glm::vec3 point, NavPath& path) const {
  if (!isActive()) throw std::logic_error("a disabled agent looks for a path");
  if (!isOnMesh()) throw std::logic_error("an agent off the navigation mesh looks for a path");
  path = NavMesh::findPath(transform->position(), point);
  return path.status != NavPathStatus::Invalid;
}

bool NavAgent::setPath(const NavPath& path) {
  if (path.status != NavPathStatus::Complete || path.corners.empty() || !isOnMesh()) return false;
  if (flatDistance(path.corners.front(), transform->position()) > kPathStart) return false;
  goal_ = path.corners.back();
  arrived_ = false;
  way_ = {};
  findWayAnew();
  if (hasPath() && way_.status == NavPathStatus::Complete) return true;
  resetPath();
  return false;
}

void NavAgent::resetPath() {
  way_ = {};
  stand();
}

void NavAgent::stand() {
  pace_ = 0;
  velocity_ = desiredVelocity_ = glm::vec3(0);
}

bool NavAgent::warp(glm::vec3 point) {
  if (!isActive()) return false;
  const auto near = NavMesh::sample(point, kWarp);
  if (!near) return false;
  resetPath();
  transform->setPosition(flatDistance(near->point, point) < kSame ? point : near->point);
  return true;
}

glm::vec3 NavAgent::destination() const { return hasPath() ? way_.corners.back() : transform->position(); }
glm::vec3 NavAgent::steeringTarget() const { return hasPath() ? way_.corners.front() : transform->position(); }

float NavAgent::remaining() const {
  float length = 0;
  auto from = transform->position();
  for (auto& corner : way_.corners) {
    length += glm::length(corner - from);
    from = corner;
  }
  return length;
}

// Finds a new way to the goal. If there is none, the agent stands still and keeps its last way, so that `destination`
// still tells where it was going.
void NavAgent::findWayAnew() {
  place_ = transform->position();
  meshVersion_ = NavMesh::version();
  auto way = isOnMesh() ? NavMesh::findPath(place_, goal_) : NavPath();
  if (way.corners.empty()) {
    way_.status = NavPathStatus::Partial;
    return stand();
  }
  if (way.corners.size() > 1) way.corners.erase(way.corners.begin());  // the first corner is the agent's own place
  way_ = std::move(way);
}

void NavAgent::walk(float seconds) {
  if (!hasPath() || seconds <= 0) return;
  if (transform->position() != place_ || NavMesh::version() != meshVersion_) findWayAnew();
  if (!isOnMesh()) return stand();

  // An agent comes to rest at half the stopping distance, and then stays where it is until it is pushed out of the
  // whole stopping distance.
  const auto left = remaining() - stoppingDistance / 2;
  arrived_ = left <= 0 || (arrived_ && remaining() < stoppingDistance);
  if (arrived_) return stand();

  const auto direction = glm::normalize(steeringTarget() - place_);
  const auto braking = std::sqrt(2 * acceleration * left);
  const auto wanted = std::min(speed * rightOfWay(direction), braking);
  if (velocity_ != glm::vec3(0)) pace_ *= std::max(glm::dot(glm::normalize(velocity_), direction), 0.0f);
  pace_ = std::min(pace_ + std::clamp(wanted - pace_, -acceleration * seconds, acceleration * seconds), braking);
  desiredVelocity_ = direction * wanted;
  velocity_ = direction * pace_;
  if (updateRotation) transform->setEuler({0, glm::degrees(std::atan2(direction.x, direction.z)), 0});
  if (!updatePosition) return;
  transform->setPosition(advance(place_, std::min(pace_ * seconds, left)));
  place_ = transform->position();
}

glm::vec3 NavAgent::advance(glm::vec3 place, float distance) {
  auto& corners = way_.corners;
  for (;;) {
    const auto way = corners.front() - place;
    const auto length = glm::length(way);
    if (length > distance) return NavMesh::onFloor(place + way * (distance / length));
    place = corners.front();
    distance -= length;
    if (corners.size() == 1) return place;
    corners.erase(corners.begin());
  }
}

// The share of its speed at which the agent may walk: less than 1 behind another agent that is close ahead and goes
// first.
float NavAgent::rightOfWay(glm::vec3 direction) const {
  for (auto* other : *agents) {
    if (other == this || other->velocity_ == glm::vec3(0)) continue;
    if (std::pair(other->priority_, other->id()) > std::pair(priority_, id())) continue;
    const auto way = other->transform->position() - place_;
    if (glm::length(way) < kPersonalSpace && glm::dot(way, direction) > 0) return kGivingWay;
  }
  return 1;
}

void NavAgent::walkAll() {
  for (auto* agent : *agents) agent->walk(Time::delta());
}

void NavAgent::describe(Type<NavAgent>& type) {
  type.field("speed", &NavAgent::speed)
      .field("acceleration", &NavAgent::acceleration)
      .field("stoppingDistance", &NavAgent::stoppingDistance)
      .field("updatePosition", &NavAgent::updatePosition)
      .field("updateRotation", &NavAgent::updateRotation)
      .property("priority", &NavAgent::priority, &NavAgent::setPriority);
}

}  // namespace engine
