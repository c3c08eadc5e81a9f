#include "engine/ui/Layout.h"

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/UnderConstruction.h"

namespace engine {
namespace {

// Rules hang on each other: a text's width gives its height, that of a row, that of the list around it. They are
// repeated until nothing moves any more; those that never agree are left after this many rounds.
constexpr int kMostRounds = 10;

struct State {
  bool pending = false;
  bool arranging = false;
  bool moved = false;
};
Static<State> state;

// Objects outlive a restart of the engine's static values by a moment, so this list is kept by the rules themselves.
std::vector<LayoutRule*>& rules() {
  static std::vector<LayoutRule*> rules;
  return rules;
}

bool works(const LayoutRule& rule) { return rule.isAlive() && rule.isEnabled() && !rule.object->isTemplate(); }

}  // namespace

LayoutRule::LayoutRule() {
  rules().push_back(this);
  begin();
}

LayoutRule::~LayoutRule() { std::erase(rules(), this); }

void LayoutRule::onEnabled() { begin(); }

void LayoutRule::begin() {
  transform->placeIsOutdated();
  Layout::outdated();
}

void Layout::outdated() {
  state->moved = true;
  if (state->pending || state->arranging) return;
  state->pending = true;
  // Places that are already worked out have to be asked for again.
  for (auto* rule : rules())
    if (works(*rule)) rule->transform->placeIsOutdated();
}

void Layout::settle() {
  if (!state->pending || state->arranging || FieldsPending::any()) return;
  state->arranging = true;
  state->pending = false;
  for (int round = 0; round < kMostRounds; ++round) {
    state->moved = false;
    for (std::size_t i = 0; i < rules().size(); ++i) {
      auto& rule = *rules()[i];
      if (works(rule)) guarded([&] { rule.arrange(); }, [&] { return rule.describePlace("arrange"); });
    }
    if (!state->moved) break;
  }
  state->arranging = false;
}

}  // namespace engine
