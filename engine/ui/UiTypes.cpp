/*
 * Binds the strings used in scene files to the interface's enumerations and component types. It is
 * one flat list of registrations, so a new component becomes known by getting its own line here.
 */
#include "engine/ui/UiTypes.h"

#include "engine/types/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DropDown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layouts.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"

namespace engine {

void registerUiTypes() {
  // Each string is paired with its enumerator by hand, so a new canvas space needs an entry here
  // too.
  Types::enumeration<CanvasSpace>("CanvasSpace", {{"overlay", CanvasSpace::Overlay}, {"camera", CanvasSpace::Camera}, {"world", CanvasSpace::World}});
  Types::enumeration<ImageFill>(
      "ImageFill",
      {{"whole", ImageFill::Whole}, {"horizontal", ImageFill::Horizontal}, {"vertical", ImageFill::Vertical}, {"radial", ImageFill::Radial}});
  Types::add<UiRect>("UiRect");
  Types::add<Canvas>("Canvas");
  Types::add<EventSystem>("EventSystem");
  Types::add<HorizontalLayout>("HorizontalLayout");
  Types::add<VerticalLayout>("VerticalLayout");
  Types::add<GridLayout>("GridLayout");
  Types::add<ContentFitter>("ContentFitter");
  Types::add<RectMask>("RectMask");
  Types::add<Graphic>("Graphic");
  Types::add<Image>("Image");
  Types::add<RawImage>("RawImage");
  Types::add<Label>("Label");
  Types::add<Button>("Button");
  Types::add<Toggle>("Toggle");
  // Selectable has no line of its own in this list; Slider, Toggle and TextInput take in its
  // description through the base call in their describe functions.
  Types::add<Slider>("Slider");
  Types::add<DropDown>("DropDown");
  Types::add<ScrollView>("ScrollView");
  Types::add<TextInput>("TextInput");
}

}  // namespace engine
