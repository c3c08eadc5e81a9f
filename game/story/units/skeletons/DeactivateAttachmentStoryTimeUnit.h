/*
 * Supplies the two `Dress` variants between which `DressingUnit` chooses: an `Adult` takes the
 * attachment off itself, and for another skeleton `StoryTimeManager` does it. The story goes on
 * without waiting.
 */
#pragma once

#include "game/story/units/skeletons/DressingUnit.h"

namespace nibbets {

// Takes an attachment off a skeleton.
class DeactivateAttachmentStoryTimeUnit : public DressingUnit {
 public:
  void define() override {
    DressingUnit::define();
    Attachment = valueInput<AttachmentData>("Attachment Data");
  }

 private:
  void Dress(Flow& flow, Adult& adult) override { adult.DeactivateAttachment(Attachment(flow)); }
  void Dress(Flow& flow, Ref<SkeletonRenderer> skeleton) override { StoryTimeManager::Instance->DeactivateAttachment(skeleton, Attachment(flow)); }
  ValueInput<AttachmentData> Attachment;
};

}  // namespace nibbets
