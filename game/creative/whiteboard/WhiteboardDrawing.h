#pragma once

#include <string>
#include <vector>

namespace nibbets {

// A picture on the whiteboard, which creatures paint part by part. It is kept as "1;3;0;-1;2": picture 1 has three parts, of
// which the first was painted in look 0 and the last in look 2, while the second is still missing.
class WhiteboardDrawing {
 public:
  static constexpr int NONE = -1;

  int Variant() const { return drawingData.empty() ? NONE : drawingData[0]; }
  int PartCount() const { return drawingData.size() < 2 ? 0 : drawingData[1]; }
  int Look(int partIndex) const { return drawingData[PlaceOf(partIndex)]; }  // NONE for a part that is missing

  void SetUpNewDrawing(int variant, int partCount);
  void SetDrawingVariantData(int partIndex, int look) { drawingData[PlaceOf(partIndex)] = look; }
  void ResetData() { drawingData.clear(); }
  bool IsComplete() const;
  int GetRandomFreeStepIndex() const;  // a part that is missing; NONE if the picture is complete

  // Returns false for a damaged text, and leaves no picture then.
  bool ParseData(const std::string& text);
  std::string SerializeData() const;

  // Read and write the lists of numbers in which pictures and doodles are saved. `Read` leaves out what is not a number, and
  // then returns false.
  static bool Read(const std::string& text, std::vector<int>& numbers);
  static std::string Write(const std::vector<int>& numbers);

 private:
  static std::size_t PlaceOf(int partIndex) { return static_cast<std::size_t>(partIndex) + 2; }

  std::vector<int> drawingData;
};

}  // namespace nibbets
