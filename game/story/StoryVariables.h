#pragma once

#include "engine/flow/FlowMachine.h"
#include "game/creatures/Animal.h"
#include "game/creatures/growing/AnimalStage.h"

namespace nibbets {

// Casts a story: finds what its graph speaks of by the names of the graph's variables.
//
//   "Animal cat 4", "Animal any 4 guest"   a creature of this stage; what stands behind the stage is free
//   "moon prefab", "moon sprite"           a template or a picture of the stories' own
//   "moon"                                 what waits in the house for stories as "ST_moon"
class StoryVariables {
 public:
  static constexpr const char* PREFAB_FOLDER = "StoryTime/Prefabs/";
  static constexpr const char* SPRITE_FOLDER = "StoryTime/Sprites/";

  // `required`: the creatures that the story asks for by their names. A test play fetches whoever is missing.
  StoryVariables(std::vector<std::string> required, bool isTest, Ref<Transform> storyTimeObjectHolder)
      : required(std::move(required)), isTest(isTest), holder(storyTimeObjectHolder) {}

  // False, with a line in the log for each, when something cannot be found.
  bool SetVariables(FlowMachine& graph);

 private:
  using AnimalStage = AnimalStages::AnimalStage;

  struct Role {
    std::string key;  // or "any"
    AnimalStage stage;
  };
  static std::optional<Role> RoleOf(const std::string& name);

  Argument Find(const std::string& name);
  Ref<Animal> TryGetAnimalByName(const std::string& name);
  Ref<Animal> GetTestAnimal(const Role& role);
  std::string GetRandomAnimalOfStage(AnimalStage stage) const;  // "" when all are taken
  Ref<Animal> Take(const std::string& key);

  std::vector<std::string> required;
  std::vector<std::string> reserved;  // called by their names
  std::vector<std::string> added;     // those that have their role
  bool isTest;
  Ref<Transform> holder;
};

}  // namespace nibbets
