/*
 * Has the story manager make a picture object from an index, a position and a rotation, sets
 * whether it is active, and hands it on as an output.
 */
#pragma once

#include "game/story/BaseUnit.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

// Shows a drawing that the player has given for the story.
class GetSelectedPictureStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Index = valueInput<int>("Picture Index", 0);
    Position = valueInput<glm::vec3>("Position", glm::vec3(0));
    Rotation = valueInput<glm::vec3>("Rotation", glm::vec3(0));
    Active = valueInput<bool>("Is Active", true);
    Picture = valueOutput<Ref<SceneObject>>("Picture");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    const auto picture = StoryTimeManager::Instance->InstantiateFakePicture(Position(flow), Rotation(flow), Index(flow));
    // An inactive picture is handed on as well, so a later unit can still activate it.
    picture->setActive(Active(flow));
    // Set before OnComplete is returned, so that the units after this one find the picture.
    Picture.set(flow, picture);
    return OnComplete;
  }
  ValueInput<int> Index;
  ValueInput<glm::vec3> Position, Rotation;
  ValueInput<bool> Active;
  ValueOutput<Ref<SceneObject>> Picture;
};

}  // namespace nibbets
