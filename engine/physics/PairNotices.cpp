#include "engine/physics/PairNotices.h"

#include "engine/core/Log.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

Static<bool> reversed{false};

using Hook = void (Component::*)(const Contact&);
constexpr Hook kHooks[2][3] = {{&Component::onContactEnter, &Component::onContactStay, &Component::onContactExit},
                               {&Component::onTriggerEnter, &Component::onTriggerStay, &Component::onTriggerExit}};

bool hears(const Ref<Collider>& party) { return party && party->isActive(); }

// The list of components may grow while they are told.
void tellComponents(SceneObject& object, Hook hook, const Contact& contact) {
  for (std::size_t i = 0; i < object.components().size(); ++i) {
    auto& component = *object.components()[i];
    if (component.isAlive() && component.isActive())
      guarded([&] { (component.*hook)(contact); }, [&] { return component.describePlace("contact"); });
  }
}

void tell(Collider& party, Hook hook, const Contact& contact) {
  const auto body = party.body();
  tellComponents(*party.object, hook, contact);
  if (body && body->object != party.object) tellComponents(*body->object, hook, contact);
}

Contact seenFrom(const Meeting& meeting, bool fromSecond) {
  const auto& other = fromSecond ? meeting.first : meeting.second;
  Contact contact{{}, other, {}, fromSecond ? -meeting.relativeVelocity : meeting.relativeVelocity, meeting.points};
  if (other) {
    contact.object = other->object;
    contact.body = other->body();
  }
  if (fromSecond)
    for (auto& point : contact.points) point.normal = -point.normal;
  return contact;
}

}  // namespace

void PairNotices::tellSecondFirst(bool on) { reversed = on; }

bool PairNotices::touched(const Collider& a, const Collider& b) const {
  return known_.contains(std::minmax(a.id(), b.id()));
}

void PairNotices::partFromAll(const Collider& collider) {
  for (auto& [key, pair] : known_)
    if (key.first == collider.id() || key.second == collider.id()) pair.parted = true;
}

void PairNotices::queue(Kind kind, const Known& pair, Meeting meeting) {
  queue_.push_back({kind, pair.trigger, std::move(meeting)});
}

void PairNotices::update(std::vector<Meeting> meetings) {
  ++update_;
  for (auto& meeting : meetings) {
    const bool trigger = meeting.first->isTrigger() || meeting.second->isTrigger();
    const auto [place, isNew] =
        known_.try_emplace(keyOf(meeting.first, meeting.second), Known{meeting.first, meeting.second, trigger});
    auto& pair = place->second;
    const bool begins = isNew || pair.parted || pair.trigger != trigger;
    if (begins && !isNew && pair.told) queue(Kind::Exit, pair, {pair.first, pair.second});
    if (begins) pair = {meeting.first, meeting.second, trigger};
    pair.seen = update_;
    queue(begins ? Kind::Enter : Kind::Stay, pair, std::move(meeting));
  }
  std::erase_if(known_, [&](auto& entry) {
    auto& pair = entry.second;
    if (pair.seen == update_) return false;
    if (pair.told) queue(Kind::Exit, pair, {pair.first, pair.second});
    return true;
  });
}

void PairNotices::deliver() {
  const auto notices = std::exchange(queue_, {});
  for (auto& notice : notices) {
    const bool bothHear = hears(notice.meeting.first) && hears(notice.meeting.second);
    if (notice.kind != Kind::Exit && !bothHear)
      continue;  // whoever is left hears of the end, if it heard of the beginning
    if (notice.kind == Kind::Enter)
      if (const auto pair = known_.find(keyOf(notice.meeting.first, notice.meeting.second)); pair != known_.end())
        pair->second.told = true;
    tellBoth(notice);
  }
}

void PairNotices::tellBoth(const Notice& notice) {
  const auto hook = kHooks[notice.trigger][static_cast<int>(notice.kind)];
  const Contact contacts[] = {seenFrom(notice.meeting, false), seenFrom(notice.meeting, true)};
  for (bool second : {*reversed, !*reversed}) {
    const auto& party = second ? notice.meeting.second : notice.meeting.first;
    const auto& other = second ? notice.meeting.first : notice.meeting.second;
    if (hears(party) && (notice.kind == Kind::Exit || hears(other))) tell(*party, hook, contacts[second]);
  }
}

}  // namespace engine
