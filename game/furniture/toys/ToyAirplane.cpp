#include "game/furniture/toys/ToyAirplane.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {
namespace {
constexpr const char* kRide = "ActivateAirplane";
}  // namespace

void ToyAirplane::onCreated() {
  SlotItem::onCreated();
  Offer(kRide, rideSlots);
}

void ToyAirplane::describe(Type<ToyAirplane>& type) {
  using T = ToyAirplane;
  type.base<SlotItem>().field("rideSlots", &T::rideSlots).field("animator", &T::animator).field("planeBodyTransform", &T::planeBodyTransform);
  type.field("flightSound", &T::flightSound).method(kRide, &T::ActivateAirplane);
}

bool ToyAirplane::Suits(const Slot&, const Animal& animal, const std::string&) { return animal.IsKid(); }
bool ToyAirplane::InvitesCarried() const { return HouseCreatures::Instance->isKidBeingDragged; }

SlotItem::Way ToyAirplane::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.stepOut = 1;
  way.movesThing = false;
  way.jumpOutSound = "N2-pet-jump-from floor";
  return way;
}

// ---- A flight

void ToyAirplane::ActivateAirplane(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(NearestPlace(animal, kRide), animal, std::move(onComplete), [this](const Stay& stay) {
    inTheAir.erase(&stay.Place());  // a kid that grew up on this seat has left its entry behind
    boarding.insert(&stay.Place());
    Enter(stay, [this](const Stay& seated) { Fly(seated); });
  });
}

void ToyAirplane::Fly(const Stay& stay) {
  constexpr int kShortest = 3, kLongest = 5;  // rounds of two seconds
  auto& kid = stay.Animal();
  kid.PlayAnimation("idle/bodyRightIdle01", true, TrackBody);
  boarding.erase(&stay.Place());
  inTheAir.insert(&stay.Place());
  kid.transform->setParent(planeBodyTransform);
  kid.transform->setLocalPosition(stay.Place().positionOffset);  // the plane may have moved during the jump
  kid.transform->setLocalRotation(glm::quat(1, 0, 0, 0));
  after(2.0f * static_cast<float>(Random::range(kShortest, kLongest + 1)), stay.WhileOn([this, stay] {
    if (IsFlying(stay.Place())) Leave(stay);
  }));
}

// The plane flies while a kid sits on it, and stays on the ground while another one gets on. Asked each frame, because kids
// can also disappear from their seats without a call of `End`.
void ToyAirplane::onFrame() {
  SlotItem::onFrame();
  const bool flies = std::ranges::any_of(rideSlots, [this](const Slot& seat) { return IsFlying(seat); }) &&
                     std::ranges::none_of(rideSlots, [this](const Slot& seat) { return IsBoarded(seat); });
  if (flies == animator->getBool("AirplaneActive")) return;
  animator->setBool("AirplaneActive", flies);
  if (flightSoundObject) flightSoundObject->Stop();
  flightSoundObject = flies ? SoundManager::Play(transform, &flightSound, true) : Ref<SoundObject>();
}

// ---- Getting off

// Takes the kid off the plane and sets it upright, because the plane may be tilted.
void ToyAirplane::TidyUp(const Stay& stay) {
  if (!IsFlying(stay.Place())) return;
  inTheAir.erase(&stay.Place());
  if (stay.Animal().transform->parent() == planeBodyTransform.get()) stay.Animal().transform->setParent({});
  stay.Animal().transform->setRotation(glm::quat(1, 0, 0, 0));
}

void ToyAirplane::Leave(const Stay& stay) {
  TidyUp(stay);
  SlotItem::Leave(stay);
}

void ToyAirplane::End(const Stay& stay, bool success) {
  if (stay.IsOver()) return;
  boarding.erase(&stay.Place());
  TidyUp(stay);
  SlotItem::End(stay, success);
}

void ToyAirplane::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* seat = PlaceOf(animal);
  if (!seat || !IsFlying(*seat)) return SlotItem::Interrupt(animal, instant, std::move(callback));
  CallAway(*seat, instant, std::move(callback));
  LandAll();
}

void ToyAirplane::LandAll() {
  for (auto& seat : rideSlots)
    if (IsFlying(seat)) Leave(Stay(this, seat));
}

}  // namespace nibbets
