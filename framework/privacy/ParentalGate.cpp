/*
 * Shows a sum with several possible answers and reports the outcome to the lock that was passed to
 * Show. The lock and the right sum are kept from Show until SubmitAnswer or Close uses them, and
 * both of these end by hiding the gate. onFrame lets the window grow to full size.
 */
#include "framework/privacy/ParentalGate.h"

#include <set>

#include "engine/core/Smoothing.h"

namespace nibbets {

void ParentalGateButtonLock::describe(Type<ParentalGateButtonLock>& type) {
  type.field("onCorrectAnswer", &ParentalGateButtonLock::onCorrectAnswer)
      .field("onWrongAnswer", &ParentalGateButtonLock::onWrongAnswer)
      .field("onClose", &ParentalGateButtonLock::onClose);
}

void ParentalGate::describe(Type<ParentalGate>& type) {
  type.field("parentalGateOn", &ParentalGate::parentalGateOn)
      .field("questionText", &ParentalGate::questionText)
      .field("questionObj", &ParentalGate::questionObj)
      .field("childrenObj", &ParentalGate::childrenObj)
      .field("answersObj", &ParentalGate::answersObj)
      .field("min", &ParentalGate::min)
      .field("max", &ParentalGate::max)
      .field("smoothTime", &ParentalGate::smoothTime)
      .method("Show", &ParentalGate::Show)
      .method("SubmitAnswer", &ParentalGate::SubmitAnswer)
      .method("Close", &ParentalGate::Close);
}

void ParentalGate::Show(Ref<ParentalGateButtonLock> lock) {
  lockObj = lock;
  // With the gate switched off the question counts as answered correctly, and the lock is told at
  // once.
  if (!parentalGateOn) {
    if (lockObj) lockObj->onCorrectAnswer();
    return Hide();
  }
  scale = 0;
  transform->setLocalScale(0.0f);
  childrenObj->setActive(true);
  GenerateQuestion();
}

void ParentalGate::GenerateQuestion() {
  // The upper bound is excluded: with 1 and 9 both numbers lie between 1 and 8.
  const int first = Random::range(min, max), second = Random::range(min, max);
  result = first + second;
  questionObj->setText(questionText + " " + std::to_string(first) + " + " + std::to_string(second) + " = ?");
  const auto answers = GenerateAnswers();
  for (std::size_t i = 0; i < answersObj.size(); ++i) {
    answersObj[i]->object->setActive(i < answers.size());
    if (i < answers.size()) answersObj[i]->object->getInChildren<Label>(Inactive::Include)->setText(std::to_string(answers[i]));
  }
}

// Returns the right sum among other possible ones, each only once. There may be fewer sums than buttons; the other
// buttons stay hidden.
std::vector<int> ParentalGate::GenerateAnswers() const {
  // Counts the different sums there can be: for 1 and 9 they run from 2 to 16, and 2 * 8 - 1 = 15.
  // Without this limit the loop below would never end when there are more buttons than sums.
  const auto sums = static_cast<std::size_t>(std::max(2 * (max - min) - 1, 1));
  // The set drops duplicates and sorts, so the place of the right answer depends on the other
  // sums.
  std::set<int> answers{result};
  while (answers.size() < std::min(answersObj.size(), sums)) answers.insert(Random::range(min, max) + Random::range(min, max));
  return {answers.begin(), answers.end()};
}

void ParentalGate::SubmitAnswer(Ref<Button> button) {
  const auto label = button ? button->object->getInChildren<Label>(Inactive::Include) : Ref<Label>();
  // Compares the text on the button, so the label must hold the bare number. A missing button or
  // label counts as a wrong answer.
  const bool right = label && label->text() == std::to_string(result);
  if (lockObj) (right ? lockObj->onCorrectAnswer : lockObj->onWrongAnswer)();
  Hide();
}

void ParentalGate::Close() {
  if (lockObj) lockObj->onClose();
  Hide();
}

void ParentalGate::Hide() {
  if (childrenObj) childrenObj->setActive(false);
}

void ParentalGate::onFrame() {
  // Unscaled time lets the window open even while the game's time is stopped.
  scale = engine::smoothed(scale, 1, velocity, smoothTime, Time::unscaledDelta());
  transform->setLocalScale(scale);
}

}  // namespace nibbets
