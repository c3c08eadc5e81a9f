#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

// What every creature needs; 100 is content, 0 is empty.
enum ANIMAL_NEEDS { ENERGY = 0, FUN = 1, SOCIAL = 2, HUNGER = 3 };
constexpr int kNeedCount = 4;

// What a creature is like.
enum ANIMAL_PARAMS { LAZY_ACTIVE = 0, SLOW_FAST = 1, SHORTTEMPER_CALM = 2, SOLITARY_SOCIAL = 3 };
constexpr int kParamCount = 4;

struct AnimalNeedKVP {
  ANIMAL_NEEDS need = ENERGY;
  int value = 0;

  static void describe(Type<AnimalNeedKVP>& type) { type.field("need", &AnimalNeedKVP::need).field("value", &AnimalNeedKVP::value); }
};

struct AnimalParamKVP {
  ANIMAL_PARAMS parameter = LAZY_ACTIVE;
  int value = 0;

  static void describe(Type<AnimalParamKVP>& type) {
    type.field("parameter", &AnimalParamKVP::parameter).field("value", &AnimalParamKVP::value);
  }
};

// One list for a living creature and for its place in the saved house, so that the saved needs are always the present ones.
using NeedList = std::shared_ptr<std::vector<AnimalNeedKVP>>;

// How one creature feels, and what it is like.
class AnimalParams {
 public:
  NeedList needs = std::make_shared<std::vector<AnimalNeedKVP>>();
  std::vector<AnimalParamKVP> parameters;

  void Init();  // all half content, and of an even temper
  int GetNeedValue(ANIMAL_NEEDS need) const;
  void SetNeedValue(ANIMAL_NEEDS need, int amount);  // 0…100
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount);
  void SubtractNeedAmount(int amount);
  int GetParamValue(ANIMAL_PARAMS parameter) const;
};

// Where a creature of the house is, and how it feels.
struct AnimalHouseData {
  glm::vec2 position{0};  // x and depth
  NeedList savedNeeds;

  void InitNeeds();
};

}  // namespace nibbets
