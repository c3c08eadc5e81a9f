#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// Says what happens after the gate was answered, for one button that only grown-ups may use.
class ParentalGateButtonLock : public Component {
 public:
  BoundEvent<> onCorrectAnswer, onWrongAnswer, onClose;
  static void describe(Type<ParentalGateButtonLock>& type);
};

// Asks for the sum of two small numbers, which keeps small children out.
class ParentalGate : public Component {
 public:
  static inline Single<ParentalGate> instance;

  bool parentalGateOn = true;
  std::string questionText = "What is";
  Ref<Label> questionObj;
  Ref<SceneObject> childrenObj;
  std::vector<Ref<Button>> answersObj;
  int min = 1;  // smallest of the two numbers
  int max = 9;  // both numbers are smaller than this
  float smoothTime = 0.1f;

  void Show(Ref<ParentalGateButtonLock> lock);
  void SubmitAnswer(Ref<Button> button);
  void Close();
  void Hide();

  void onCreated() override { instance.claim(this, Duplicate::NewestWins); }
  void onStarted() override { Hide(); }
  void onFrame() override;
  void onDisabled() override { Hide(); }  // another finger may close the window below the gate
  static void describe(Type<ParentalGate>& type);

 private:
  void GenerateQuestion();
  std::vector<int> GenerateAnswers() const;

  Ref<ParentalGateButtonLock> lockObj;
  int result = 0;
  float scale = 0, velocity = 0;
};

}  // namespace nibbets
