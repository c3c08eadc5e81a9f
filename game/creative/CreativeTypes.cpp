#include "game/creative/CreativeTypes.h"

#include "game/creative/CraftedItemsManager.h"
#include "game/creative/HatUI.h"
#include "game/creative/ScrollRectFix.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/ColoringTexture.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/creative/frames/FrameTypes.h"
#include "game/creative/whiteboard/WhiteboardTypes.h"

namespace nibbets {

namespace {

void registerDrawing() {
  Types::enumeration<TemplateType>("TemplateType", {{"Picture", TemplateType::Picture}, {"Book", TemplateType::Book}, {"Canvas", TemplateType::Canvas}});
  Types::enumeration<PaletteType>("PaletteType", {{"Color", PaletteType::Color}, {"Effect", PaletteType::Effect}, {"Frame", PaletteType::Frame}});
  Types::add<TemplatesAsset>("TemplatesAsset");
  Types::add<PaletteAsset>("PaletteAsset");
  Types::add<Picture>("Picture");
  Types::add<ColoringPart>("ColoringPart");
  Types::add<ColoringTexture>("ColoringTexture");
  Types::add<DrawRect>("DrawRect");
  Types::add<ColoringSave>("ColoringSave");
  Types::add<ColoringController>("ColoringController");
  Types::add<DrawingUI>("DrawingUI");
}

}  // namespace

void registerCreative() {
  Types::add<CraftedItemsManager>("CraftedItemsManager");
  Types::add<HatUI>("HatUI");
  Types::add<ScrollRectFix>("ScrollRectFix");
  registerDrawing();
  registerFrames();
  registerWhiteboard();
}

}  // namespace nibbets
