/*
 * Runs the turns of creatures at the whiteboard and keeps what they painted for the next start.
 * `ActivateDrawing` brings a creature in, `ChooseWhatToDo` picks painting or wiping, on the board
 * or on the wall, and a routine then fades the pictures and finishes through `End`, which saves.
 * The slot holds the truth as numbers, and the renderers only show it: part or doodle number i
 * belongs to renderer number i, so both sides must keep the same order.
 */
#include "game/creative/whiteboard/Whiteboard.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {
namespace {

constexpr const char* kDraw = "ActivateDrawing";
constexpr int kMostDoodles = 100;  // more doodles would only cover each other
const AttachmentData kBrush{"object", "storytime objects", "marker"}, kCloth{"object", "storytime objects", "cleaning cloth"};

// The cast holds because the places offered in `onCreated` are all from `drawingSlots`.
WhiteboardSlot& SlotOf(const Stay& stay) { return static_cast<WhiteboardSlot&>(stay.Place()); }

void Show(SpriteRenderer& picture, const WhiteboardSpriteSO& look) {
  picture.sprite = look.sprite;
  picture.transform->setLocalPosition(look.positionOffset);
}

void Fade(SpriteRenderer& picture, float change) {
  auto colour = picture.colour();
  // The clamp lets alpha reach exactly 1, which ends the loop in `FadeIn`.
  colour.a = glm::clamp(colour.a + change, 0.0f, 1.0f);
  picture.setColour(colour);
}

}  // namespace

void Whiteboard::describe(Type<Whiteboard>& type) {
  using W = Whiteboard;
  type.base<SlotItem>().base<Tappable>().field("drawingSlots", &W::drawingSlots).field("partParentTransform", &W::partParentTransform);
  type.field("doodleParentTransform", &W::doodleParentTransform).field("animator", &W::animator).field("drawingSprites", &W::drawingSprites);
  type.field("doodleSprites", &W::doodleSprites).field("jumpSound", &W::jumpSound).field("landingSound1", &W::landingSound1);
  type.field("landingSound2", &W::landingSound2).field("drawingSound", &W::drawingSound).field("cleaningSound", &W::cleaningSound);
  type.method(kDraw, &W::ActivateDrawing).method("BounceLandingEvent", &W::BounceLandingEvent);
}

void Whiteboard::onCreated() {
  PlayThing::onCreated();
  Offer(kDraw, drawingSlots);
}

void Whiteboard::onStarted() {
  PlayThing::onStarted();
  if (!drawingSlots.empty()) Restore(drawingSlots.front());
}

// ---- What was painted on earlier days

void Whiteboard::Restore(WhiteboardSlot& slot) {
  // `ParseData` checks the form of the text and `CanShow` then checks the numbers against the
  // sprites at hand. The order matters, since `CanShow` reads looks by index. If nothing was
  // saved, the empty text passes both as an empty board, without a warning.
  if (!slot.currentDrawing.ParseData(SavedData::GetString(SAVEDATA_KEY_WHITEBOARD, "")) || !CanShow(slot.currentDrawing)) {
    Log::warning("Whiteboard - nobody can tell any more what was on it");
    slot.currentDrawing.ResetData();
  }
  const bool isRead = WhiteboardDrawing::Read(SavedData::GetString(SAVEDATA_KEY_DOODLES, ""), slot.doodles);
  // Unlike the picture, doodles are dropped one by one: with 5 doodle sprites, "1;7;3" leaves 1
  // and 3. `ShowSavedDrawings` needs this, as it looks every number up.
  const auto unknown = std::erase_if(slot.doodles, [this](int doodle) { return doodle < 0 || doodle >= static_cast<int>(doodleSprites.size()); });
  if (!isRead || unknown > 0) Log::warning("Whiteboard - nobody can tell any more what some doodles were");
  if (slot.doodles.size() > kMostDoodles) slot.doodles.resize(kMostDoodles);
  ShowSavedDrawings(slot);
}

bool Whiteboard::CanShow(const WhiteboardDrawing& drawing) const {
  // An empty board has the variant `NONE`, which the range check below would refuse.
  if (drawing.SerializeData().empty()) return true;
  if (drawing.Variant() < 0 || drawing.Variant() >= static_cast<int>(drawingSprites.size())) return false;
  const auto& parts = drawingSprites[static_cast<std::size_t>(drawing.Variant())];
  // The counts must be equal, so that each part index is valid in the drawing as well as in
  // `parts`.
  if (drawing.PartCount() != static_cast<int>(parts.size())) return false;
  for (int part = 0; part < drawing.PartCount(); ++part)
    if (drawing.Look(part) < WhiteboardDrawing::NONE || drawing.Look(part) >= static_cast<int>(parts[static_cast<std::size_t>(part)].size()))
      return false;
  return true;
}

// Shows everything at full alpha at once, as there is no creature to fade it in. The numbers must
// have gone through the checks in `Restore`, because `at` throws for one that is out of range.
void Whiteboard::ShowSavedDrawings(const WhiteboardSlot& slot) {
  const auto show = [](SpriteRenderer& picture, const WhiteboardSpriteSO& look) {
    Show(picture, look);
    picture.setColour(glm::vec4(1));
  };
  const auto& drawing = slot.currentDrawing;
  for (int part = 0; part < drawing.PartCount(); ++part)
    if (drawing.Look(part) != WhiteboardDrawing::NONE)
      show(*GetPartRenderer(part), *drawingSprites.at(drawing.Variant()).at(part).at(drawing.Look(part)));
  for (std::size_t i = 0; i < slot.doodles.size(); ++i) show(*GetDoodleRenderer(static_cast<int>(i)), *doodleSprites.at(slot.doodles[i]));
}

// Makes renderers up to `index` and reuses them from then on. Asking an empty list for index 2
// makes three, of which the first two stay invisible until they are needed. New ones start with
// alpha 0, so that `FadeIn` has something to do.
Ref<SpriteRenderer> Whiteboard::Picture(Pictures& pictures, const char* name, Ref<Transform> parent, int index) {
  constexpr int kOnWall = -97;
  while (static_cast<int>(pictures.size()) <= index) {
    const auto made = SceneObject::create(name + std::to_string(pictures.size()), parent)->add<SpriteRenderer>();
    made->setColour({1, 1, 1, 0});
    made->sortingOrder = parent == doodleParentTransform ? kOnWall : 0;
    pictures.push_back(made);
  }
  return pictures[static_cast<std::size_t>(index)];
}

// ---- A turn

SlotItem::Way Whiteboard::WayInto(const Slot& slot) const {
  auto way = PlayThing::WayInto(slot);
  way.point.y = HouseFloor::GetFloorYFromZStatic(way.point.z);
  return way;
}

bool Whiteboard::InvitesCarried() const { return HouseCreatures::Instance->isNibbetBeingDragged; }

void Whiteboard::ActivateDrawing(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  // The choice waits until the creature has entered, so it depends on what is on the board by
  // then.
  Receive(FirstPlace(animal, kDraw, false), animal, std::move(onComplete),
          [this](const Stay& stay) { Enter(stay, [this](const Stay& there) { ChooseWhatToDo(there); }); });
}

void Whiteboard::ChooseWhatToDo(const Stay& stay) {
  stay.Animal().ActivateShadow(true);  // `SlotItem` hides the shadow, but here the creature stands on the floor
  const auto& place = SlotOf(stay);
  const bool isComplete = place.currentDrawing.IsComplete(), isAdult = stay.Animal().IsAdult();
  // Adults clean before they paint: first the wall, then a finished picture. Kids never clean;
  // they go to the wall if the picture is finished, and otherwise in one of two cases.
  // `DrawOnBoard` is thus reached only with an unfinished picture, in which it can find a free
  // part.
  if (isAdult && !place.doodles.empty()) return WalkToWall(stay, [this](const Stay& there) { WipeWall(there); });
  if (isAdult && isComplete) return WipeBoard(stay);
  if (!isAdult && (isComplete || Random::range(0, 2) == 0)) return WalkToWall(stay, [this](const Stay& there) { DrawOnWall(there); });
  DrawOnBoard(stay);
}

// The part counts as painted from the start, even if the creature is interrupted.
void Whiteboard::DrawOnBoard(const Stay& stay) {
  auto& drawing = SlotOf(stay).currentDrawing;
  // A new picture is begun only on an empty board; otherwise the creature goes on with the one
  // that is there.
  if (drawing.Variant() == WhiteboardDrawing::NONE) {
    const int variant = Random::range(0, static_cast<int>(drawingSprites.size()));
    drawing.SetUpNewDrawing(variant, static_cast<int>(drawingSprites.at(variant).size()));
  }
  const int part = drawing.GetRandomFreeStepIndex();
  const auto& looks = drawingSprites.at(drawing.Variant()).at(part);
  const int look = Random::range(0, static_cast<int>(looks.size()));
  drawing.SetDrawingVariantData(part, look);
  Paint(stay, GetPartRenderer(part), *looks.at(look), "storytime/bodyLeftPaint01");
}

void Whiteboard::WipeBoard(const Stay& stay) {
  // The lambda keeps a reference into `drawingSlots`, as does the one in `WipeWall`, so that list
  // must not change its size while a wipe is running.
  Wipe(stay, partRenderers, [&drawing = SlotOf(stay).currentDrawing] { drawing.ResetData(); });
}

void Whiteboard::WalkToWall(const Stay& stay, const Act& act) {
  // `stay` and `act` are copied, because the walk ends long after this call has returned. A walk
  // that fails ends the turn without the act.
  const auto arrive = stay.WhileOn([this, stay, act](bool success) {
    if (success)
      act(stay);
    else
      End(stay, false);
  });
  stay.Grown().WalkTo(transform->position() + SlotOf(stay).doodlingPositionOffset, arrive, true, true, -1);
}

void Whiteboard::DrawOnWall(const Stay& stay) {
  auto& doodles = SlotOf(stay).doodles;
  doodles.push_back(Random::range(0, static_cast<int>(doodleSprites.size())));
  // The doodle was added just before, so its index is one less than the count: the third doodle
  // gets renderer 2. After a wipe the list is empty and counting starts again at renderer 0.
  Paint(stay, GetDoodleRenderer(static_cast<int>(doodles.size()) - 1), *doodleSprites.at(doodles.back()), "storytime/bodyLeftPaint02");
}

void Whiteboard::WipeWall(const Stay& stay) {
  Wipe(stay, doodleRenderers, [&doodles = SlotOf(stay).doodles] { doodles.clear(); });
}

void Whiteboard::Paint(const Stay& stay, Ref<SpriteRenderer> picture, const WhiteboardSpriteSO& look, const char* movement) {
  Show(*picture, look);
  stay.Animal().ActivateAttachment(kBrush);
  stay.Animal().PlayAnimation(movement, true, TrackBody);
  start(FadeIn(stay, picture));
}

void Whiteboard::Wipe(const Stay& stay, const Pictures& pictures, std::function<void()> onWiped) {
  stay.Animal().ActivateAttachment(kCloth);
  stay.Animal().PlayAnimation("storytime/bodyLeftPaint01", true, TrackBody);
  start(FadeOut(stay, pictures, std::move(onWiped)));
}

// The parameters are taken by value, since a routine outlives the call that starts it and
// references to the caller's variables would dangle. At `FADE_SPEED` 0.2, a picture takes 5
// seconds from invisible to full.
Routine Whiteboard::FadeIn(Stay stay, Ref<SpriteRenderer> picture) {
  const auto sound = SoundManager::Play(transform, &drawingSound, true);
  while (picture->colour().a < 1 && !stay.IsOver()) {
    Fade(*picture, FADE_SPEED * Time::delta());
    co_await nextFrame();
  }
  if (sound) sound->Stop();
  End(stay, true);
}

Routine Whiteboard::FadeOut(Stay stay, Pictures pictures, std::function<void()> onWiped) {
  const auto sound = SoundManager::Play(transform, &cleaningSound, true);
  // Counts time in `left` instead of watching a picture, so the wipe takes 5 seconds whatever
  // alpha the pictures have, and also ends if there are none.
  for (float left = 1; left > 0 && !stay.IsOver(); left -= FADE_SPEED * Time::delta()) {
    for (auto& picture : pictures) Fade(*picture, -FADE_SPEED * Time::delta());
    co_await nextFrame();
  }
  if (sound) sound->Stop();
  // A wipe that was interrupted leaves the slot's numbers as they were.
  if (!stay.IsOver()) onWiped();
  End(stay, true);
}

void Whiteboard::End(const Stay& stay, bool success) {
  // A stay that is over saves nothing and leaves the tools alone, but is still passed on to
  // `PlayThing::End`.
  if (!stay.IsOver()) {
    const auto& place = SlotOf(stay);
    SavedData::SetString(SAVEDATA_KEY_WHITEBOARD, place.currentDrawing.SerializeData());
    SavedData::SetString(SAVEDATA_KEY_DOODLES, WhiteboardDrawing::Write(place.doodles));
    // Both tools are put away, so that `End` needn't know which act came before.
    for (auto& tool : {kBrush, kCloth}) stay.Animal().DeactivateAttachment(tool);
  }
  PlayThing::End(stay, success);
}

// ---- The player

void Whiteboard::OnTap() {
  // While a creature is at any of the places, a tap does nothing.
  if (std::any_of(drawingSlots.begin(), drawingSlots.end(), [](auto& slot) { return !slot.IsEmpty(); })) return;
  if (animator) animator->setTrigger("Click");
  SoundManager::Play(transform, &jumpSound);
}

void Whiteboard::BounceLandingEvent() {
  SoundManager::Play(transform, &landingSound1);
  SoundManager::Play(transform, &landingSound2);
}

}  // namespace nibbets
