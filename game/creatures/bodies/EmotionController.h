/*
 * Keeps one looping movement on the face track for the present emotion. `Init` fills a list for
 * each emotion, `UpdateEmotions` picks from the list that `Faces` returns, and `End` goes back to
 * `Empty`. `currentEmotion` remembers what was last asked for.
 */
#pragma once

#include "game/creatures/bodies/BaseAnimationController.h"
#include "game/creatures/bodies/Emotion.h"

namespace nibbets {

// Gives a creature's face an expression that stays.
class EmotionController : public BaseAnimationController, public IEndable {
 public:
  std::vector<WeightedAsset> faceNeutralRefs, facePositiveRefs, faceNegativeRefs, faceEmptyRefs;

  void Init() override {
    BaseAnimationController::Init();
    AddRefs(faceNeutrals, faceNeutralRefs, TrackFace);
    AddRefs(facePositives, facePositiveRefs, TrackFace);
    AddRefs(faceNegatives, faceNegativeRefs, TrackFace);
    AddRefs(faceEmpties, faceEmptyRefs, TrackFace);
    // Only the record is set and nothing is played, so asking for `Empty` straight after `Init`
    // has no effect.
    currentEmotion = Emotion::Empty;
  }
  void UpdateEmotions(Emotion emotion) {
    // Asking for the same emotion again, even every frame, neither restarts the loop nor picks
    // another movement for it.
    if (emotion == currentEmotion) return;
    currentEmotion = emotion;
    Play(Faces(emotion), true);
  }
  void End(bool, Callback callback) override {
    UpdateEmotions(Emotion::Empty);
    // Nothing has to be played out first, so the caller need not wait.
    if (callback) callback();
  }
  // A random emotion, but never `Empty`.
  static Emotion GetCurrentEmotion() { return static_cast<Emotion>(Random::range(0, 3)); }

  static void describe(Type<EmotionController>& type) {
    using E = EmotionController;
    type.field("faceNeutralRefs", &E::faceNeutralRefs).field("facePositiveRefs", &E::facePositiveRefs);
    type.field("faceNegativeRefs", &E::faceNegativeRefs).field("faceEmptyRefs", &E::faceEmptyRefs);
  }

 private:
  WeightedAnimList& Faces(Emotion emotion) {
    switch (emotion) {
      case Emotion::Neutral: return faceNeutrals;
      case Emotion::Positive: return facePositives;
      case Emotion::Negative: return faceNegatives;
      default: return faceEmpties;
    }
  }
  WeightedAnimList faceNeutrals, facePositives, faceNegatives, faceEmpties;
  Emotion currentEmotion = Emotion::Empty;
};

}  // namespace nibbets
