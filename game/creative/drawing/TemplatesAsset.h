#pragma once

#include "engine/scene/DataAsset.h"
#include "engine/scene/Templates.h"
#include "framework/Prelude.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// A picture that can be coloured.
struct DrawingTemplate {
  std::string pictureTemplate;  // by its name: most of them are never looked at on a day
  bool needsFrame = false;
  TemplateType type = TemplateType::Picture;
  bool adLocked = false;

  Ref<SceneObject> Get() const { return Templates::get(pictureTemplate); }
  static void describe(Type<DrawingTemplate>& type) {
    type.field("pictureTemplate", &DrawingTemplate::pictureTemplate).field("needsFrame", &DrawingTemplate::needsFrame);
    type.field("type", &DrawingTemplate::type).field("adLocked", &DrawingTemplate::adLocked);
  }
};

// All pictures that can be coloured. Drawings remember theirs by its place in this list, so new ones come last.
class TemplatesAsset : public DataAsset {
 public:
  std::vector<DrawingTemplate> templates;
  static void describe(Type<TemplatesAsset>& type) { type.field("templates", &TemplatesAsset::templates); }
};

}  // namespace nibbets
