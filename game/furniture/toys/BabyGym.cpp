/*
 * Runs a mat on which kids play in timed turns and adults may join them. A creature gets a place,
 * walks or drops to it in `Arrive`, and then plays. Kid and adult places are paired by number: a
 * kid who finds its partner playing goes over to one shared turn, whose end sends both away.
 * `interactionZoneObstacle` is switched on when a kid arrives and also serves as the sign, read in
 * `onFrame`, that the gym still has to come to rest.
 */
#include "game/furniture/toys/BabyGym.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Kid.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {
namespace {

constexpr const char* kKidPlays = "ActivateKidInteraction";
constexpr const char* kAdultPlays = "ActivateAdultInteraction";
constexpr int kTrack = 0;  // the skeleton's track for all movements of the gym

// Takes an empty handle, too, and leaves the handle empty, so it can be called before any sound
// was played.
void Silence(Ref<SoundObject>& sound) {
  if (sound) sound->Stop();
  sound = {};
}

}  // namespace

void BabyGym::onCreated() {
  SlotItem::onCreated();
  Offer(kKidPlays, kidSlots);
  Offer(kAdultPlays, adultSlots);
}

void BabyGym::onStarted() {
  interactionZoneObstacle->setEnabled(false);
  skeletonAnimation->state()->onEvent.add([self = Ref<BabyGym>(this)](Ref<TrackEntry>, SkeletonEvent event) {
    // The text of an event names the toy that sounds. The reference is tested because the gym may
    // be gone when an event comes.
    if (self) self->Ring(event.text);
  });
}

void BabyGym::describe(Type<BabyGym>& type) {
  using B = BabyGym;
  type.base<SlotItem>().base<Tappable>().field("kidSlots", &B::kidSlots).field("adultSlots", &B::adultSlots);
  type.field("interactionZoneObstacle", &B::interactionZoneObstacle).field("adultPlay01", &B::adultPlay01).field("babyPlay01", &B::babyPlay01);
  type.field("babyPlay02", &B::babyPlay02).field("babyPlay03", &B::babyPlay03).field("babyPlay04", &B::babyPlay04).field("playerTap", &B::playerTap);
  type.field("sunSFX", &B::sunSFX).field("rocketSFX", &B::rocketSFX).field("planetSFX", &B::planetSFX);
  type.method("ActivateInteraction", &B::ActivateInteraction)
      .method(kKidPlays, &B::ActivateKidInteraction)
      .method(kAdultPlays, &B::ActivateAdultInteraction);
}

// ---- Places

bool BabyGym::IsKidInterracting() const {
  return std::any_of(kidSlots.begin(), kidSlots.end(), [](const Slot& place) { return !place.IsEmpty(); });
}

GenericSlot* BabyGym::PartnerOf(const Slot& kidPlace) {
  // The kid place with ID 1 belongs to `adultSlots[1]`. With fewer adult places than kid places,
  // the last kids have no partner; a negative ID turns into a huge number and gives null as well.
  const auto number = static_cast<std::size_t>(kidPlace.ID);
  return number < adultSlots.size() ? &adultSlots[number] : nullptr;
}

bool BabyGym::Suits(const Slot&, const Animal& animal, const std::string& target) {
  // Any target but the adults' one is taken as meant for kids.
  return target == kAdultPlays ? animal.IsAdult() : animal.IsKid();
}

// Adults only join while a kid is on the mat.
bool BabyGym::IsFree(const Slot& slot, const Ref<GrownAnimal>& animal, bool checkIntent) const {
  return IsOpen(slot, animal, checkIntent) && (IsFor(slot, kKidPlays) || IsKidInterracting());
}

// Creatures stay on the floor, whatever the height of the place's bone.
SlotItem::Way BabyGym::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.point.y = HouseFloor::GetFloorYFromZStatic(way.point.z);
  way.movesThing = false;
  return way;
}

bool BabyGym::InvitesCarried() const {
  const auto& house = *HouseCreatures::Instance;
  // Follows the rule of `IsFree`: a carried kid is invited at any time, a carried adult only if a
  // kid is there.
  return house.isKidBeingDragged || (house.isAdultBeingDragged && IsKidInterracting());
}

std::vector<Slot*> BabyGym::InvitingPlaces() const { return PlacesFor(HouseCreatures::Instance->isKidBeingDragged ? kKidPlays : kAdultPlays); }

// ---- Coming

void BabyGym::ActivateInteraction(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  if (animal.as<Kid>()) return ActivateKidInteraction(animal, std::move(onComplete));
  if (animal.as<Adult>()) return ActivateAdultInteraction(animal, std::move(onComplete));
  Log::error("BabyGym - ActivateInteraction - Animal is neither Kid nor Adult.");
}

void BabyGym::ActivateKidInteraction(Ref<GrownAnimal> kid, Slot::Completed onComplete) {
  Receive(FirstPlace(kid, kKidPlays, false), kid, std::move(onComplete), [this](const Stay& stay) {
    Arrive(stay, [this](const Stay& there) {
      // From now on `onFrame` watches for the moment when no kid is left.
      interactionZoneObstacle->setEnabled(true);
      PlayAlone(there, 1);
    });
  });
}

void BabyGym::ActivateAdultInteraction(Ref<GrownAnimal> adult, Slot::Completed onComplete) {
  Receive(FirstPlace(adult, kAdultPlays, false), adult, std::move(onComplete),
          [this](const Stay& stay) { Arrive(stay, [this](const Stay& there) { JoinIn(there); }); });
}

void BabyGym::Arrive(const Stay& stay, const Act& play) {
  const auto place = WayInto(stay.Place()).point;
  const auto arrive = stay.WhileOn([this, stay, place, play](bool success) {
    // A creature that does not get there must still give up its place.
    if (!success) return End(stay, false);
    stay.Animal().transform->setPosition(place);
    play(stay);
  });
  // A creature in the player's hand falls to the place instead of walking there.
  if (stay.IsCarried())
    stay.Grown().DropInto(place, arrive, Way().dropSpeed);
  else
    stay.Grown().WalkTo(place, arrive, true, true, -1);
}

// ---- Playing

void BabyGym::PlayAlone(const Stay& stay, int turn) {
  const auto* partner = PartnerOf(stay.Place());
  // An adult that is still on its way does not count, as only a playing one is in the `Animating`
  // state.
  if (partner && partner->activeAnimal && partner->activeAnimal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Animating) return PlayTogether(stay);
  SoundItem* const sounds[] = {&babyPlay01, &babyPlay02, &babyPlay03, &babyPlay04};
  // The upper end is exclusive, so this is an index from 0 to 3. The movements count from 1: index
  // 2 plays `babyPlay03` with the movement "babyPlay03".
  const int toy = Random::range(0, 4);
  const auto number = std::to_string(toy + 1);
  Show("babyPlay0" + number, *sounds[toy]);
  stay.Animal().PlayAnimation("interactions/bodyFrontBabyPlay0" + number, true, TrackBody);
  after(TURN_TIME, stay.WhileOn([this, stay, turn] {
    // Turns are counted from 1, and one below `GUARANTEED_TURNS` is always followed by another.
    // After that, 0 or 1 is drawn each time, and 1 plays on.
    const bool playsOn = turn < GUARANTEED_TURNS || Random::range(0, 2) == 1;
    if (playsOn)
      PlayAlone(stay, turn + 1);
    else
      End(stay, true);
  }));
}

void BabyGym::PlayTogether(const Stay& stay) {
  stay.Animal().PlayAnimation("interactions/bodyFrontAdultPlay01", true, TrackBody);
  // `End` takes the adult in the paired place along, so one timer is enough for both.
  after(TURN_TIME, stay.WhileOn([this, stay] { End(stay, true); }));
}

// The kid may have left the mat while the adult was on its way.
void BabyGym::JoinIn(const Stay& stay) {
  if (!IsKidInterracting()) return End(stay, false);
  // The adult sets no timer of its own. The kid in the paired place notices it at the start of its
  // next turn and goes over to `PlayTogether`.
  stay.Animal().PlayAnimation("interactions/bodyLeftAdultPlay01", true, TrackBody);
  Show("adultPlay01", adultPlay01);
}

void BabyGym::Show(const std::string& movement, SoundItem& sound) {
  skeletonAnimation->state()->set(kTrack, movement, true);
  // The sound is a loop, so the one of the last toy has to be stopped before its handle is
  // replaced.
  Silence(gymPlaySO);
  gymPlaySO = SoundManager::Play(transform, &sound, true);
}

void BabyGym::Rest() {
  skeletonAnimation->state()->set(kTrack, "idle01", false);
  Silence(gymPlaySO);
  // Also keeps `onFrame` from calling this again in the next frame.
  interactionZoneObstacle->setEnabled(false);
}

void BabyGym::Ring(const std::string& toy) {
  for (auto& [name, sound] : {std::pair{"sun", &sunSFX}, {"rocket", &rocketSFX}, {"planet", &planetSFX}})
    if (toy == name) SoundManager::Play(transform, sound);
}

// ---- The end

void BabyGym::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  auto& place = stay.Place();
  // Only a kid takes its partner along. An adult leaves alone, so the call for the partner below
  // goes no deeper.
  auto* partner = IsFor(place, kKidPlays) ? PartnerOf(place) : nullptr;
  SlotItem::End(stay, success);
  if (partner && partner->activeAnimal) End(Stay(this, *partner), success);
}

// A kid that grows up on the mat disappears without a call of `End`; the gym has to come to rest all the same.
void BabyGym::onFrame() {
  SlotItem::onFrame();
  if (interactionZoneObstacle->isEnabled() && !IsKidInterracting()) Rest();
}

// Only the stay of a creature that plays is ended here: an interrupted walk to the gym reports its end by itself.
void BabyGym::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* place = PlaceOf(animal);
  if (!place || animal->bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Animating) return SlotItem::Interrupt(animal, instant, std::move(callback));
  // An interrupted kid has played and counts as a success, while an adult counts as a failure.
  End(Stay(this, *place), IsFor(*place, kKidPlays));
  if (callback) callback();
}

void BabyGym::InterruptAll(bool instant, const std::string&, Callback callback) {
  // Adults come first, because the end of a playing kid's stay would also end that of its partner,
  // and with the kid's result.
  for (auto* target : {kAdultPlays, kKidPlays})
    for (auto* place : PlacesFor(target))
      if (const auto animal = place->activeAnimal) animal->GetInterrupted(instant, {});
  if (callback) callback();
}

// ---- The player

void BabyGym::OnTap() {
  // The movement for a tap uses the same track as the play and would replace it.
  if (IsKidInterracting()) return;
  skeletonAnimation->state()->set(kTrack, "player tap", false);
  // Quick taps cut the last sound off instead of piling up.
  Silence(playerTapSO);
  playerTapSO = SoundManager::Play(transform, &playerTap);
}

}  // namespace nibbets
