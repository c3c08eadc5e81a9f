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

// The present pose of one creature or thing, and the pictures that it wears.
class Skeleton {
 public:
  explicit Skeleton(std::shared_ptr<const SkeletonData> data);

  const std::shared_ptr<const SkeletonData> data;
  std::vector<Bone> bones;
  std::vector<Slot> slots;
  std::vector<int> order;  // slots from back to front
  glm::vec2 scale{1};      // in addition to the scale of the object

  void setToSetUpPose();
  void setBonesToSetUpPose();
  void setSlotsToSetUpPose();
  void updateWorld();
  // True when the skeleton was put into its set-up pose, and its animations have not been applied since.
  bool isUnposed() const { return unposed_; }
  void markPosed() { unposed_ = false; }

  std::shared_ptr<Skin> skin() const { return skin_; }  // null: only the default skin
  void setSkin(const std::string& name);                // an unknown name is logged and changes nothing
  void setSkin(std::shared_ptr<Skin> skin);
  // Shows the pictures that the skin holds now; call this after a change of the skin.
  void refreshAttachments();
  void setAttachment(const std::string& slot, const std::string& name);  // "" for no picture
  void setAttachment(int slot, const std::string& name);

  // Positions and bounds are in the skeleton's own space.
  glm::vec2 bonePosition(int bone) const;
  Rect bounds() const;
  int pictureCount() const;  // only visible ones
  void draw(DrawList& list, SortKey key, const glm::mat4& place, glm::vec4 tint, const Material* material) const;

 private:
  std::shared_ptr<const Attachment> find(int slot, const std::string& name) const;
  std::array<glm::vec2, 4> corners(const Slot& slot, int bone) const;
  std::shared_ptr<Skin> skin_;
  bool unposed_ = true;
};

}  // namespace engine
