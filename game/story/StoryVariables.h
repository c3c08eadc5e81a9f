#pragma once

#include "engine/flow/FlowMachine.h"
#include "game/creatures/Animal.h"
#include "game/creatures/growing/AnimalStage.h"

namespace nibbets {

// Casts a story: finds what its graph speaks of by the names of the graph's variables.
//
//   "Animal cat 4", "Animal any 4 guest"   a creature at this stage; any text may follow the stage
//   "moon prefab", "moon sprite"           a template or a picture from the folders below
//   "moon"                                 the object of the house that is called "ST_moon"
class StoryVariables {
 public:
  static constexpr const char* PREFAB_FOLDER = "StoryTime/Prefabs/";
  static constexpr const char* SPRITE_FOLDER = "StoryTime/Sprites/";

  // `required`: the keys of the creatures without which the story cannot play. With `isTest`, missing creatures are brought into
  // the house.
  StoryVariables(std::vector<std::string> required, bool isTest, Ref<Transform> storyTimeObjectHolder)
      : required(std::move(required)), isTest(isTest), holder(storyTimeObjectHolder) {}

  // False when something cannot be found in the house; each such variable is logged.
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
  std::string GetRandomAnimalOfStage(AnimalStage stage) const;  // "" when all creatures of the stage have a role
  Ref<Animal> Take(const std::string& key);

  std::vector<std::string> required;
  std::vector<std::string> reserved;  // keys of all creatures that the story or its variables name
  std::vector<std::string> added;     // keys of the creatures that already have a role
  bool isTest;
  Ref<Transform> holder;
};

}  // namespace nibbets
