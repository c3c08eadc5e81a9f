/*
 * Builds meshes from ImageShape descriptions and checks them by their total area and by which
 * point of the picture sits at a given corner. No window or scene is needed. addTo appends to a
 * mesh, so a mesh that is used again has to be cleared first.
 */
#include <gtest/gtest.h>

#include "engine/ui/ImageShape.h"

using namespace engine;

namespace {

// Half of the cross product is a triangle's area, and the absolute value makes the winding
// irrelevant. Triangles that overlap are counted twice and so raise the sum above the expected
// area.
float area(const UiMesh& mesh) {
  float sum = 0;
  for (std::size_t i = 0; i < mesh.triangles.size(); i += 3) {
    const auto a = mesh.vertices[mesh.triangles[i]].place, b = mesh.vertices[mesh.triangles[i + 1]].place,
               c = mesh.vertices[mesh.triangles[i + 2]].place;
    sum += std::abs((b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x)) / 2;
  }
  return sum;
}

// The point of the picture that a mesh shows at one of its corners.
glm::vec2 pictureAt(const UiMesh& mesh, glm::vec2 place) {
  for (auto& vertex : mesh.vertices)
    if (glm::distance(vertex.place, place) < 0.01f) return vertex.picture;
  ADD_FAILURE() << "no corner at " << place.x << ", " << place.y;
  // Lies outside the picture's range of 0 to 1, so the caller's comparison fails as well.
  return {-1, -1};
}

void expectPicturePoint(glm::vec2 a, glm::vec2 b) { EXPECT_LT(glm::distance(a, b), 1e-4f) << a.x << ", " << a.y; }

}  // namespace

TEST(ImageShape, FillsShowTheirShareOfThePicture) {
  for (auto fill : {ImageFill::Horizontal, ImageFill::Vertical, ImageFill::Radial})
    for (float amount : {-1.0f, 0.0f, 0.125f, 0.5f, 0.75f, 1.0f, 2.0f}) {
      UiMesh mesh;
      ImageShape{.place = {-10, -10, 20, 20}, .fill = fill, .amount = amount}.addTo(mesh);
      EXPECT_NEAR(area(mesh), 400 * std::clamp(amount, 0.0f, 1.0f), 0.01f) << static_cast<int>(fill) << " " << amount;
    }
  UiMesh quarter;
  ImageShape{.place = {0, 0, 20, 20}, .fill = ImageFill::Radial, .amount = 0.25f}.addTo(quarter);
  expectPicturePoint(pictureAt(quarter, {20, 20}), {1, 1});  // a quarter circle begins at the top and runs to the right
  expectPicturePoint(pictureAt(quarter, {20, 10}), {1, 0.5f});
}

TEST(ImageShape, BordersKeepTheirThicknessWhenSliced) {
  // The picture is a part of a texture. A border of 5 out of 20 is a quarter of it, so the inner
  // corner lies at 0.5 + 0.25 * 0.5 = 0.625 across.
  ImageShape shape{.place = {0, 0, 100, 50}, .picture = {0.5f, 0, 0.5f, 0.5f}, .size = {20, 20}, .border = {5, 5, 5, 5}, .sliced = true};
  UiMesh mesh;
  shape.addTo(mesh);
  EXPECT_NEAR(area(mesh), 5000, 0.1f);
  expectPicturePoint(pictureAt(mesh, {5, 5}), {0.625f, 0.125f});
  expectPicturePoint(pictureAt(mesh, {95, 45}), {0.875f, 0.375f});

  mesh.clear();
  shape.place = {0, 0, 4, 50};  // narrower than the borders of the picture
  shape.addTo(mesh);
  // Two borders of 5 do not fit into a width of 4; they must shrink, since overlapping would make
  // the area larger than 4 * 50.
  EXPECT_NEAR(area(mesh), 200, 0.1f);

  mesh.clear();
  shape.place = {0, 0, 100, 50};
  shape.fill = ImageFill::Horizontal;
  shape.amount = 0.5f;
  shape.addTo(mesh);
  EXPECT_NEAR(area(mesh), 2500, 0.1f);
  // The cut goes through the stretched middle part, at half of the picture: 0.5 + 0.5 * 0.5 =
  // 0.75.
  expectPicturePoint(pictureAt(mesh, {50, 0}), {0.75f, 0});
}

TEST(ImageShape, KeepsThePicturesProportions) {
  UiMesh mesh;
  // A picture of 10 by 20 becomes 25 by 50 in this place and is centred, from 37.5 to 62.5.
  ImageShape{.place = {0, 0, 100, 50}, .size = {10, 20}, .preserveAspect = true}.addTo(mesh);
  expectPicturePoint(pictureAt(mesh, {37.5f, 0}), {0, 0});
  expectPicturePoint(pictureAt(mesh, {62.5f, 50}), {1, 1});
  mesh.clear();
  ImageShape{.place = {0, 0, -100, 50}}.addTo(mesh);
  EXPECT_TRUE(mesh.vertices.empty());
}
