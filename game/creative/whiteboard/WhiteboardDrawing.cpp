/*
 * Handles a picture as one flat list of numbers, so that saving is a plain join and loading a
 * split. Once the list has two numbers or more, it must hold exactly one further number for each
 * part, because looks are read and written by index without a check; `SetUpNewDrawing` and
 * `ParseData` see to that.
 */
#include "game/creative/whiteboard/WhiteboardDrawing.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/text/NumberText.h"
#include "framework/Lists.h"
#include "framework/SplitText.h"

namespace nibbets {

void WhiteboardDrawing::SetUpNewDrawing(int variant, int partCount) {
  drawingData = {variant, partCount};
  drawingData.resize(PlaceOf(partCount), NONE);
}

bool WhiteboardDrawing::IsComplete() const {
  // The size is tested first, so that `begin() + 2` stays inside the list and an empty board
  // counts as unfinished.
  return drawingData.size() >= 2 && std::find(drawingData.begin() + 2, drawingData.end(), NONE) == drawingData.end();
}

int WhiteboardDrawing::GetRandomFreeStepIndex() const {
  std::vector<int> missing;
  for (int part = 0; part < PartCount(); ++part)
    if (Look(part) == NONE) missing.push_back(part);
  return missing.empty() ? NONE : engine::Random::choice(missing);
}

bool WhiteboardDrawing::ParseData(const std::string& text) {
  constexpr int kMostParts = 100;
  // The part count is limited before it sets the size of the list. A list that is too short is
  // filled up, "1;3;0" to "1;3;0;-1;-1", but one with too many looks, such as "1;1;0;2", is
  // refused.
  const bool isRead = Read(text, drawingData) && PartCount() >= 0 && PartCount() <= kMostParts && drawingData.size() <= PlaceOf(PartCount());
  if (!isRead) drawingData.clear();
  if (drawingData.size() >= 2) drawingData.resize(PlaceOf(PartCount()), NONE);
  return isRead;
}

std::string WhiteboardDrawing::SerializeData() const { return Write(drawingData); }

bool WhiteboardDrawing::Read(const std::string& text, std::vector<int>& numbers) {
  numbers.clear();
  const auto pieces = text.empty() ? std::vector<std::string>() : Split(text, ';');
  for (auto& piece : pieces)
    if (const auto number = engine::NumberText::tryParse<int>(piece)) numbers.push_back(*number);
  // A piece that was left out shows in the counts: "1;x;2" has three pieces but gives two numbers.
  return numbers.size() == pieces.size();
}

std::string WhiteboardDrawing::Write(const std::vector<int>& numbers) {
  std::vector<std::string> pieces;
  for (const int number : numbers) pieces.push_back(std::to_string(number));
  return Join(pieces, ";");
}

}  // namespace nibbets
