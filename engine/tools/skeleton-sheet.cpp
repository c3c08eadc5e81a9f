// Shows a skeleton's animations as a picture: a row for each, from its first moment to its last.
//
//   skeleton-sheet creature movement/bodyRightWalk01 walk.png "animals/cat"
//   skeleton-sheet creature "sleep/*" sleep.png "animals/cat" 8         all that begin with "sleep/", 8 pictures each
//   skeleton-sheet creature idle/bodyFrontIdle01 kinds.png "animals/*"  one animation with all skins that begin with "animals/"
//   skeleton-sheet creature "idle/bodyFrontIdle01+emotions/facePositive01" smile.png "animals/cat+food"
//   skeleton-sheet creature idle/bodyFrontIdle01 cat.png "animals/cat" 1 120   one picture, cut out for the interface
//
// Animations that are joined by "+" play together, and skins are worn together. Run this program in the project's folder.
#include <cstdio>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/core/Engine.h"
#include "engine/data/Resources.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Window.h"
#include "engine/files/Files.h"
#include "engine/skeleton/AnimationState.h"

using namespace engine;

namespace {

std::vector<std::string> split(const std::string& text) {
  std::vector<std::string> parts(1);
  for (char letter : text) {
    if (letter == '+')
      parts.emplace_back();
    else
      parts.back().push_back(letter);
  }
  return parts;
}

// Finds the names that a pattern stands for: "sleep/*" means all that begin with "sleep/".
std::vector<std::string> matching(const std::string& wanted, const std::vector<std::string>& names) {
  if (!wanted.ends_with('*')) return {wanted};
  const auto last = wanted.rfind('+') + 1;  // 0 without a "+"
  const auto beginning = wanted.substr(last, wanted.size() - last - 1);
  std::vector<std::string> found;
  for (auto& name : names)
    if (name.starts_with(beginning)) found.push_back(wanted.substr(0, last) + name);
  return found;
}

struct Row {
  std::string animation;
  std::string skin;
};

class Sheet {
 public:
  Sheet(std::shared_ptr<SkeletonData> data, int columns, float scale) : data_(std::move(data)), columns_(columns), scale_(scale) {}

  std::vector<Row> rows(const std::string& animations, const std::string& skins) const {
    std::vector<std::string> animationNames, skinNames;
    for (auto& [name, animation] : data_->animations) animationNames.push_back(name);
    for (auto& skin : data_->skins) skinNames.push_back(skin->name);
    std::vector<Row> rows;
    for (auto& animation : matching(animations, animationNames))
      for (auto& skin : matching(skins, skinNames)) rows.push_back({animation, skin});
    return rows;
  }

  std::string paint(const std::vector<Row>& rows) {
    measure(rows);
    const auto cell = glm::floor(frame_.size() * scale_);
    RenderTexture picture(static_cast<int>(cell.x) * columns_, static_cast<int>(cell.y) * static_cast<int>(rows.size()));
    const bool cutOut = columns_ == 1 && rows.size() == 1;
    picture.clear(cutOut ? glm::vec4(0) : glm::vec4(0.86f, 0.93f, 0.96f, 1));
    DrawList list;
    for (std::size_t i = 0; i < rows.size(); ++i) {
      const glm::vec2 corner(0, cell.y * static_cast<float>(rows.size() - 1 - i));
      if (!cutOut) addFloor(list, corner.y - frame_.y * scale_, picture.size().x);
      play(rows[i], [&](const Skeleton& skeleton, int column) {
        const auto origin = corner + glm::vec2(cell.x * static_cast<float>(column), 0) - frame_.lower() * scale_;
        const auto place = glm::scale(glm::translate(glm::mat4(1), {origin, 0}), {scale_, scale_, 1});
        skeleton.draw(list, {}, place, glm::vec4(1), nullptr);
      });
    }
    Painter::paint(list, picture, Painter::pixelView(picture.size()));
    return picture.read()->toPng();
  }

 private:
  template <class Show>
  void play(const Row& row, Show show) const {
    const auto skeleton = std::make_shared<Skeleton>(data_);
    const auto worn = std::make_shared<Skin>(row.skin);
    for (auto& name : split(row.skin))
      if (const auto skin = data_->skin(name)) worn->add(*skin);
    skeleton->setSkin(worn);
    AnimationState state(skeleton);
    int track = 0;
    for (auto& name : split(row.animation)) {
      state.set(track, name, track > 0);
      ++track;
    }
    const float step = state.current(0)->length() / static_cast<float>(std::max(columns_ - 1, 1));
    for (int column = 0; column < columns_; ++column) {
      state.advance(column == 0 ? 0 : step);
      skeleton->updateWorld();
      show(*skeleton, column);
    }
  }

  // Makes the frame large enough for the widest movement.
  void measure(const std::vector<Row>& rows) {
    glm::vec2 lower(0), upper(0);
    for (auto& row : rows)
      play(row, [&](const Skeleton& skeleton, int) {
        lower = glm::min(lower, skeleton.bounds().lower());
        upper = glm::max(upper, skeleton.bounds().upper());
      });
    frame_ = Rect::between(lower - 0.02f, upper + 0.02f);
  }

  static void addFloor(DrawList& list, float height, float width) {
    const glm::vec4 grey(0.6f, 0.7f, 0.75f, 1);
    const std::array<Vertex, 4> corners{
        Vertex{{0, height - 2}, {}, {}, grey}, {{width, height - 2}, {}, {}, grey}, {{width, height}, {}, {}, grey}, {{0, height}, {}, {}, grey}};
    list.addQuad({}, corners, nullptr);
  }

  std::shared_ptr<SkeletonData> data_;
  int columns_;
  float scale_;  // pixels per unit
  Rect frame_;   // the part of the plane that each picture shows, in units
};

}  // namespace

int main(int argc, char** argv) {
  if (argc < 4) {
    std::fputs("usage: skeleton-sheet SKELETON ANIMATION FILE.png [SKIN [COUNT [PIXELS A UNIT]]]\n", stderr);
    return 2;
  }
  Engine engine;
  Content::setFolder("content");
  if (!Window::open(Window::Kind::Offscreen)) return 1;
  const auto data = Resources::load<SkeletonData>(argv[1]);
  if (!data) {
    std::fprintf(stderr, "there is no skeleton \"%s\" below content\n", argv[1]);
    return 1;
  }
  const auto number = [&](int at, int otherwise) { return argc > at ? std::max(std::atoi(argv[at]), 1) : otherwise; };
  Sheet sheet(data, number(5, 10), static_cast<float>(number(6, 110)));
  const auto rows = sheet.rows(argv[2], argc > 4 ? argv[4] : "default");
  if (rows.empty()) {
    std::fputs("no animation or no skin is called like that\n", stderr);
    return 1;
  }
  Files::write(argv[3], sheet.paint(rows));
  for (auto& row : rows) std::printf("%s, %s\n", row.animation.c_str(), row.skin.c_str());
}
