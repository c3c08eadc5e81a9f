#include "engine/ui/Layout.h"

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/UnderConstruction.h"

namespace engine {
namespace {

// Layout rules depend on each other: a text's width gives its height, that of a row, that of the list around it.
// Rules that never agree are given up after this many turns per rule.
constexpr std::size_t kMostTurns = 10;

struct State {
  std::vector<LayoutRule*> waiting;
  bool arranging = false;
};
Static<State> state;

// All layout rules, also those of templates. Each rule adds and removes itself.
std::vector<LayoutRule*>& rules() {
  static std::vector<LayoutRule*> rules;
  return rules;
}

bool works(const LayoutRule& rule) { return rule.isAlive() && rule.isEnabled() && !rule.object->isTemplate(); }

}  // namespace

LayoutRule::LayoutRule() {
  rules().push_back(this);
  Layout::wait(*this);
  Layout::outdated(*object);
}

LayoutRule::~LayoutRule() {
  std::erase(rules(), this);
  if (waits_) std::erase(state->waiting, this);
}

void LayoutRule::onEnabled() { Layout::outdated(*object); }

// Puts a rule on the waiting list, and marks its object's place as outdated, so that reading the place runs the
// layout.
void Layout::wait(LayoutRule& rule) {
  rule.transform->placeIsOutdated();
  if (std::exchange(rule.waits_, true)) return;
  state->waiting.push_back(&rule);
}

// The rules of an object may change its size, which also concerns the rules of its parent, and so on upwards.
void Layout::outdated(const SceneObject& object) {
  bool hasRules = true;
  for (auto* place = object.transform; place && hasRules; place = place->parent()) {
    hasRules = false;
    for (auto& component : place->object->components())
      if (auto* rule = component->type().cast<LayoutRule>(component.get())) {
        wait(*rule);
        hasRules = true;
      }
  }
}

void Layout::allOutdated() {
  for (auto* rule : rules()) wait(*rule);
}

void Layout::settle() {
  auto& waiting = state->waiting;
  if (waiting.empty() || state->arranging || FieldsPending::any()) return;
  state->arranging = true;
  const auto mostTurns = kMostTurns * rules().size();
  std::size_t turn = 0;
  for (; turn < waiting.size() && turn < mostTurns; ++turn) {
    auto& rule = *waiting[turn];
    rule.waits_ = false;
    if (works(rule)) guarded([&] { rule.arrange(); }, [&] { return rule.describePlace("arrange"); });
  }
  for (; turn < waiting.size(); ++turn) waiting[turn]->waits_ = false;
  waiting.clear();
  state->arranging = false;
}

}  // namespace engine
