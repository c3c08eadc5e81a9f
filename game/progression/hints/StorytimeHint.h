#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider2D.h"
#include "game/backbone/touches/IClickable.h"
#include "game/progression/hints/PressableHint.h"
#include "game/story/StoryTimePrice.h"

namespace nibbets {

// A locked star where a story can begin. It sparkles when the player can pay for it.
class StorytimeHint : public PressableHint, public IClickable {
 public:
  std::string StKey;
  Ref<SceneObject> child;  // the star and its lock
  Ref<BoxCollider2D> boxCollider;
  Ref<Transform> starPosition;
  Ref<SceneObject> lockGraphic;
  float animationTime = 0.8f;
  glm::vec3 animationSize{1.05f, 0.95f, 1};
  glm::vec2 colliderSize{1.6f, 1.6f};

  using PressableHint::Init;
  void Init(Interaction interaction, float seconds, const std::string& st);
  void Show() override;
  void Hide() override;
  void OnHintPress() override;
  bool GetEvaluatePrice();
  Ref<Transform> GetStarPosition() const { return starPosition; }
  void DisableCollider() { boxCollider->setEnabled(false); }
  void RemoveLock(float animTime, const std::function<void()>& OnComplete = {});

  void OnClickStart(glm::vec3) override {}
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override { OnHintPress(); }
  void OnClickCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 48; }

  static void describe(Type<StorytimeHint>& type);

 private:
  void EvaluatePrice();
  bool CanPay() const;
  bool HasCraftedItems() const;
  void ShowBuyable(bool buyable);

  Tween pulse;
  std::vector<StoryTimePrice> prices;
  Ref<ParticleSystem> buyableParticles;
  bool enoughCurrency = false;
};

// The hint of the first story: after a while a hand points at it.
class TutorialStoryTimeHint : public StorytimeHint {
 public:
  void Show() override;
  void OnHintPress() override;
  static void describe(Type<TutorialStoryTimeHint>& type) { type.base<StorytimeHint>(); }

 private:
  RoutineHandle handWait;
};

}  // namespace nibbets
