/*
 * Keeps the mark's visibility in step with the on state; setOn ignores a repeated value and
 * otherwise invokes onChanged after the update.
 */
#include "engine/ui/Toggle.h"

namespace engine {

void Toggle::describe(Type<Toggle>& type) {
  type.base<Selectable>().field("mark", &Toggle::mark).property("on", &Toggle::isOn, &Toggle::setOnQuietly).field("onChanged", &Toggle::onChanged);
}

void Toggle::onEnabled() {
  Selectable::onEnabled();
  // Applies the stored state again, since the mark may have been assigned after it.
  setOnQuietly(on_);
}

void Toggle::setOn(bool on) {
  if (on == on_) return;
  setOnQuietly(on);
  onChanged.invoke(on);
}

void Toggle::setOnQuietly(bool on) {
  on_ = on;
  if (mark) mark->setEnabled(on);
}

}  // namespace engine
