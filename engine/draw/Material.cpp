/*
 * Builds a material from a JSON file and looks up its values by name. `load` tells from the name
 * and form of each value, not from the shader, whether it is a texture's scale, a texture, a
 * number, a colour or a row of numbers.
 */
#include "engine/draw/Material.h"

#include "engine/data/Content.h"
#include "engine/data/Resources.h"

namespace engine {
namespace {

template <class Map, class V>
V valueIn(const Map& map, const std::string& name, V otherwise) {
  const auto found = map.find(name);
  return found == map.end() ? otherwise : V(found->second);
}

}  // namespace

std::shared_ptr<Material> Material::load(const std::string& file) {
  const auto json = Content::readJson(file);
  if (!json.isObject()) return nullptr;
  auto material = std::make_shared<Material>(json["shader"].text("plain"));
  // "doors/oak.material" becomes "oak". Without a slash, `rfind` plus one wraps to 0 and keeps the
  // whole name; a dot is required.
  material->name = file.substr(file.rfind('/') + 1);
  material->name.resize(material->name.rfind('.'));
  for (auto& [name, value] : json.members()) {
    if (name == "shader") continue;
    glm::vec4 numbers(0, 0, 0, 1);  // fully opaque, for colours that leave out their opacity
    ValueReader reader(file);
    // Comes first, or a scale would be stored as plain numbers. "_TiledTex_Scale" is cut at its
    // last underscore and sets the scale of "_TiledTex".
    if (name.ends_with("Tex_Scale") && Value<glm::vec4>::read(numbers, value, reader)) {
      material->setTextureScale(name.substr(0, name.rfind('_')), numbers);
    } else if (value.isText() && !value.text().starts_with('#')) {
      // Text with a leading # is left to the colour reader further down.
      const auto picture = Resources::load<Texture>(value.text());
      material->setTexture(name, picture);
      if (picture)
        picture->prepare();
      else
        reader.complain("there is no picture \"" + value.text() + "\"");
    } else if (value.isNumber()) {
      material->setNumber(name, static_cast<float>(value.number()));
    } else if (!Value<glm::vec4>::read(numbers, value, reader)) {
      reader.complain("\"" + name + "\" is neither a number, a row of up to four numbers, a colour nor a picture");
    } else if (name == "colour") {
      material->setColour(numbers);
    } else {
      material->setNumbers(name, numbers);
    }
  }
  return material;
}

// Gives the first component only, also for values that were set as four numbers.
float Material::number(const std::string& name, float otherwise) const { return valueIn(values_, name, glm::vec4(otherwise)).x; }
glm::vec4 Material::numbers(const std::string& name, glm::vec4 otherwise) const { return valueIn(values_, name, otherwise); }
std::shared_ptr<Texture> Material::texture(const std::string& name) const { return valueIn(textures_, name, std::shared_ptr<Texture>()); }
glm::vec2 Material::textureScale(const std::string& name) const { return valueIn(scales_, name, glm::vec2(1)); }

}  // namespace engine
