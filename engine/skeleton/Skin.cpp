/*
 * Keeps a skin as a list of entries, searched from the front by slot and name together. Since
 * set() overwrites a match and appends only when there is none, it adds no duplicates, and get()
 * can stop at the first hit. Skins share their attachments by pointer, so a changed picture is
 * made with showing() and then set.
 */
#include "engine/skeleton/Skin.h"

#include <algorithm>

namespace engine {

std::shared_ptr<Attachment> Attachment::showing(std::shared_ptr<Sprite> other, std::shared_ptr<Material> drawnWith, float unitsPerPixel) const {
  auto copy = std::make_shared<Attachment>(*this);
  copy->sprite = std::move(other);
  // Null here drops the original's material too.
  copy->material = std::move(drawnWith);
  // Replaces the old scale in both directions; position, rotation and colour stay as copied.
  copy->scale = glm::vec2(unitsPerPixel * Sprite::kPixelsPerUnit);
  return copy;
}

std::shared_ptr<const Attachment> Skin::get(int slot, const std::string& wanted) const {
  for (auto& entry : entries_)
    if (entry.slot == slot && entry.name == wanted) return entry.attachment;
  return nullptr;
}

void Skin::set(int slot, const std::string& place, std::shared_ptr<const Attachment> attachment) {
  for (auto& entry : entries_) {
    if (entry.slot != slot || entry.name != place) continue;
    entry.attachment = std::move(attachment);
    return;
  }
  entries_.push_back({slot, place, std::move(attachment)});
}

void Skin::remove(int slot, const std::string& place) {
  std::erase_if(entries_, [&](const Entry& entry) { return entry.slot == slot && entry.name == place; });
}

void Skin::add(const Skin& other) {
  for (auto& entry : other.entries_) set(entry.slot, entry.name, entry.attachment);
}

std::shared_ptr<Skin> Skin::copy(const std::string& newName) const {
  auto skin = std::make_shared<Skin>(newName);
  // Copies the list but not the attachments: later set() calls on one skin leave the other alone.
  skin->entries_ = entries_;
  return skin;
}

}  // namespace engine
