/*
 * Turns a creature's number and stage into the times and counts that pace its life. The number,
 * asked of `AnimalManager`, picks a row of the table, and the stage picks the column within it.
 * Both are looked up anew at each call, so a creature that grows gets its new values at once.
 * `AnimalManager::Instance` must exist before any of these questions is asked.
 */
#include "game/creatures/growing/AnimalParameters.h"

#include "game/creatures/growing/AnimalManager.h"

namespace nibbets {

using namespace std::chrono_literals;

// The values fill `AnimalParameter` by position, so the columns must keep the order of its fields.
// The first creature's kid, in row 1, needs 0 cycles and has enough from the start, while a kid in
// row 4 needs 3.
AnimalParameters::AnimalParameters()
    // clang-format off
    : parameters{
          //       egg  baby: sleep, active, cycles  kid: sleep, active, cycles  adult: sleep, active
          {0,  {    6h,          120,     60,      3,        120,    300,      4,          120,    600}},
          {1,  {    0s,            1,      1,      1,          5,     15,      0,           20,    120}},
          {2,  {    5s,           10,     10,      1,         10,     30,      1,           30,    180}},
          {3,  {  2min,           10,     20,      2,         20,     60,      2,           30,    300}},
          {4,  { 10min,           20,     30,      2,         40,    120,      3,           40,    360}},
          {5,  { 20min,           60,     60,      2,         60,    180,      3,           40,    420}},
          {6,  { 30min,          120,     60,      3,        120,    300,      4,           60,    480}},
          {7,  {    1h,          120,     60,      3,        120,    300,      4,           60,    540}},
          {8,  {    2h,          120,     60,      3,        120,    300,      4,           60,    600}},
          {9,  {    3h,          120,     60,      3,        120,    300,      4,           60,    600}},
          {10, {    4h,          120,     60,      3,        120,    300,      4,           60,    600}},
          {11, {    5h,          120,     60,      3,        120,    300,      4,          120,    600}}} {}
// clang-format on

const AnimalParameter& AnimalParameters::Of(const std::string& animalKey) const {
  const auto found = parameters.find(AnimalManager::Instance->GetAnimalNumber(animalKey));
  // Number 0 and numbers from 12 on have no row of their own and share row 0. That row must stay,
  // since `at` throws without it.
  return found == parameters.end() ? parameters.at(0) : found->second;
}

// The three arguments are pointers to fields, one for each living stage, so sleep and active time
// share this choice.
int AnimalParameters::OfStage(const std::string& animalKey, Field baby, Field kid, Field adult) const {
  switch (AnimalManager::Instance->GetAnimalStage(animalKey)) {
    case AnimalManager::Baby: return Of(animalKey).*baby;
    case AnimalManager::Kid: return Of(animalKey).*kid;
    case AnimalManager::Adult: return Of(animalKey).*adult;
    // An egg or a locked creature gets the adult values of row 0, 120 for sleep and 600 for active
    // time, whatever its number.
    default: return parameters.at(0).*adult;
  }
}

int AnimalParameters::GetSleepTime(const std::string& animalKey) const {
  using P = AnimalParameter;
  return OfStage(animalKey, &P::babySleepTime, &P::kidSleepTime, &P::adultSleepTime);
}

int AnimalParameters::GetActiveTime(const std::string& animalKey) const {
  using P = AnimalParameter;
  return OfStage(animalKey, &P::babyActiveTime, &P::kidActiveTime, &P::adultActiveTime);
}

int AnimalParameters::GetEatSleepIterations(const std::string& animalKey) const {
  switch (AnimalManager::Instance->GetAnimalStage(animalKey)) {
    case AnimalManager::Kid: return Of(animalKey).kidEatSleepIterations;
    case AnimalManager::Baby: return Of(animalKey).babyEatSleepIterations;
    // Adults, eggs and locked creatures get the 3 of row 0.
    default: return parameters.at(0).babyEatSleepIterations;
  }
}

}  // namespace nibbets
