#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/creative/whiteboard/WhiteboardSlot.h"
#include "game/creative/whiteboard/WhiteboardSpriteSO.h"
#include "game/furniture/PlayThing.h"

namespace nibbets {

// A board on which creatures paint a picture together, one part each time, so that no two turn out alike. Kids also scribble on
// the wall beside it, and grown-ups wipe that off, or a picture that is finished.
class Whiteboard : public PlayThing, public Tappable {
 public:
  static constexpr const char* SAVEDATA_KEY_WHITEBOARD = "Whiteboard_Drawing_Data";
  static constexpr const char* SAVEDATA_KEY_DOODLES = "Whiteboard_Doodle_Data";
  static constexpr float FADE_SPEED = 0.2f;  // change of a picture's alpha in a second

  using Sprites = std::vector<Ref<WhiteboardSpriteSO>>;
  std::vector<WhiteboardSlot> drawingSlots;
  Ref<Transform> partParentTransform, doodleParentTransform;
  Ref<Animator> animator;
  std::vector<std::vector<Sprites>> drawingSprites;  // for each picture, for each of its parts: the looks of that part
  Sprites doodleSprites;
  SoundItem jumpSound, landingSound1, landingSound2, drawingSound, cleaningSound;

  // Called by content.
  void ActivateDrawing(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  void BounceLandingEvent();
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<Whiteboard>& type);

 protected:
  Way WayInto(const Slot& slot) const override;
  bool InvitesCarried() const override;
  void End(const Stay& stay, bool success) override;
  void OnTap() override;

 private:
  using Pictures = std::vector<Ref<SpriteRenderer>>;

  // ---- What was painted on earlier days
  void Restore(WhiteboardSlot& slot);
  bool CanShow(const WhiteboardDrawing& drawing) const;
  void ShowSavedDrawings(const WhiteboardSlot& slot);

  // ---- A turn
  void ChooseWhatToDo(const Stay& stay);
  void DrawOnBoard(const Stay& stay);
  void WipeBoard(const Stay& stay);
  void WalkToWall(const Stay& stay, const Act& act);
  void DrawOnWall(const Stay& stay);
  void WipeWall(const Stay& stay);
  void Paint(const Stay& stay, Ref<SpriteRenderer> picture, const WhiteboardSpriteSO& look, const char* movement);
  void Wipe(const Stay& stay, const Pictures& pictures, std::function<void()> onWiped);
  Routine FadeIn(Stay stay, Ref<SpriteRenderer> picture);
  Routine FadeOut(Stay stay, Pictures pictures, std::function<void()> onWiped);

  Ref<SpriteRenderer> Picture(Pictures& pictures, const char* name, Ref<Transform> parent, int index);
  Ref<SpriteRenderer> GetPartRenderer(int index) { return Picture(partRenderers, "partRenderer ", partParentTransform, index); }
  Ref<SpriteRenderer> GetDoodleRenderer(int index) { return Picture(doodleRenderers, "doodleRenderer ", doodleParentTransform, index); }

  Pictures partRenderers, doodleRenderers;
};

}  // namespace nibbets
