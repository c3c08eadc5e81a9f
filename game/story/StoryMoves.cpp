/*
 * Runs each movement or fade as a coroutine that takes one step per frame. The public methods pack
 * start, target and curve into a function of the share of the time, and `Tween` calls it until the
 * time is up; `Fade` has its own loop over many renderers. `Run` starts them and keeps their
 * handles in `changePosCoroutines`, so that `StopMoving` can end them together.
 */
#include <algorithm>

#include "game/story/StoryStage.h"

// Moves, turns, scales and fades objects for stories.
namespace nibbets {
namespace {

// The way from one position, set of angles or scale to another. Each of the three numbers changes on its own.
struct Way {
  glm::vec3 start, target;
  Curve curve;

  // At the end the target is returned exactly, whatever value the curve ends on. Before that the
  // curve is held between 0 and 1, so it cannot overshoot: on the way from 0 to 8, a curve value
  // of 0.25 gives 2, and 1.3 gives 8.
  glm::vec3 at(float share) const { return share >= 1 ? target : glm::mix(start, target, std::clamp(curve.at(share), 0.0f, 1.0f)); }
};

glm::quat Turned(glm::vec3 euler) { return glm::quat(glm::radians(euler)); }

}  // namespace

void StoryStage::Run(Routine movement) {
  // Drops the handles of finished movements, or the list would grow with each new one.
  std::erase_if(changePosCoroutines, [](auto& other) { return !other.isRunning(); });
  changePosCoroutines.push_back(start(std::move(movement)));
}

void StoryStage::StopMoving() {
  for (auto& movement : std::exchange(changePosCoroutines, {})) movement.stop();
}

void StoryStage::ChangePosition(Ref<Transform> place, glm::vec3 startPos, glm::vec3 targetPos, const Curve& curve, float time,
                                Action onActionComplete, Progress onProgress) {
  // `Tween` waits a frame before its first step, so the object is put at the start now. Without
  // any time it stays where it is and jumps to the target in the next frame.
  if (time > 0) place->setPosition(startPos);
  const Way way{startPos, targetPos, curve};
  Run(Tween(
      place, time, [way](Transform& moved, float share) { moved.setPosition(way.at(share)); }, std::move(onActionComplete), std::move(onProgress)));
}

void StoryStage::ChangeRotation(Ref<Transform> place, glm::vec3 startRot, glm::vec3 targetRot, const Curve& curve, float time,
                                Action onActionComplete, Progress onProgress) {
  if (time > 0) place->setRotation(Turned(startRot));
  // Blends angles in degrees and builds the quaternion afterwards, since a quaternion cannot hold
  // full turns. Halfway from 0 to 720 on a straight curve is 360.
  const Way way{startRot, targetRot, curve};
  Run(Tween(
      place, time, [way](Transform& moved, float share) { moved.setRotation(Turned(way.at(share))); }, std::move(onActionComplete),
      std::move(onProgress)));
}

void StoryStage::ChangeScale(Ref<Transform> place, glm::vec3 startScale, glm::vec3 targetScale, const Curve& curve, float time,
                             Action onActionComplete, Progress onProgress) {
  if (time > 0) place->setLocalScale(startScale);
  const Way way{startScale, targetScale, curve};
  Run(Tween(
      place, time, [way](Transform& moved, float share) { moved.setLocalScale(way.at(share)); }, std::move(onActionComplete), std::move(onProgress)));
}

void StoryStage::AnimateTransform(Ref<Transform> place, glm::vec3 position, glm::vec3 rotation, glm::vec3 scale, const Curve& posCurve,
                                  const Curve& rotCurve, const Curve& scaleCurve, float time, Action onActionComplete, Progress onProgress) {
  const Way move{place->position(), position, posCurve}, turn{place->euler(), rotation, rotCurve}, grow{place->localScale(), scale, scaleCurve};
  const auto change = [=](Transform& moved, float share) {
    moved.setPosition(move.at(share));
    moved.setRotation(Turned(turn.at(share)));
    moved.setLocalScale(grow.at(share));
  };
  Run(Tween(place, time, change, std::move(onActionComplete), std::move(onProgress)));
}

void StoryStage::ParabolaMove(Ref<Transform> place, glm::vec3 targetPos, float height, float time, Action onActionComplete, Progress onProgress) {
  const auto hop = [start = place->position(), targetPos, height](Transform& moved, float share) {
    // The added height is 0 at both ends and `height` in the middle. For a height of 2, a share of
    // 0.25 adds 4 * 2 * 0.25 * 0.75 = 1.5.
    moved.setPosition(glm::mix(start, targetPos, share) + glm::vec3(0, 4 * height * share * (1 - share), 0));
  };
  Run(Tween(place, time, hop, std::move(onActionComplete), std::move(onProgress)));
}

Routine StoryStage::Tween(Ref<Transform> place, float time, Move move, Action onActionComplete, Progress onProgress) {
  float timer = 0;
  do {
    co_await nextFrame();
    if (!place) co_return;
    timer += Time::delta();
    // Capped at 1, since the last frame can run past the time. A time of 0 counts as finished,
    // which also avoids dividing by it.
    const float share = time > 0 ? std::min(timer / time, 1.0f) : 1;
    if (onProgress && share < 1) onProgress(share);
    move(*place, share);
  } while (timer < time);
  if (onProgress) onProgress(1);
  if (onActionComplete) onActionComplete();
}

// ---- Fading

void StoryStage::AnimateOpacity(Ref<SceneObject> object, float opacity, const Curve& curve, float time, Action onActionComplete,
                                Progress onProgress) {
  Run(Fade(object, opacity, curve, time, std::move(onActionComplete), std::move(onProgress)));
}

// Takes the curve by value, because the coroutine runs on after `AnimateOpacity` has returned and
// a reference could dangle.
Routine StoryStage::Fade(Ref<SceneObject> object, float opacity, Curve curve, float time, Action onActionComplete, Progress onProgress) {
  std::vector<RendererColorOpacity> renderers;
  for (auto& renderer : object->getAllInChildren<Renderer>(Inactive::Include)) renderers.push_back({renderer, renderer->opacity()});
  const auto show = [&](float share) {
    for (auto& [renderer, before] : renderers)
      if (renderer) renderer->setOpacity(glm::mix(before, opacity, share));
  };
  float timer = 0;
  do {
    co_await nextFrame();
    timer += Time::delta();
    // Leaves before the division below, so a time of 0 goes straight to the final opacity.
    if (timer >= time) break;
    show(std::clamp(curve.at(timer), 0.0f, 1.0f));
    if (onProgress) onProgress(timer / time);
  } while (true);
  show(1);
  if (onProgress) onProgress(1);
  if (onActionComplete) onActionComplete();
}

}  // namespace nibbets
