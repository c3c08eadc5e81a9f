#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// Something that the player has made. Its picture lies in a file, and is read when it is first shown. Frames, hats and windows
// that show the item share one object.
class CraftedItemBase {
 public:
  explicit CraftedItemBase(ItemType type) : type(type) {}
  virtual ~CraftedItemBase() = default;

  static const char* NameOf(ItemType type);  // for file names and logs

  const ItemType type;
  int baseItemID = 0;  // number of the template that the player started from: a picture to colour, or a shape of hat
  int itemID = 0;
  std::string texturePath;  // empty until the picture is saved

  // True if the item is not in use: the drawing hangs in no frame, or no creature wears the hat. For hats the template does not
  // matter.
  virtual bool IsFree(TemplateType drawingTemplate) const = 0;
  virtual void MarkDeleted() = 0;  // tells objects that still refer to the item

  // Returns none if the file is gone or damaged.
  std::shared_ptr<Texture> GetItemTexture();
  void SetItemTexture(std::shared_ptr<Texture> texture);
  std::shared_ptr<Sprite> GetItemSprite();
  bool IsLarge();            // true if the picture has more pixels than the house shows
  float ShownScale();        // scale of the picture in the house
  bool DeleteItemTexture();  // deletes the file; false if there was none
  Ref<SceneObject> CreateItemImageObject();

 private:
  std::shared_ptr<Texture> LoadTexture() const;

  std::shared_ptr<Texture> itemTexture;
  std::shared_ptr<Sprite> itemSprite;
  bool isUnreadable = false;  // set after the first failure, so that it is logged only once
};

}  // namespace nibbets
