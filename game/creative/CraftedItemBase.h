#pragma once

#include "engine/draw/Sprite.h"
#include "framework/Prelude.h"
#include "game/creative/ItemType.h"

namespace nibbets {

// Something that the player has made. Its picture lies in a file, and is read when somebody wants to see it. All who show it
// or wear it hold the same record.
class CraftedItemBase {
 public:
  explicit CraftedItemBase(ItemType type) : type(type) {}
  virtual ~CraftedItemBase() = default;

  static const char* NameOf(ItemType type);  // as in the names of files

  const ItemType type;
  int baseItemID = 0;  // what it was made from: a picture to colour, or a hat's shape
  int itemID = 0;
  std::string texturePath;  // empty while it has no file

  // Nobody uses it. Only drawings care for the template.
  virtual bool IsFree(TemplateType drawingTemplate) const = 0;
  virtual void MarkDeleted() = 0;  // for whoever still holds it

  // None when the file is gone or damaged.
  std::shared_ptr<Texture> GetItemTexture();
  void SetItemTexture(std::shared_ptr<Texture> texture);
  std::shared_ptr<Sprite> GetItemSprite();
  bool IsLarge();            // its picture has more pixels than the house shows
  float ShownScale();        // of its picture in the house
  bool DeleteItemTexture();  // the file; false when there was none
  Ref<SceneObject> CreateItemImageObject();

 private:
  std::shared_ptr<Texture> LoadTexture() const;

  std::shared_ptr<Texture> itemTexture;
  std::shared_ptr<Sprite> itemSprite;
  bool isUnreadable = false;  // which is found out, and told, once
};

}  // namespace nibbets
