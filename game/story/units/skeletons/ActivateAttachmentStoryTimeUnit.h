#pragma once

#include "game/story/units/skeletons/DressingUnit.h"

namespace nibbets {

// Puts an attachment onto a skeleton: a scarf, foam, or a thing to hold.
class ActivateAttachmentStoryTimeUnit : public DressingUnit {
 public:
  void define() override {
    DressingUnit::define();
    Attachment = valueInput<AttachmentData>("Attachment Data");
  }

 private:
  void Dress(Flow& flow, Adult& adult) override { adult.ActivateAttachment(Attachment(flow)); }
  void Dress(Flow& flow, Ref<SkeletonRenderer> skeleton) override { StoryTimeManager::Instance->ActivateAttachment(skeleton, Attachment(flow)); }
  ValueInput<AttachmentData> Attachment;
};

}  // namespace nibbets
