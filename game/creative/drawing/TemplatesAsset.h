#pragma once

#include "engine/scene/DataAsset.h"
#include "engine/scene/Templates.h"
#include "framework/Prelude.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// A picture that can be coloured.
struct DrawingTemplate {
  std::string pictureTemplate;  // a name, so that templates are loaded only when they are needed
  bool needsFrame = false;
  TemplateType type = TemplateType::Picture;
  bool adLocked = false;

  Ref<SceneObject> Get() const { return Templates::get(pictureTemplate); }
  static void describe(Type<DrawingTemplate>& type) {
    type.field("pictureTemplate", &DrawingTemplate::pictureTemplate).field("needsFrame", &DrawingTemplate::needsFrame);
    type.field("type", &DrawingTemplate::type).field("adLocked", &DrawingTemplate::adLocked);
  }
};

// All pictures that can be coloured. Saved drawings refer to them by their place in this list, so new pictures must come last.
class TemplatesAsset : public DataAsset {
 public:
  std::vector<DrawingTemplate> templates;
  static void describe(Type<TemplatesAsset>& type) { type.field("templates", &TemplatesAsset::templates); }
};

}  // namespace nibbets
