/*
 * Registers the types of the creative modes under the texts by which they are known.
 * `registerCreative` is the single entry point: it adds the two general components itself, then
 * calls one function for each group. Drawing and hats are registered here, while decorating,
 * frames and the whiteboard bring their own functions through the included headers.
 */
#include "game/creative/CreativeTypes.h"

#include "game/creative/CraftedItemsManager.h"
#include "game/creative/HouseHatsController.h"
#include "game/creative/ScrollRectFix.h"
#include "game/creative/decorating/DecoratingTypes.h"
#include "game/creative/drawing/ColoringController.h"
#include "game/creative/drawing/ColoringTexture.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/creative/frames/FrameTypes.h"
#include "game/creative/hats/GameController.h"
#include "game/creative/whiteboard/WhiteboardTypes.h"

namespace nibbets {

namespace {

void registerDrawing() {
  // Each value is paired with its text by hand, so a new value of the enumeration needs an entry
  // here as well.
  Types::enumeration<TemplateType>("TemplateType",
                                   {{"Picture", TemplateType::Picture}, {"Book", TemplateType::Book}, {"Canvas", TemplateType::Canvas}});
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

// The registered text need not equal the C++ name. The last six types carry the prefix
// "HatDecoration." in their text, while the code reaches them by their short names through the
// using directive. A type that is renamed in C++ can therefore keep its text.
void registerHats() {
  using namespace HatDecoration;
  Types::add<HatController>("HatController");
  Types::add<HouseHatsController>("HouseHatsController");
  Types::add<HatsAsset>("HatsAsset");
  Types::add<StickersAsset>("StickersAsset");
  Types::add<GameController>("HatDecoration.GameController");
  Types::add<HatUI>("HatDecoration.HatUI");
  Types::add<Save>("HatDecoration.Save");
  Types::add<Sticker>("HatDecoration.Sticker");
  Types::add<StickerUI>("HatDecoration.StickerUI");
  Types::add<Wearer>("HatDecoration.Wearer");
}

}  // namespace

void registerCreative() {
  Types::add<CraftedItemsManager>("CraftedItemsManager");
  Types::add<ScrollRectFix>("ScrollRectFix");
  registerDrawing();
  registerDecorating();
  registerHats();
  registerFrames();
  registerWhiteboard();
}

}  // namespace nibbets
