/*
 * Fills the variables of a flow graph in two passes: the first collects the creatures that are
 * named outright, the second looks each variable up by its lower-cased name and stores the result.
 * A creature's name is split into a key and a stage, then matched with the named creature, a
 * random free one or, in a test, one that is unlocked for the purpose. The lists `reserved` and
 * `added` carry the state between these steps, so the first pass has to end before the first
 * lookup.
 */
#include "game/story/StoryVariables.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Templates.h"
#include "engine/text/TextTools.h"
#include "framework/Lists.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {

constexpr const char* kAnyAnimal = "any";
constexpr const char* kCreature = "animal ";
constexpr glm::vec3 kTestPlace{14.83f, -0.47f, -2.22f};

AnimalManager::AnimalStage StageOf(const std::string& key) { return AnimalManager::Instance->GetAnimalStage(key); }

}  // namespace

// Reserves all creatures that the story calls by name, so that none of them is drawn for an "any" role.
bool StoryVariables::SetVariables(FlowMachine& graph) {
  reserved = required;
  // With "Animal any 4" ahead of "Animal cat 4", a single pass could give the cat to the first
  // variable and leave the second without it.
  for (auto& variable : graph.variables)
    if (const auto role = RoleOf(TextTools::lower(variable.name))) AddOnce(reserved, role->key);
  bool complete = true;
  for (auto& variable : graph.variables) {
    variable.value = Find(TextTools::lower(variable.name));
    if (!variable.value.isNone()) continue;
    // The loop goes on after a failure, so one call logs all the variables that are missing.
    Log::error("StoryTimeManager - nothing in the house can be \"" + variable.name + "\" of " + graph.graph);
    complete = false;
  }
  return complete;
}

Argument StoryVariables::Find(const std::string& name) {
  // Turns an empty reference into an empty Argument, which SetVariables reads as not found.
  const auto found = [](auto&& reference) { return reference ? Argument(reference) : Argument(); };
  // The first word that matches decides: a name with both "animal" and "prefab" in it is looked up
  // as a creature.
  if (name.find("animal") != std::string::npos) return found(TryGetAnimalByName(name));
  if (name.find("prefab") != std::string::npos) return found(Templates::get(PREFAB_FOLDER + name));
  if (name.find("sprite") != std::string::npos) return found(Resources::load<Sprite>(SPRITE_FOLDER + name));
  return found(holder ? holder->find("ST_" + name) : Ref<Transform>());
}

// ---- Creatures

std::optional<StoryVariables::Role> StoryVariables::RoleOf(const std::string& name) {
  if (!name.starts_with(kCreature)) return std::nullopt;
  const auto words = Split(name.substr(std::string(kCreature).size()), ' ');
  // "animal big_cat 4 guest" gives the key "big cat" and stage 4; a stage such as "10" is refused,
  // as it must be a single character.
  if (words.size() < 2 || words[1].size() != 1) return std::nullopt;
  return Role{TextTools::replaced(words[0], "_", " "), static_cast<AnimalStage>(words[1][0] - '0')};
}

Ref<Animal> StoryVariables::TryGetAnimalByName(const std::string& name) {
  const auto role = RoleOf(name);
  if (!role) return {};
  const bool isAsked = Contains(required, role->key);
  // A required creature may fill several variables, another named one only its first. Outside a
  // test, a required creature at the wrong stage gives nothing, while any other is replaced by a
  // random one of the stage asked for.
  if (role->key != kAnyAnimal && (isAsked || !Contains(added, role->key)) && StageOf(role->key) == role->stage) return Take(role->key);
  if (isTest) return GetTestAnimal(*role);
  return isAsked ? Ref<Animal>() : Take(GetRandomAnimalOfStage(role->stage));
}

Ref<Animal> StoryVariables::GetTestAnimal(const Role& role) {
  auto key = Contains(required, role.key) ? role.key : GetRandomAnimalOfStage(role.stage);
  // With nobody free at this stage, a locked creature is taken and raised to it below.
  if (key.empty()) key = GetRandomAnimalOfStage(AnimalManager::Locked);
  if (key.empty() || StageOf(key) == role.stage) return Take(key);
  if (role.stage == AnimalManager::Egg) {
    AnimalManager::Instance->UnlockAnimal(key, role.stage);
    return Take(key);
  }
  AnimalManager::Instance->FakeUnlockAnimal(key, role.stage);
  // Otherwise the next start of the game counts as the first one and hands out this creature's egg again.
  if (key == HouseCreatures::FirstAnimalKey) SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
  HouseCreatures::Instance->SpawnAnimal(key, role.stage, kTestPlace);
  return Take(key);
}

// Leaves out babies without a place of their own in the nursery bed: babies in the baskets cannot take part in stories.
std::string StoryVariables::GetRandomAnimalOfStage(AnimalStage stage) const {
  const auto& bed = HouseCreatures::Instance->nurseryBed;
  auto free = AnimalManager::Instance->GetAllAnimalsOfStage(stage);
  std::erase_if(free, [&](auto& key) {
    return Contains(reserved, key) || Contains(added, key) || (stage == AnimalManager::Baby && !(bed && bed->GetBedSlotByAnimal(key)));
  });
  return free.empty() ? "" : Random::choice(free);
}

Ref<Animal> StoryVariables::Take(const std::string& key) {
  const auto object = HouseCreatures::Instance->GetAnimalObject(key);
  if (!object) return {};
  // Noted only once the object is found, so a key without an object is not marked as used.
  AddOnce(added, key);
  return object->get<Animal>();
}

}  // namespace nibbets
