#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Something that a creature holds or wears for a while: one picture of one of its skins.
struct AttachmentData {
  std::string skin;
  std::string slotName;
  std::string attachmentName;

  std::string ToString() const { return skin + "_" + attachmentName; }
  bool operator==(const AttachmentData&) const = default;
  static void describe(Type<AttachmentData>& type) {
    using A = AttachmentData;
    type.field("skin", &A::skin).field("slotName", &A::slotName).field("attachmentName", &A::attachmentName);
  }
};

}  // namespace nibbets
