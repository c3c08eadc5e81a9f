/*
 * Splits a text at its semicolons into a target and a template number, keeping the defaults for
 * blank text.
 */
#include "game/creative/drawing/DrawingInstructions.h"

#include "engine/text/NumberText.h"

namespace nibbets {

DrawingInstructions::DrawingInstructions(const std::string& instructions) {
  if (instructions.find_first_not_of(" \t\r\n") == std::string::npos) return;
  const auto mark = instructions.find(';');
  target = instructions.substr(0, mark);
  if (mark == std::string::npos) return;
  const auto second = instructions.substr(mark + 1, instructions.find(';', mark + 1) - mark - 1);
  const int number = engine::NumberText::tryParse<int>(second).value_or(0);
  // Text that is no number counts as 0; a number outside the range keeps the default.
  if (number >= 0 && number <= static_cast<int>(TemplateType::Canvas)) drawingTemplate = static_cast<TemplateType>(number);
}

}  // namespace nibbets
