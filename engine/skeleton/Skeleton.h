#pragma once

#include <array>
#include <memory>
#include <vector>

#include "engine/draw/DrawList.h"
#include "engine/skeleton/SkeletonData.h"

namespace engine {

struct Bone {
  glm::vec2 position{0};
  float rotation = 0;
  glm::vec2 scale{1};
  glm::mat3x2 world{1, 0, 0, 1, 0, 0};  // in the skeleton's own space
};

struct Slot {
  std::string attachmentName;
  std::shared_ptr<const Attachment> attachment;
  glm::vec4 colour{1};
  bool isSeen() const { return attachment && attachment->sprite && colour.a > 0; }
};

// How one puppet stands at this moment, and what it wears.
class Skeleton {
 public:
  explicit Skeleton(std::shared_ptr<const SkeletonData> data);

  const std::shared_ptr<const SkeletonData> data;
  std::vector<Bone> bones;
  std::vector<Slot> slots;
  std::vector<int> order;  // slots from back to front
  glm::vec2 scale{1};      // apart from that of the object

  void setToSetUpPose();
  void setBonesToSetUpPose();
  void setSlotsToSetUpPose();
  void updateWorld();
  // It stands as it was set up, and what it is doing has not been applied since.
  bool isUnposed() const { return unposed_; }
  void markPosed() { unposed_ = false; }

  std::shared_ptr<Skin> skin() const { return skin_; }  // none: only the default one
  void setSkin(const std::string& name);                // an unknown one is logged and changes nothing
  void setSkin(std::shared_ptr<Skin> skin);
  // After a skin was changed: shows what it holds now.
  void refreshAttachments();
  void setAttachment(const std::string& slot, const std::string& name);  // "" for none
  void setAttachment(int slot, const std::string& name);

  // Places of bones and pictures in the skeleton's own space.
  glm::vec2 bonePosition(int bone) const;
  Rect bounds() const;
  int pictureCount() const;  // of those that can be seen
  void draw(DrawList& list, SortKey key, const glm::mat4& place, glm::vec4 tint, const Material* material) const;

 private:
  std::shared_ptr<const Attachment> find(int slot, const std::string& name) const;
  std::array<glm::vec2, 4> corners(const Slot& slot, int bone) const;
  std::shared_ptr<Skin> skin_;
  bool unposed_ = true;
};

}  // namespace engine
