/*
 * An item's texture is read from its file when it is first asked for and then kept, and the sprite
 * is made from it on demand. A failed read is remembered too, so the file is not tried again until
 * `SetItemTexture` is called. The size test and the scale use the same lookup, so they may read
 * the file as well.
 */
#include "game/creative/CraftedItemBase.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"

namespace nibbets {
namespace {

constexpr int kLargePicture = 256;  // pixels high
constexpr float kScale = 0.8f, kScaleOfLarge = 0.2f;

}  // namespace

const char* CraftedItemBase::NameOf(ItemType type) {
  if (type == ItemType::Drawing) return "Drawing";
  if (type == ItemType::Hat) return "Hat";
  return "Default";
}

std::shared_ptr<Texture> CraftedItemBase::GetItemTexture() {
  if (itemTexture || isUnreadable) return itemTexture;
  itemTexture = LoadTexture();
  isUnreadable = !itemTexture;
  if (itemTexture) itemTexture->name = std::string("(runtime) crafted ") + NameOf(type) + " texture id " + std::to_string(itemID);
  return itemTexture;
}

std::shared_ptr<Texture> CraftedItemBase::LoadTexture() const {
  if (texturePath.empty() || !Files::exists(texturePath)) return nullptr;
  const auto texture = Texture::load(texturePath);
  if (texture) texture->apply(false, true);
  return texture;
}

void CraftedItemBase::SetItemTexture(std::shared_ptr<Texture> texture) {
  itemTexture = std::move(texture);
  // The old sprite was made from the old texture, so it is dropped and made anew at the next
  // request.
  itemSprite = nullptr;
  isUnreadable = false;
}

std::shared_ptr<Sprite> CraftedItemBase::GetItemSprite() {
  if (!itemSprite && GetItemTexture()) itemSprite = Sprite::make(itemTexture);
  return itemSprite;
}

// Removes the file but keeps a loaded texture and sprite; false can also mean that there was no
// file.
bool CraftedItemBase::DeleteItemTexture() {
  if (texturePath.empty() || !Files::exists(texturePath)) return false;
  try {
    Files::remove(texturePath);
    return true;
  } catch (const FileError& error) {
    Log::error(std::string("CraftedItemBase - ") + error.what());
    return false;
  }
}

bool CraftedItemBase::IsLarge() { return GetItemTexture() && itemTexture->height() > kLargePicture; }

// A picture 256 high is not yet large and gives 204.8 at 0.8; one 1024 high gives the same at 0.2.
float CraftedItemBase::ShownScale() { return IsLarge() ? kScaleOfLarge : kScale; }

Ref<SceneObject> CraftedItemBase::CreateItemImageObject() {
  const auto image = SceneObject::create("Picture " + std::to_string(baseItemID) + " " + std::to_string(itemID));
  image->add<SpriteRenderer>()->sprite = GetItemSprite();
  image->transform->setLocalScale({glm::vec2(ShownScale()), 1});
  return image;
}

}  // namespace nibbets
