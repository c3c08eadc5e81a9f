#include "engine/draw/Atlas.h"

#include <algorithm>

#include "engine/draw/CardPixels.h"
#include "engine/draw/Gl.h"

namespace engine {

// A large texture that is filled with small pictures, in rows from the bottom up. The page starts over when its last
// picture is gone.
class AtlasPage {
 public:
  AtlasPage() {
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    CardPixels::makeRoom({Atlas::kPageSize, Atlas::kPageSize}, kLevels);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, kLevels - 1);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  }

  bool find(glm::ivec2 size, glm::ivec2& corner) {
    const auto whole = withMargin(size);
    if (shelf_.x + whole.x > Atlas::kPageSize) {
      shelf_ = {0, shelf_.y + shelfHeight_};
      shelfHeight_ = 0;
    }
    if (whole.x > Atlas::kPageSize || shelf_.y + whole.y > Atlas::kPageSize) return false;
    corner = shelf_ + kMargin;
    shelf_.x += whole.x;
    shelfHeight_ = std::max(shelfHeight_, whole.y);
    ++pictures_;
    return true;
  }

  void leave() {
    --pictures_;
    if (pictures_ > 0) return;
    shelf_ = {0, 0};
    shelfHeight_ = 0;
  }

  static constexpr int kLevels = 3;
  static constexpr int kMargin = 1 << kLevels;  // keeps a picture's neighbours from showing at its edge when the page is drawn smaller
  // The size with its margins, rounded up so that the page's smaller versions contain whole pixels of each picture.
  static glm::ivec2 withMargin(glm::ivec2 size) { return (size + 3 * kMargin - 1) / kMargin * kMargin; }
  unsigned texture = 0;

 private:
  glm::ivec2 shelf_{0};
  int shelfHeight_ = 0;
  int pictures_ = 0;
};

namespace {

// Pages live as long as the process, like the graphics context.
std::vector<std::unique_ptr<AtlasPage>>& pages() {
  static auto* const pages = new std::vector<std::unique_ptr<AtlasPage>>;
  return *pages;
}

}  // namespace

AtlasPlace::~AtlasPlace() { page_->leave(); }

// Copies the picture to its page and repeats its outermost pixels in the margin.
void AtlasPlace::write(const std::vector<Pixel>& pixels) {
  isSolid_ = std::ranges::all_of(pixels, [](const Pixel& pixel) { return pixel.a == 255; });
  constexpr int margin = AtlasPage::kMargin;
  const auto whole = AtlasPage::withMargin(size_);
  std::vector<Pixel> framed(static_cast<std::size_t>(whole.x) * whole.y);
  for (int y = 0; y < whole.y; ++y)
    for (int x = 0; x < whole.x; ++x)
      framed[static_cast<std::size_t>(y) * whole.x + x] =
          pixels[static_cast<std::size_t>(std::clamp(y - margin, 0, size_.y - 1)) * size_.x + std::clamp(x - margin, 0, size_.x - 1)];
  glBindTexture(GL_TEXTURE_2D, page_->texture);
  CardPixels::sendPart(corner_ - margin, whole, framed, AtlasPage::kLevels);
}

GpuPicture AtlasPlace::picture() const {
  constexpr float side = Atlas::kPageSize;
  return {page_->texture, glm::vec2(corner_) / side, glm::vec2(size_) / side, isSolid_, glm::vec2(side)};
}

std::unique_ptr<AtlasPlace> Atlas::place(glm::ivec2 size) {
  if (size.x > kLargestPicture || size.y > kLargestPicture || size.x <= 0 || size.y <= 0) return nullptr;
  glm::ivec2 corner;
  for (auto& page : pages())
    if (page->find(size, corner)) return std::make_unique<AtlasPlace>(page.get(), corner, size);
  auto& page = pages().emplace_back(std::make_unique<AtlasPage>());
  page->find(size, corner);
  return std::make_unique<AtlasPlace>(page.get(), corner, size);
}

}  // namespace engine
