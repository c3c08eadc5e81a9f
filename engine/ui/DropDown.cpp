/*
 * Keeps one chosen index into a list of options, shows its text in `label`, and builds a list of
 * rows under the widget while it is open. Both setters end in `setValueQuietly`, which holds the
 * index within the options. A click on a row closes the list and then goes through `setValue`, so
 * `onChanged` is invoked for a new choice. `list_` is the one record of whether the list is open.
 */
#include "engine/ui/DropDown.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr int kAboveOthers = 30000;
constexpr float kEverywhere = 100000;

}  // namespace

void DropDown::describe(Type<DropDown>& type) {
  // `options` stands before `value` because a value that is set while there are no options is
  // clamped to 0. `value` is bound to the quiet setter, so setting it this way does not invoke
  // `onChanged`.
  type.base<Selectable>()
      .field("label", &DropDown::label)
      .property("options", &DropDown::options, &DropDown::setOptions)
      .property("value", &DropDown::value, &DropDown::setValueQuietly)
      .field("onChanged", &DropDown::onChanged);
}

void DropDown::onEnabled() {
  Selectable::onEnabled();
  // `label` is a plain field that can be assigned without a refresh, so its text is written here.
  setValueQuietly(value_);
}

void DropDown::onDisabled() {
  close();
  Selectable::onDisabled();
}

void DropDown::setOptions(std::vector<std::string> options) {
  options_ = std::move(options);
  // The rows carry indices and texts of the old options, so an open list can't stay. The value may
  // shrink without an event: 4 of five options becomes 1 when only two are left.
  close();
  setValueQuietly(value_);
}

void DropDown::setValue(int value) {
  const int before = value_;
  setValueQuietly(value);
  // Compares the clamped value, not the argument: with three options and value 2, a call with 9
  // gives 2 again and no event.
  if (value_ != before) onChanged.invoke(value_);
}

void DropDown::setValueQuietly(int value) {
  // The size is cast before 1 is subtracted, as an unsigned 0 - 1 would wrap. The outer `max`
  // keeps the upper limit at 0 without options, since `std::clamp` needs limits in order.
  value_ = std::clamp(value, 0, std::max(static_cast<int>(options_.size()) - 1, 0));
  if (label) label->setText(options_.empty() ? std::string() : options_[static_cast<std::size_t>(value_)]);
}

void DropDown::onPointerClick(const PointerEvent& event) {
  if (!answers(event)) return;
  if (isOpen())
    close();
  else
    open();
}

void DropDown::open() {
  if (isOpen() || options_.empty()) return;
  const auto top = SceneObject::create("Options", transform);
  list_ = top;
  const auto canvas = top->add<Canvas>();
  canvas->setSortingOrder(kAboveOthers);
  canvas->setAnchors(Anchors::stretch());
  canvas->setSizeDelta({0, 0});

  // An invisible button around the list: a tap outside the options closes it.
  const auto around = SceneObject::create("Around", top->transform);
  around->add<Graphic>()->rect().setSizeDelta(glm::vec2(kEverywhere));
  around->add<Button>()->onClick.add(this, &DropDown::close);

  // Created after "Around", so the rows come later in the tree and get the taps before it.
  const auto rows = SceneObject::create("Rows", top->transform);
  const auto rect = UiRect::of(rows.get());
  // Anchored to the widget's bottom edge with the pivot at the top, the rows hang down from it.
  // The width follows the anchors, so the fitter is left only the height.
  rect->setAnchors({0, 0}, {1, 0});
  rect->setPivot({0.5f, 1});
  rect->setSizeDelta({0, 0});
  rows->add<VerticalLayout>()->stretch = true;
  rows->add<ContentFitter>()->width = false;
  for (int i = 0; i < static_cast<int>(options_.size()); ++i) addOption(i, rows->transform);
}

void DropDown::addOption(int index, Ref<Transform> list) {
  const auto row = SceneObject::create(options_[static_cast<std::size_t>(index)], list);
  const auto picture = row->add<Image>();
  picture->rect().setSizeDelta(UiRect::of(object)->size());
  // The row copies the look of the widget's own image. Without one it keeps the plain image that
  // was just added.
  if (const auto own = object->get<Image>()) {
    picture->setSprite(own->sprite());
    picture->setSliced(own->isSliced());
    picture->setColour(own->colour());
  }
  const auto button = row->add<Button>();
  button->setColours(colours());
  button->onClick.add(this, [this, index] {
    // Closing comes first, so handlers of `onChanged` find `isOpen()` false and may open the list
    // anew.
    close();
    setValue(index);
  });
  if (!label) return;
  const auto text = instantiate(label, row->transform);
  text->setText(options_[static_cast<std::size_t>(index)]);
}

void DropDown::close() {
  destroy(list_);
  list_ = nullptr;
}

}  // namespace engine
