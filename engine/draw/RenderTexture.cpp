/*
 * Gives a texture a framebuffer, so that it can be drawn into as well as shown. The card's objects
 * are made on first use: `target` and `onGpu` both call `make`, and `drop` releases them so that a
 * later use creates them again, empty. Colours are stored premultiplied, as the blending in
 * `Painter` expects.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/draw/CardPixels.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Gl.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Window.h"

namespace engine {

RenderTexture::RenderTexture(int width, int height, const std::string& givenName) : Texture(NoPixels(), std::max(width, 1), std::max(height, 1)) {
  name = givenName;
}

RenderTexture::~RenderTexture() { drop(); }

void RenderTexture::make() const {
  // `frame_` also marks whether the objects exist, so repeated calls cost nothing.
  if (frame_) return;
  glGenTextures(1, &colours_);
  glBindTexture(GL_TEXTURE_2D, colours_);
  CardPixels::makeRoom({width_, height_});
  // OpenGL's default filter expects smaller versions of the picture; without them the texture
  // would count as incomplete.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  glGenFramebuffers(1, &frame_);
  glBindFramebuffer(GL_FRAMEBUFFER, frame_);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, colours_, 0);
  // Clearing respects the scissor rectangle, so one left over from other drawing would leave part
  // of the new picture undefined.
  glDisable(GL_SCISSOR_TEST);
  glClearColor(0, 0, 0, 0);
  glClear(GL_COLOR_BUFFER_BIT);
}

void RenderTexture::drop() const {
  if (frame_) glDeleteFramebuffers(1, &frame_);
  if (colours_) glDeleteTextures(1, &colours_);
  // Zero handles let `make` start afresh and make a second `drop` harmless.
  frame_ = colours_ = 0;
}

unsigned RenderTexture::target() const {
  make();
  return frame_;
}

GpuPicture RenderTexture::onGpu(bool) const {
  make();
  return {colours_};
}

void RenderTexture::resizeTarget(int width, int height) {
  if (width == width_ && height == height_) return;
  drop();
  width_ = std::max(width, 1);
  height_ = std::max(height, 1);
}

void RenderTexture::clear(glm::vec4 colour) {
  glBindFramebuffer(GL_FRAMEBUFFER, target());
  glDisable(GL_SCISSOR_TEST);
  // Half transparent red, (1, 0, 0, 0.5), is stored as (0.5, 0, 0, 0.5).
  glClearColor(colour.r * colour.a, colour.g * colour.a, colour.b * colour.a, colour.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

std::shared_ptr<Texture> RenderTexture::read(int x, int y, int width, int height) const {
  auto copy = std::make_shared<Texture>(width, height);
  glBindFramebuffer(GL_FRAMEBUFFER, target());
  copy->setPixels(CardPixels::read({x, y}, {copy->width(), copy->height()}));
  return copy;
}

void RenderTexture::draw(const Texture& picture) {
  if (!Window::isOpen()) return;
  DrawList list;
  // The unit rectangle fills the whole target under `unitView`, whatever the sizes of the two
  // pictures.
  list.addPicture({}, picture, Rect{0, 0, 1, 1}, glm::vec4(1));
  Painter::paint(list, *this, Painter::unitView());
}

}  // namespace engine
