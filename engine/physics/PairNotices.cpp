/*
 * Turns the list of pairs that touch in a step into notices of entering, staying and leaving.
 * update() compares the list with the pairs known so far and only fills a queue; deliver() empties
 * it and calls the hooks of the components. Each list must be complete, since a known pair that is
 * absent from it counts as ended. A pair remembers whether its beginning was delivered, so that no
 * end is queued for a contact nobody heard of.
 */
#include "engine/physics/PairNotices.h"

#include "engine/core/Log.h"
#include "engine/core/Static.h"

namespace engine {
namespace {

Static<bool> reversed{false};

using Hook = void (Component::*)(const Contact&);
// The row is the trigger flag, the column the value of Kind, so the order must match that enum.
constexpr Hook kHooks[2][3] = {{&Component::onContactEnter, &Component::onContactStay, &Component::onContactExit},
                               {&Component::onTriggerEnter, &Component::onTriggerStay, &Component::onTriggerExit}};

bool hears(const Ref<Collider>& party) { return party && party->isActive(); }

// By index, since a component that is told may add others to the object.
void tellComponents(SceneObject& object, Hook hook, const Contact& contact) {
  for (std::size_t i = 0; i < object.components().size(); ++i) {
    auto& component = *object.components()[i];
    if (component.isAlive() && component.isActive()) guarded([&] { (component.*hook)(contact); }, [&] { return component.describePlace("contact"); });
  }
}

void tell(Collider& party, Hook hook, const Contact& contact) {
  // Fetched before any hook runs, as a hook may move the object away from its body. A body on the
  // same object is not told twice.
  const auto body = party.body();
  tellComponents(*party.object, hook, contact);
  if (body && body->object != party.object) tellComponents(*body->object, hook, contact);
}

Contact contactWith(const Ref<Collider>& other, glm::vec3 relativeVelocity, std::vector<ContactPoint> points) {
  Contact contact{{}, other, {}, relativeVelocity, std::move(points)};
  if (other) {
    contact.object = other->object;
    contact.body = other->body();
  }
  return contact;
}

std::vector<ContactPoint> seenFromBehind(std::vector<ContactPoint> points) {
  for (auto& point : points) point.normal = -point.normal;
  return points;
}

}  // namespace

void PairNotices::tellSecondFirst(bool on) { reversed = on; }

bool PairNotices::touched(const Collider& a, const Collider& b) const { return known_.find(std::minmax(a.id(), b.id())); }

void PairNotices::partFromAll(const Collider& collider) {
  // Only marks the pairs: the next update() either ends them or, if they still touch, queues an
  // end and a new beginning.
  for (auto& [key, pair] : known_)
    if (key.first == collider.id() || key.second == collider.id()) pair.parted = true;
}

void PairNotices::queue(Kind kind, const Known& pair, Meeting meeting) { queue_.push_back({kind, pair.trigger, std::move(meeting)}); }

void PairNotices::update(std::vector<Meeting> meetings) {
  ++update_;
  queue_.reserve(queue_.size() + meetings.size());
  for (auto& meeting : meetings) {
    const bool trigger = meeting.first->isTrigger() || meeting.second->isTrigger();
    const auto [known, isNew] = known_.make(keyOf(meeting.first, meeting.second));
    auto& pair = *known;
    const bool begins = isNew || pair.parted || pair.trigger != trigger;
    // Has to come before the next line, which overwrites the pair: the end must carry the old
    // trigger flag. If a touching collider becomes a trigger, its contact exit is queued first and
    // its trigger enter after it.
    if (begins && !isNew && pair.told) queue(Kind::Exit, pair, {pair.first, pair.second});
    if (begins) pair = {meeting.first, meeting.second, trigger};
    // Set after the possible overwrite, which puts `seen` back to 0; otherwise the pair would be
    // erased below.
    pair.seen = update_;
    queue(begins ? Kind::Enter : Kind::Stay, pair, std::move(meeting));
  }
  std::vector<std::pair<Key, Known>> ended;
  known_.eraseIf([&](auto& entry) {
    if (entry.value.seen == update_) return false;
    if (entry.value.told) ended.push_back({entry.key, entry.value});
    return true;
  });
  // In the order in which the colliders were created, not in that in which they met.
  std::sort(ended.begin(), ended.end(), [](auto& a, auto& b) { return a.first < b.first; });
  for (auto& [key, pair] : ended) queue(Kind::Exit, pair, {pair.first, pair.second});
}

void PairNotices::deliver() {
  // Takes the whole queue first, so that notices queued while hooks run wait for the next call and
  // do not disturb this loop.
  auto notices = std::exchange(queue_, {});
  for (auto& notice : notices) {
    const bool bothHear = hears(notice.meeting.first) && hears(notice.meeting.second);
    if (notice.kind != Kind::Exit && !bothHear) continue;  // the end of a contact is also told when only one of the two is left
    if (notice.kind == Kind::Enter)
      if (auto* pair = known_.find(keyOf(notice.meeting.first, notice.meeting.second))) pair->told = true;
    tellBoth(notice);
  }
}

void PairNotices::tellBoth(Notice& notice) {
  const auto hook = kHooks[notice.trigger][static_cast<int>(notice.kind)];
  auto& [first, second, velocity, points] = notice.meeting;
  // The first contact copies the points before the second one moves them; the elements are built
  // from left to right.
  const Contact contacts[] = {contactWith(second, velocity, points), contactWith(first, -velocity, seenFromBehind(std::move(points)))};
  // Runs through false, true, or through true, false when reversed. Both parties are checked again
  // each time, because the hooks of one may have destroyed or disabled the other.
  for (bool isSecond : {*reversed, !*reversed}) {
    const auto& party = isSecond ? second : first;
    const auto& other = isSecond ? first : second;
    if (hears(party) && (notice.kind == Kind::Exit || hears(other))) tell(*party, hook, contacts[isSecond]);
  }
}

}  // namespace engine
