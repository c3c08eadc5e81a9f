/*
 * Checks scaling and flood fills on tiny pictures written as rows of letters. The fills change the
 * texture they are given, so each kind works on its own copy, and the result is compared with a
 * second drawn picture.
 */
#include <gtest/gtest.h>

#include "game/creative/TextureExtension.h"

using namespace nibbets;

constexpr Pixel kWhite(255), kBlack(0, 0, 0, 255), kRed(255, 0, 0, 255);

static Pixel colourOf(char letter) {
  if (letter == 'w') return kWhite;
  if (letter == 'b') return kBlack;
  return letter == 'r' ? kRed : Pixel(0);
}

// A picture from rows of letters, the lowest row last: white, black, red, and clear for any other letter.
static std::shared_ptr<Texture> picture(const std::vector<std::string>& rows) {
  // The first row sets the width, so there must be at least one row and the others must be as
  // long.
  const int width = static_cast<int>(rows[0].size()), height = static_cast<int>(rows.size());
  auto texture = std::make_shared<Texture>(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x) {
      // Pixel row 0 is the lowest, while the text begins with the highest, so the rows are read
      // from the end.
      const char letter = rows[static_cast<std::size_t>(height - 1 - y)][static_cast<std::size_t>(x)];
      texture->setPixel(x, y, colourOf(letter));
    }
  return texture;
}

TEST(TextureExtensionTest, ScalingTakesTheLowerLeftCornerOfEachPixel) {
  // Each new pixel covers 2 by 2 old ones and takes the lower left: columns 0 and 2 of "wbrb" are
  // white and red.
  const auto small = TextureExtension::ScaleTexture(*picture({"bbbb", "wbrb"}), 2, 1);
  EXPECT_EQ(small->pixels(), (std::vector<Pixel>{kWhite, kRed}));
  const auto same = picture({"wbr", "rbw"});
  EXPECT_EQ(TextureExtension::ScaleTexture(*same, 3, 2)->pixels(), same->pixels());
}

TEST(TextureExtensionTest, FillsGoAroundCornersButNotThroughLines) {
  const std::vector<std::string> room{"wwwbw", "bbwbw", "wwwbw"}, filled{"rrrbw", "bbrbw", "rrrbw"};
  const auto area = picture(room), border = picture(room), grey = picture(room);
  TextureExtension::FloodFillArea(*area, 0, 0, kRed);
  EXPECT_EQ(area->pixels(), picture(filled)->pixels());
  TextureExtension::FloodFillArea(*area, 0, 0, kRed);  // the area has this colour already
  EXPECT_EQ(area->pixels(), picture(filled)->pixels());
  TextureExtension::FloodFillBorder(*border, 3, 0, kRed, kBlack);  // the fill begins on the line itself
  EXPECT_EQ(border->pixels(), picture(room)->pixels());
  TextureExtension::FloodFillBorder(*border, 0, 0, kRed, kBlack);
  EXPECT_EQ(border->pixels(), picture(filled)->pixels());

  TextureExtension::Point lower{0, 0}, upper{0, 0};
  TextureExtension::FloodFillBorderGrayScale(*grey, 0, 1, kRed, 0.5f, lower, upper);  // the fill begins on a pixel that is too dark
  // Nothing was filled, so the lower corner keeps its high starting value.
  EXPECT_EQ(lower, TextureExtension::Point(10000, 10000));
  const auto mask = TextureExtension::FloodFillBorderGrayScale(*grey, 0, 0, kRed, 0.5f, lower, upper);
  EXPECT_EQ(grey->pixels(), picture(filled)->pixels());
  // The mask has the size of the whole picture, white where the fill went and clear elsewhere.
  // Both corners belong to the area.
  EXPECT_EQ(mask, picture({"www..", "..w..", "www.."})->pixels());
  EXPECT_EQ(lower, TextureExtension::Point(0, 0));
  EXPECT_EQ(upper, TextureExtension::Point(2, 2));
}
