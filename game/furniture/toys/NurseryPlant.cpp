/*
 * Keeps a plant whose blossoms grow when grown-ups water it, and saves them. A visitor taken in by
 * `ActivateWatering` waters the plant or, if it is in full bloom, may smell it instead; a story
 * goes straight to watering. `Water` grows one blossom part of the way through its animation, by
 * way of `GrowPlant`, which also saves. `onStarted` feeds the saved numbers back through the same
 * method. When a visit finishes, `End` stops the sound and takes the can away.
 */
#include "game/furniture/toys/NurseryPlant.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {
namespace {

constexpr const char* kWater = "ActivateWatering";
const AttachmentData kCan{"object", "storytime objects", "watering can left"};
const AttachmentData kCanInStories{"object", "storytime objects", "watering can"};

}  // namespace

void NurseryPlant::onCreated() {
  PlayThing::onCreated();
  Offer(kWater, wateringSlots);
}

// A saved number that is no variant of its blossom leaves the spot empty.
void NurseryPlant::onStarted() {
  PlayThing::onStarted();
  // The text is read once, before the loop, because each `GrowPlant` in it writes the saved text
  // anew. The numbers and the blossoms may differ in count; whatever has no partner is passed
  // over.
  const auto saved = Split(SavedData::GetString(SAVEDATA_KEY, ""), ';');
  for (int i = 0; i < static_cast<int>(std::min(saved.size(), blossoms.size())); ++i) {
    const auto variant = NumberText::tryParse<int>(saved[static_cast<std::size_t>(i)]);
    if (variant && *variant >= 0 && *variant < static_cast<int>(VariantsOf(i).size())) GrowPlant(i, *variant);
  }
}

void NurseryPlant::describe(Type<NurseryPlant>& type) {
  using P = NurseryPlant;
  type.base<SlotItem>().base<Tappable>().field("wateringSlots", &P::wateringSlots).field("animator", &P::animator).field("blossoms", &P::blossoms);
  type.field("variantsLeft", &P::variantsLeft).field("variantsRight", &P::variantsRight).field("variantsMiddle", &P::variantsMiddle);
  type.field("animalWateringSFX", &P::animalWateringSFX).field("tapSound", &P::tapSound);
  type.method(kWater, &P::ActivateWatering).method("StorytimeActivateWatering", &P::StorytimeActivateWatering);
}

bool NurseryPlant::Suits(const Slot&, const Animal& animal, const std::string&) { return animal.IsAdult(); }
bool NurseryPlant::InvitesCarried() const { return HouseCreatures::Instance->isAdultBeingDragged; }

// Creatures stand on the floor beside the plant.
SlotItem::Way NurseryPlant::WayInto(const Slot& slot) const {
  auto way = PlayThing::WayInto(slot);
  const float depth = transform->position().z + slot.positionOffset.z;
  // The floor's height depends on the depth, so it is looked up at the depth of the place and not
  // at that of the plant. The height in the place's offset isn't used.
  way.point = {transform->position().x + slot.positionOffset.x, HouseFloor::GetFloorYFromZStatic(depth), depth};
  return way;
}

// ---- Blossoms

const std::vector<std::shared_ptr<Sprite>>& NurseryPlant::VariantsOf(int blossomIndex) const {
  if (blossomIndex == 1) return variantsRight;
  if (blossomIndex == 2) return variantsMiddle;
  // Blossom 0, and any after the third, takes the left variants.
  return variantsLeft;
}

void NurseryPlant::ShowBlossom(int blossomIndex, bool shown) {
  static constexpr const char* const kNames[] = {"LeftFlower", "RightFlower", "MiddleFlower"};
  // There are names for three blossoms only; a higher index would read past the end of them.
  if (blossomIndex < 3) animator->setBool(kNames[blossomIndex], shown);
}

void NurseryPlant::GrowPlant(int blossomIndex, int blossomVariantOverride) {
  const auto& looks = VariantsOf(blossomIndex);
  auto& blossom = blossoms.at(static_cast<std::size_t>(blossomIndex));
  // `NONE` asks for a random look. Another value must be an index into the variants of this
  // blossom, or `at` throws.
  blossom.variant = blossomVariantOverride != NONE ? blossomVariantOverride : static_cast<int>(Random::index(looks.size()));
  blossom.renderer->sprite = looks.at(static_cast<std::size_t>(blossom.variant));
  ShowBlossom(blossomIndex, true);
  SaveData();
}

// Marks the spot as free but doesn't save; the stored text changes with the next `GrowPlant`.
void NurseryPlant::DestroyPlant(int blossomIndex) {
  ShowBlossom(blossomIndex, false);
  blossoms.at(static_cast<std::size_t>(blossomIndex)).variant = NONE;
}

int NurseryPlant::FirstFreeSpot() const {
  const auto free = std::find_if(blossoms.begin(), blossoms.end(), [](const Blossom& blossom) { return blossom.variant == NONE; });
  return free == blossoms.end() ? NONE : static_cast<int>(free - blossoms.begin());
}

void NurseryPlant::SaveData() const {
  std::string text;
  // Variants 2, 0 and 1 become "2;0;1", the form that `onStarted` splits.
  for (auto& blossom : blossoms) text += (text.empty() ? "" : ";") + std::to_string(blossom.variant);
  SavedData::SetString(SAVEDATA_KEY, text);
}

// ---- Visitors

void NurseryPlant::ActivateWatering(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  Receive(FirstPlace(animal, kWater, false), animal, std::move(onComplete), [this](const Stay& stay) {
    // About half the visitors to a plant in full bloom only smell it. The choice is made on
    // arrival and kept until the creature is in its place.
    const bool smells = FirstFreeSpot() == NONE && Random::range(0, 2) == 1;
    Enter(stay, [this, smells](const Stay& there) {
      there.Animal().ActivateShadow(true);  // `SlotItem` hides the shadow, but here the creature stands on the floor
      if (smells)
        Smell(there);
      else
        Water(there, false);
    });
  });
}

// A story takes the first place, even if another creature is there.
void NurseryPlant::StorytimeActivateWatering(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  if (wateringSlots.empty()) return Refuse(animal);
  // Frees the place for the story. This `End` also stops the watering sound and takes the can from
  // the creature that was there.
  if (!wateringSlots[0].IsEmpty()) End(Stay(this, wateringSlots[0]), false);
  Receive(&wateringSlots[0], animal, std::move(onComplete), [this](const Stay& stay) { Water(stay, true); });
}

// A plant in full bloom loses a blossom first, so that the player sees a new one grow.
void NurseryPlant::Water(const Stay& stay, bool forStory) {
  auto& adult = stay.Animal();
  adult.ActivateAttachment(forStory ? kCanInStories : kCan);
  if (FirstFreeSpot() == NONE) DestroyPlant(static_cast<int>(Random::index(blossoms.size())));
  if (!forStory) {
    adult.PlayAnimation("emotions/facePositive02", true, TrackFace);
    animalWateringSoundObject = SoundManager::Play(adult.transform, &animalWateringSFX, true);
  }
  const auto grow = [this, stay, hasGrown = false](float progress) mutable {
    // `hasGrown` limits each watering to one blossom, however often progress is reported. A visit
    // broken off before the required progress grows nothing.
    if (hasGrown || stay.IsOver() || progress <= REQUIRED_ANIMATION_PROGRESS) return;
    hasGrown = true;
    const int spot = FirstFreeSpot();
    // If two creatures water while one spot is free, the first fills it and the second picks a
    // look anew for a random blossom.
    GrowPlant(spot != NONE ? spot : static_cast<int>(Random::index(blossoms.size())), NONE);
  };
  adult.PlayAnimation(forStory ? "storytime/bodyRightWatering01" : "storytime/bodyLeftWatering01", false, TrackBody,
                      stay.WhileOn([this, stay] { End(stay, true); }), grow);
}

// After smelling the blossoms, one creature in four sneezes.
void NurseryPlant::Smell(const Stay& stay) {
  // Called straight after the sniffing, or handed on to the sneeze.
  const auto end = stay.WhileOn([this, stay] { End(stay, true); });
  stay.Animal().PlayAnimation("storytime/bodyLeftSniffing01", false, TrackBody, stay.WhileOn([stay, end] {
    if (Random::range(0, 4) != 0) return end();
    stay.Animal().PlayAnimation("storytime/bodyLeftSneeze01", false, TrackBody, end);
  }));
}

void NurseryPlant::End(const Stay& stay, bool success) {
  if (animalWateringSoundObject) animalWateringSoundObject->Stop();
  animalWateringSoundObject = {};
  if (!stay.IsOver()) {
    // `End` isn't told which can was handed out, so it takes away both.
    for (auto& can : {kCan, kCanInStories}) stay.Animal().DeactivateAttachment(can);
    stay.Animal().PlayAnimation("emotions/faceEmpty01", true, TrackFace);
  }
  PlayThing::End(stay, success);
}

void NurseryPlant::OnTap() {
  // One creature at any place is enough to make the plant ignore taps.
  if (!std::ranges::all_of(wateringSlots, &Slot::IsEmpty)) return;
  animator->setTrigger("Click");
  SoundManager::Play(transform, &tapSound);
}

}  // namespace nibbets
