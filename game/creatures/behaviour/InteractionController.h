#pragma once

#include <list>

#include "framework/Prelude.h"

namespace nibbets {

class GrownAnimal;

// Leads two creatures that have met through a short moment together, which does both good.
class InteractionController : public Component {
 public:
  using Ending = std::function<void(bool success)>;
  struct Interaction {
    std::vector<Ref<GrownAnimal>> animals;
    RoutineHandle runningCoroutine;
    Ending callback;
  };
  static inline Single<InteractionController> Instance;

  std::vector<Ref<GrownAnimal>> involvedAnimals;  // kept for content that has them
  std::list<Interaction> interactions;            // including finished ones

  void PlayRandomInteraction(Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2, Ending callback);
  // Ends every interaction in which the creature takes part.
  void Interrupt(Ref<GrownAnimal> animal, std::function<void()> callback);

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }

 private:
  Routine Play(Interaction& interaction);
  void End(Interaction& interaction, bool success);
};

}  // namespace nibbets
