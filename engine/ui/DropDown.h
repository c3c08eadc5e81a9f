#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"

namespace engine {

// Shows the chosen one of some options, and a list of all of them when it is clicked. The list looks like the widget
// itself.
class DropDown : public Selectable, public ClickHandler {
 public:
  Ref<Label> label;  // shows the choice
  BoundEvent<int> onChanged;

  const std::vector<std::string>& options() const { return options_; }
  void setOptions(std::vector<std::string> options);
  int value() const { return value_; }
  void setValue(int value);  // `onChanged` is invoked only when the value differs
  void setValueQuietly(int value);

  bool isOpen() const { return list_ != nullptr; }
  void open();
  void close();

  void onEnabled() override;
  void onDisabled() override;
  void onPointerClick(const PointerEvent& event) override;
  static void describe(Type<DropDown>& type);

 private:
  void addOption(int index, Ref<Transform> list);

  std::vector<std::string> options_;
  int value_ = 0;
  Ref<SceneObject> list_;
};

}  // namespace engine
