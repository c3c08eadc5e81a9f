/*
 * Turns the records of the house into text and back. Each `Write` and its reader must agree on the
 * order of the fields, since a field is known only by its index. Reading is lenient: a record
 * without a usable position is skipped with a warning, while an unreadable amount, need or flag
 * becomes 0 or false and the rest of the record is kept.
 */
#include "game/house/HouseRecords.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"

namespace nibbets {
namespace {

using Texts = std::vector<std::string>;

// A damaged record is left out with this warning; the other records still load.
void TellUnreadable(const std::string& record) {
  if (!record.empty()) Log::warning("A saved record of the house cannot be read: " + record);
}

// The members of `HouseRecords` hide this name, so they have to call it as `nibbets::Write`.
std::string Write(std::initializer_list<float> numbers) {
  std::string text = "(";
  // A text longer than the opening bracket already holds a number and needs a comma: 1.5 and -2
  // give `(1.500, -2.000)`.
  for (float number : numbers) text += (text.size() > 1 ? ", " : "") + NumberText::write(number, "0.000");
  return text + ")";
}

// Returns an empty list when a number is missing or cannot be read.
std::vector<float> ReadPosition(const std::string& text, std::size_t count) {
  const auto open = text.find('('), close = text.find(')');
  if (open == std::string::npos || close == std::string::npos || close < open) return {};
  std::vector<float> numbers;
  for (auto& part : Split(text.substr(open + 1, close - open - 1), ',')) {
    const auto number = NumberText::tryParse<float>(part);
    // Infinity and NaN can be parsed as numbers, but would put a creature or thing at a place that
    // does not exist.
    if (!number || !std::isfinite(*number)) return {};
    numbers.push_back(*number);
  }
  return numbers.size() < count ? std::vector<float>() : numbers;
}

int ReadInt(const std::string& text) { return NumberText::tryParse<int>(text).value_or(0); }
// A field beyond the end of a short record reads as false.
bool ReadFlag(const Texts& fields, std::size_t index) { return index < fields.size() && NumberText::tryBool(fields[index]).value_or(false); }

}  // namespace

std::string HouseRecords::Write(const Animals& animals) {
  Texts records;
  for (auto& [key, data] : animals) {
    Texts fields{key, nibbets::Write({data->position.x, data->position.y})};
    // The needs are written without their kind, so their order has to stay the one that
    // `InitNeeds` sets up.
    for (auto& need : *data->savedNeeds) fields.push_back(std::to_string(need.value));
    records.push_back(Join(fields, ";"));
  }
  return Join(records, "|");
}

HouseRecords::Animals HouseRecords::ReadAnimals(const std::string& text) {
  Animals animals;
  for (auto& record : Split(text, '|')) {
    const auto fields = Split(record, ';');
    auto data = std::make_shared<AnimalHouseData>();
    data->InitNeeds();
    auto& needs = *data->savedNeeds;
    // The record needs a key, a position and one field for each need: with four needs, at least
    // six fields. Checking this here keeps the indices below in range.
    const auto position = fields.size() < 2 + needs.size() ? std::vector<float>() : ReadPosition(fields[1], 2);
    if (fields[0].empty() || position.empty()) {
      TellUnreadable(record);
      continue;
    }
    data->position = glm::vec2(position[0], position[1]);
    for (std::size_t need = 0; need < needs.size(); ++need) needs[need].value = ReadInt(fields[2 + need]);
    // When a key occurs twice, the later record wins but takes the place of the earlier one, so
    // each key is listed once.
    const auto known = std::find_if(animals.begin(), animals.end(), [&](auto& other) { return other.first == fields[0]; });
    if (known == animals.end())
      animals.emplace_back(fields[0], data);
    else
      known->second = data;
  }
  return animals;
}

std::string HouseRecords::Write(const std::vector<CollectibleRecord>& things) {
  Texts records;
  for (auto& data : things) {
    const auto& p = data->position;
    records.push_back(
        Join({std::to_string(static_cast<int>(data->type)), data->key, std::to_string(data->amount), nibbets::Write({p.x, p.y, p.z}),
              NumberText::write(data->showHintIfNotPickedUp), data->id, NumberText::write(data->expires), NumberText::write(data->dropAnimated)},
             ";"));
  }
  return Join(records, "|");
}

// Records have eight fields. Older versions of the game wrote only the first four to seven.
std::vector<CollectibleRecord> HouseRecords::ReadCollectables(const std::string& text) {
  std::vector<CollectibleRecord> things;
  for (auto& record : Split(text, '|')) {
    const auto fields = Split(record, ';');
    const auto type = NumberText::tryParse<int>(fields[0]);
    // The position is the fourth field, so a record with fewer fields counts as unreadable.
    const auto position = fields.size() < 4 ? std::vector<float>() : ReadPosition(fields[3], 3);
    if (!type || position.empty()) {
      TellUnreadable(record);
      continue;
    }
    const glm::vec3 place(position[0], position[1], position[2]);
    const auto id = fields.size() > 5 ? fields[5] : "";
    // `CollectibleData` takes the position second, although it is the fourth field in the text.
    // Fields 4 to 7 may be missing, and then give false or an empty id.
    things.push_back(std::make_shared<CollectibleData>(CollectibleData{static_cast<CollectibleType>(*type), place, fields[1], ReadInt(fields[2]),
                                                                       ReadFlag(fields, 4), id, ReadFlag(fields, 6), ReadFlag(fields, 7)}));
  }
  return things;
}

}  // namespace nibbets
