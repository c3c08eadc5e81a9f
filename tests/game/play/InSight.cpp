/*
 * Collects what a hand could touch, grouped by what a child would want with it, and tells where on
 * the screen to touch it. The groups are built on all<T>(), narrowed by a condition where not
 * every such thing will do, and some join several types with append(). They are made anew at each
 * call, and a thing may be in more than one.
 */
#include "tests/game/play/InSight.h"

#include <algorithm>

#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/testkit/Hand.h"
#include "engine/ui/Selectable.h"
#include "game/creatures/Baby.h"
#include "game/creatures/Kid.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/food/Food.h"
#include "game/furniture/food/FoodItemSlot.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/hints/SlotHint.h"
#include "game/progression/hints/StorytimeHint.h"

namespace nibbets {
namespace {

void append(InSight::Things& all, const InSight::Things& more) { all.insert(all.end(), more.begin(), more.end()); }

// An empty thing must be refused first, or it would equal the empty `interactingItem` of every
// creature that is at nothing.
bool isInUse(const Ref<ItemBase>& thing) {
  return thing && std::ranges::any_of(findAll<GrownAnimal>(), [&](auto& animal) { return animal->interactingItem == thing; });
}

}  // namespace

// A creature is touched at its belly, and a milk machine where its bottles come out.
glm::vec2 InSight::placeOf(const SceneObject& thing) {
  // Without a camera, or for a creature without a skeleton, the general point of the hand is used.
  const auto camera = Camera::main();
  if (const auto animal = thing.get<Animal>(); animal && animal->skeletonAnimation && camera)
    return camera->worldToScreen(animal->skeletonAnimation->bounds().center());
  if (thing.get<BabyFoodMachine>() && camera) return camera->worldToScreen(thing.transform->toWorld({1.3f, 0.9f, 0}));
  return Hand::pointOf(thing);
}

InSight::Things InSight::creatures() { return all<GrownAnimal>(); }
InSight::Things InSight::eaters() {
  // An egg is an Animal as well, but cannot be fed.
  return all<Animal>([](auto& animal) { return !dynamic_cast<Egg*>(&animal); });
}
InSight::Things InSight::food() {
  auto food = all<Food>();
  append(food, all<FoodItemSlot>([](auto& place) { return place.spawnedItem && place.availableToPick; }));
  append(food, all<BabyFoodMachine>([](auto& machine) { return machine.GetActiveBottleCount() > 0; }));
  return food;
}
// Half of the time, a child brings a creature to others: then one comes while another leaves.
InSight::Things InSight::signs() {
  const auto signs = all<SlotHint>([](auto& hint) { return hint.IsHintActive(); });
  auto busy = signs;
  std::erase_if(busy, [](auto& sign) { return !isInUse(sign->template getInParents<ItemBase>()); });
  // Chance is asked only if a sign is busy. With four signs, one of them busy, an even choice from
  // the result takes the busy one in 5 of 8 cases.
  return busy.empty() || Random::chance(0.5f) ? signs : busy;
}
InSight::Things InSight::glittering() {
  auto things = all<CollectibleReward>();
  // A sticker box counts even when it is neither active nor selected.
  append(things, all<HatchableBox>([](auto& box) { return box.isActive() || box.isSelected || dynamic_cast<StickerBox*>(&box); }));
  append(things, all<Egg>());
  append(things, all<StorytimeHint>([](auto& star) { return star.IsShown; }));
  append(things, all<Baby>([](auto& baby) { return baby.readyToGrowUp(); }));
  append(things, all<Kid>([](auto& kid) { return kid.readyToGrowUp(); }));
  return things;
}
InSight::Things InSight::tappable() {
  return all<Component>([](auto& part) { return dynamic_cast<IClickable*>(&part) != nullptr; });
}
InSight::Things InSight::buttons() {
  return all<Component>([](auto& button) {
    // Parts that are no Selectable have nothing that could switch them off here, so it is enough
    // that they take a press.
    const auto* selectable = dynamic_cast<Selectable*>(&button);
    return dynamic_cast<PointerDownHandler*>(&button) && (!selectable || selectable->isInteractable());
  });
}

}  // namespace nibbets
