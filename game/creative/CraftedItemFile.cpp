/*
 * Turns a crafted item into a file name and back. `NameFor` joins kind, template number, item
 * number and a tail that depends on the kind; `Read` splits the same four parts with a pattern and
 * gives the tail to the reader for that kind. Both directions have to change together, since a
 * name that no longer fits the pattern is read as none.
 */
#include "game/creative/CraftedItemFile.h"

#include <regex>

#include "engine/files/Files.h"
#include "engine/text/NumberText.h"
#include "game/creative/CraftedDrawing.h"
#include "game/creative/CraftedHat.h"

namespace nibbets {
namespace {

// Offsets are rounded to two decimals, so a hat placed at 0.354 comes back at 0.35.
std::string TailFor(const CraftedItemBase& item) {
  if (const auto* drawing = dynamic_cast<const CraftedDrawing*>(&item)) return std::to_string(static_cast<int>(drawing->drawingTemplate));
  const auto* hat = dynamic_cast<const CraftedHat*>(&item);
  if (!hat) return "";
  const auto part = [](float number) { return NumberText::write(number, "0.00"); };
  return "(" + part(hat->hatOffset.x) + ", " + part(hat->hatOffset.y) + ", " + part(hat->hatOffset.z) + ")";
}

std::shared_ptr<CraftedItemBase> ReadDrawing(const std::string& tail) {
  const auto drawing = std::make_shared<CraftedDrawing>();
  // A tail that is no number counts as 0, and a number beyond `Canvas` leaves the template that a
  // new drawing has.
  const int number = NumberText::tryParse<int>(tail).value_or(0);
  if (number >= 0 && number <= static_cast<int>(TemplateType::Canvas)) drawing->drawingTemplate = static_cast<TemplateType>(number);
  return drawing;
}

std::shared_ptr<CraftedItemBase> ReadHat(const std::string& tail) {
  const auto hat = std::make_shared<CraftedHat>();
  // Matches what lies between brackets, commas and spaces: "(0.00, 0.35, -0.10)" gives three
  // pieces, for x, y and z. With fewer pieces the remaining axes are not set.
  static const std::regex number(R"([^(),\s]+)");
  auto found = std::sregex_iterator(tail.begin(), tail.end(), number);
  for (int axis = 0; axis < 3 && found != std::sregex_iterator(); ++axis, ++found)
    hat->hatOffset[axis] = NumberText::tryParse<float>(found->str()).value_or(0);
  return hat;
}

}  // namespace

std::string CraftedItemFile::NameFor(const CraftedItemBase& item) {
  return std::string("ItemBase") + CraftedItemBase::NameOf(item.type) + "_" + std::to_string(item.baseItemID) + "_ID_" + std::to_string(item.itemID) +
         "_" + TailFor(item) + ".png";
}

std::shared_ptr<CraftedItemBase> CraftedItemFile::Read(const std::string& path) {
  static const std::regex pattern(R"(ItemBase(Drawing|Hat)_(\d+)_ID_(\d+)_([^_]*)\.png)");
  const auto name = Files::nameOf(path);
  std::smatch parts;
  if (!std::regex_match(name, parts, pattern)) return nullptr;
  const auto baseItemID = NumberText::tryParse<int>(parts[2]), itemID = NumberText::tryParse<int>(parts[3]);
  // The pattern admits digits of any length, so a number can still be too large for an int.
  if (!baseItemID || !itemID) return nullptr;
  const auto item = parts[1] == "Hat" ? ReadHat(parts[4]) : ReadDrawing(parts[4]);
  item->baseItemID = *baseItemID;
  item->itemID = *itemID;
  item->texturePath = path;
  return item;
}

}  // namespace nibbets
