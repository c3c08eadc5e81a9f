/*
 * Keeps a shader's name and the values it paints with: vectors, textures and texture scales in
 * maps by name, and the colour apart from them. Single numbers and integers have no map of their
 * own but are the first component of a vector, so a name stands for one value, whichever setter
 * wrote it last.
 */
#pragma once

#include <glm/glm.hpp>
#include <map>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/draw/Texture.h"

namespace engine {

// How an object is painted: a shader and its values by name. All values can be read back; those that the shader does
// not know have no effect.
class Material {
 public:
  static constexpr const char* kMainTexture = "_MainTex";

  Material() = default;
  explicit Material(std::string shader) : shader(std::move(shader)) {}
  static std::shared_ptr<Material> make(const std::string& shader) { return std::make_shared<Material>(shader); }
  // The copy's values can be changed without touching this material, but both point to the same
  // textures.
  std::shared_ptr<Material> copy() const { return std::make_shared<Material>(*this); }

  // {"shader": "tiled", "colour": [1, 1, 1, 1], "_IsImageStatic": 0, "_TiledTex": "stripes", "_TiledTex_Scale": [2, 2]}
  static std::vector<std::string> kinds() { return {".material"}; }
  static std::shared_ptr<Material> load(const std::string& file);

  // From `load`, the file's name without folder and ending; otherwise empty until it is set.
  std::string name;
  std::string shader = "plain";

  // `setColour` does not change `values`, so code that goes through them must ask for the colour
  // separately.
  glm::vec4 colour() const { return colour_; }
  void setColour(glm::vec4 colour) { colour_ = colour; }
  float number(const std::string& name, float otherwise = 0) const;
  // Replaces the whole vector: the other three components of an earlier `setNumbers` become 0.
  void setNumber(const std::string& name, float value) { values_[name] = glm::vec4(value, 0, 0, 0); }
  // The fraction is cut off, so 2.9 gives 2. Integers pass through a float, which holds them
  // exactly up to 16777216.
  int integer(const std::string& name, int otherwise = 0) const { return static_cast<int>(number(name, static_cast<float>(otherwise))); }
  void setInteger(const std::string& name, int value) { setNumber(name, static_cast<float>(value)); }
  glm::vec4 numbers(const std::string& name, glm::vec4 otherwise = glm::vec4(0)) const;
  void setNumbers(const std::string& name, glm::vec4 value) { values_[name] = value; }
  std::shared_ptr<Texture> texture(const std::string& name = kMainTexture) const;
  // The texture may be null; `texture` then returns the same as for an unknown name.
  void setTexture(const std::string& name, std::shared_ptr<Texture> texture) { textures_[name] = std::move(texture); }
  void setMainTexture(std::shared_ptr<Texture> texture) { setTexture(kMainTexture, std::move(texture)); }
  glm::vec2 textureScale(const std::string& name = kMainTexture) const;
  void setTextureScale(const std::string& name, glm::vec2 scale) { scales_[name] = scale; }

  const std::map<std::string, glm::vec4>& values() const { return values_; }
  const std::map<std::string, std::shared_ptr<Texture>>& textures() const { return textures_; }

 private:
  glm::vec4 colour_{1};
  std::map<std::string, glm::vec4> values_;
  std::map<std::string, std::shared_ptr<Texture>> textures_;
  std::map<std::string, glm::vec2> scales_;
};

}  // namespace engine
