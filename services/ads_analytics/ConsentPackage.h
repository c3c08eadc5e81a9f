#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

// A package that asks players for their consent, where a law wants that.
class IConsentPackageImplementation {
 public:
  virtual ~IConsentPackageImplementation() = default;
  virtual bool CanShowSettingsPopup() = 0;
  Event<bool> OnCanShowSettingsValueChanged;
  virtual void ShowConsentPopup() = 0;
  virtual void ShowSettingsPopup() = 0;
};

// Passes calls on to the installed consent package. This build has none: `CanShowSettingsPopup` is false and the rest
// does nothing.
class ConsentPackage {
 public:
  static void SetConsentPackageImplementation(std::shared_ptr<IConsentPackageImplementation> implementation) { *impl = std::move(implementation); }
  static bool CanShowSettingsPopup() { return *impl && (*impl)->CanShowSettingsPopup(); }
  static HandlerToken AddCanShowSettingsValueChanged(std::function<void(bool)> handler) {
    return *impl ? (*impl)->OnCanShowSettingsValueChanged.add([handler = std::move(handler)](bool can) { handler(can); }) : HandlerToken();
  }
  static void RemoveCanShowSettingsValueChanged(HandlerToken handler) {
    if (*impl) (*impl)->OnCanShowSettingsValueChanged.remove(handler);
  }
  static void ShowConsentPopup() {
    if (*impl) (*impl)->ShowConsentPopup();
  }
  static void ShowSettingsPopup() {
    if (*impl) (*impl)->ShowSettingsPopup();
  }

 private:
  static inline Static<std::shared_ptr<IConsentPackageImplementation>> impl;
};

}  // namespace nibbets
