#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "framework/Prelude.h"

namespace nibbets {

// One person on the credits page, with the role.
class CreditLine : public Component {
 public:
  Ref<Label> nameText, roleText;
  void SetName(const std::string& name) { nameText->setText(name); }
  void SetRole(const std::string& role) { roleText->setText(role); }
  static void describe(Type<CreditLine>& type) { type.field("nameText", &CreditLine::nameText).field("roleText", &CreditLine::roleText); }
};

// The credits page, which starts at the top each time it is opened.
class CreditsTabUI : public Component {
 public:
  Ref<ScrollView> scrollRect;
  void onEnabled() override { scrollRect->setVerticalPosition(1); }
  static void describe(Type<CreditsTabUI>& type) { type.field("scrollRect", &CreditsTabUI::scrollRect); }
};

}  // namespace nibbets
