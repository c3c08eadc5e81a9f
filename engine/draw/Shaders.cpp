/*
 * Keeps the GLSL code of the shaders that materials name, builds programs from it when first
 * needed, and sets one up for each item to be drawn. `use` is the main path: `programOf` picks the
 * program and its variant, `link` has recorded its uniforms, and their values come from the
 * material under the same names. The questions about materials, such as `leavesSolid`, follow from
 * what the shader code does and have to change with it. Programs and samplers need a current
 * graphics context, and samplers stay bound after `use` until `release`.
 */
#include "engine/draw/Shaders.h"

#include <map>
#include <set>
#include <vector>

#include "engine/core/Log.h"
#include "engine/draw/CardPixels.h"
#include "engine/draw/Gl.h"

namespace engine {
namespace {

// Positions arrive in world units, so `view` is the only transform. The tint is multiplied by its
// opacity here, once: white at opacity 0.5 becomes 0.5 in all four parts. The attribute locations
// 0 to 3 have to match the way the vertices are sent to the card.
constexpr const char* kVertexCode = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 pictureAt;
layout(location = 2) in vec2 placeAt;
layout(location = 3) in vec4 tintAt;
uniform mat4 view;
out vec4 tint;  // comes first: the software renderer's quick way expects the tint there
out vec2 uv;     // in the picture
out vec2 place;  // in the object's own rectangle
out vec2 world;
void main() {
  uv = pictureAt;
  place = placeAt;
  world = position;
  tint = vec4(tintAt.rgb * tintAt.a, tintAt.a);
  gl_Position = view * vec4(position, 0.0, 1.0);
}
)";

// Kept apart because GLSL wants the version line first, so `link` can put `USUAL` only after it.
constexpr const char* kVersion = "#version 300 es\n";

// In all shaders, colours are multiplied by their opacity.
constexpr const char* kFragmentStart = R"(
precision highp float;
precision highp sampler2D;
in vec4 tint;
in vec2 uv;
in vec2 place;
in vec2 world;
out vec4 result;
uniform sampler2D _MainTex;
uniform vec4 area;  // the object's box in the world: left, bottom, width and height
vec4 straight(vec4 c) { return vec4(c.rgb * c.a, c.a); }
vec4 over(vec4 top, vec4 below) { return top + below * (1.0 - top.a); }
// `tile` reads a pattern that repeats, `border` one that repeats only sideways; `samplerFor` looks for these names.
#define tile texture
#define border texture
)";

// When a player clicks on a wall, the new pattern grows from that point over the old one. The variant `USUAL` is for
// surfaces at rest and never reads the new pattern.
constexpr const char* kReveal = R"(
uniform sampler2D _NewTex;
uniform float _ClickX, _ClickY, _ShapeAspectRatio, _TransitionAmount;
uniform vec4 _OverlayColor;
bool isWithin(vec2 way) {
#ifdef USUAL
  return false;
#else
  return dot(way, way) < _TransitionAmount;
#endif
}
bool isRevealed() { return isWithin(vec2((place.x - _ClickX) * _ShapeAspectRatio, place.y - _ClickY)); }
vec4 overlaid(vec4 c) { return vec4(mix(c.rgb, _OverlayColor.rgb * c.a, _OverlayColor.a), c.a); }
)";

// clang-format off
const std::map<std::string, std::string>& bodies() {
  // Each key is a name that `Material::shader` can hold, and uniforms are filled from the material
  // by name, so a renamed one loses its value. In "repeating" the pattern keeps its shape and
  // grows from the middle: an area of 8 by 2 with a picture of 100 by 50 gives across = 8 / 2 * 50
  // / 100 = 2, so x runs from -0.5 to 1.5 and the picture shows twice at a scale of 1.
  static const auto* const bodies = new std::map<std::string, std::string>{
      {"plain", R"(
void main() {
#ifdef USUAL
  result = texture(_MainTex, uv);
#else
  result = texture(_MainTex, uv) * tint;
#endif
})"},
      {"repeating", R"(
uniform vec4 _MainTex_Scale;
void main() {
  vec2 size = vec2(textureSize(_MainTex, 0));
  float across = area.z / max(area.w, 0.0001) * size.y / size.x;
  result = tile(_MainTex, vec2((place.x - 0.5) * across + 0.5, place.y) * _MainTex_Scale.xy) * tint;
})"},
      {"horizontalDoor", "void main() { result = texture(_MainTex, uv) * tint; }"},
      {"verticalDoor", "void main() { result = texture(_MainTex, uv) * tint; }"},
      {"Hidden/Internal-Colored", "void main() { result = tint; }"},
      {"flatTint", "void main() { result = tint * texture(_MainTex, uv).a; }"},
      {"outline", R"(
uniform vec4 _OutlineColor;
uniform float _OutlineSize;
// Transparent outside of the picture.
vec4 at(vec2 p) { return p == clamp(p, 0.0, 1.0) ? textureLod(_MainTex, p, 0.0) : vec4(0.0); }
void main() {
  vec2 size = vec2(textureSize(_MainTex, 0)), reach = _OutlineSize * min(size.x, size.y) / size;
  float around = 0.0;
  for (int i = 0; i < 24; ++i) {
    float angle = float(i) * 0.2617994;
    vec2 way = vec2(cos(angle), sin(angle)) * reach;
    around = max(around, max(at(uv + way).a, at(uv + 0.5 * way).a));
  }
  // Unlike `at`, `texture` keeps the lines of a picture whole that is drawn small.
  vec4 picture = texture(_MainTex, uv) * float(uv == clamp(uv, 0.0, 1.0));
  result = over(picture * tint, straight(_OutlineColor) * around * tint.a);
})"},
      {"shine", R"(
uniform float _ShinePos;
void main() {
  vec4 picture = texture(_MainTex, uv) * tint;
  float across = (place.x - 0.5) + 0.3 * (place.y - 0.5) - 2.0 * _ShinePos;
  float light = 0.6 * smoothstep(0.12, 0.0, abs(across));
  result = vec4(picture.rgb + light * (picture.a - picture.rgb), picture.a);
})"},
      {"sky", R"(
uniform vec4 _BottomColor, _TopColor;
void main() { result = straight(mix(_BottomColor, _TopColor, place.y)) * tint; })"},
      {"colouringPart", R"(
uniform sampler2D _ColorTex;
// The paint lies on white paper, so the result has no gaps.
void main() { result = texture(_MainTex, uv) * texture(_ColorTex, place) * tint; })"},
      {"partParticles", R"(
uniform sampler2D _MaskTex, _Mask2Tex;
uniform vec4 _PositionScale;
void main() {
  vec2 at = (world - _PositionScale.xy) / max(abs(_PositionScale.zw), vec2(0.0001)) + 0.5;
  bool inside = all(greaterThanEqual(at, vec2(0.0))) && all(lessThanEqual(at, vec2(1.0)));
  result = inside ? texture(_MainTex, uv) * tint * texture(_MaskTex, at).a * texture(_Mask2Tex, at).a : vec4(0.0);
})"},
      {"colouringQuad", R"(
uniform sampler2D _MaskTex;
void main() { result = texture(_MainTex, uv) * tint * texture(_MaskTex, place).a; })"},
      {"tiled", R"(
uniform sampler2D _TiledTex;
uniform vec4 _TiledTex_Scale, _Origin;
uniform float _IsImageStatic;
void main() {
  // The pattern is fixed to a place in the world, so that neighbouring stamps join. A button shows the pattern once at
  // a scale of 100.
  vec2 at = (_IsImageStatic > 0.5 ? place * 0.01 : world - _Origin.xy) * _TiledTex_Scale.xy;
  result = tile(_TiledTex, at) * tint * texture(_MainTex, uv);
})"},
      {"wall", std::string(kReveal) + R"(
uniform float _RepeatX, _RepeatY, _NewRepeatX, _NewRepeatY;
uniform vec4 _ShadingColor, _NewShadingColor;
void main() {
  vec4 old = tile(_MainTex, place * vec2(_RepeatX, _RepeatY)) * _ShadingColor;
  vec4 fresh = tile(_NewTex, place * vec2(_NewRepeatX, _NewRepeatY)) * _NewShadingColor;
  result = overlaid(isRevealed() ? fresh : old) * tint;
})"},
      {"floor", std::string(kReveal) + R"(
uniform float _RepeatX, _RepeatY, _NewRepeatX, _NewRepeatY;
uniform float _Shear, _NewShear, _ScaleAtTheTop, _ProjectionOverY, _ObjectHeight;
uniform vec4 _ShadingColor, _NewShadingColor;
// The pattern begins at the wall: a floor that grows towards the viewer shows more of the pattern, not a longer or
// wider one.
const float kFullWidth = 22.8;  // distance from the wall at which the floor has its full width
vec2 onFloor(float shear) {
  float depth = (1.0 - place.y) * (_ObjectHeight > 0.0 ? _ObjectHeight : 1.0);
  float narrow = mix(max(_ScaleAtTheTop, 0.01), 1.0, depth / kFullWidth);
  return vec2((place.x - 0.5) / narrow + 0.5 - shear * depth, -depth);
}
// clang-format on
void main() {
  // The click's y is given along the floor, which is seen at a slant from above.
  vec2 way = vec2(world.x - area.x - _ClickX, area.y + area.w - world.y - _ClickY * _ProjectionOverY);
  vec4 old = tile(_MainTex, onFloor(_Shear) * vec2(_RepeatX, _RepeatY)) * _ShadingColor;
  vec4 fresh = tile(_NewTex, onFloor(_NewShear) * vec2(_NewRepeatX, _NewRepeatY)) * _NewShadingColor;
  result = overlaid(isWithin(way) ? fresh : old) * tint;
})"},
      {"wallEdge", std::string(kReveal) + R"(
uniform float _ScaleX, _NewScaleX;
void main() {
  vec4 old = border(_MainTex, vec2(place.x * _ScaleX, place.y));
  vec4 fresh = border(_NewTex, vec2(place.x * _NewScaleX, place.y));
  bool revealed = isRevealed();
  bool isBare = (revealed ? _NewScaleX : _ScaleX) == 0.0;  // a wall without an edge
  vec4 shown = revealed ? fresh : old;
  result = isBare ? vec4(0.0) : overlaid(shown) * tint;
})"},
      {"baseboard", std::string(kReveal) + R"(
uniform float _RepeatX, _Height, _NewRepeatX, _NewHeight;
void main() {
  bool fresh = isRevealed();
  float height = fresh ? _NewHeight : _Height;
  vec2 at = vec2(place.x * (fresh ? _NewRepeatX : _RepeatX), min(place.y / max(height, 0.0001), 0.999));
  vec4 c = fresh ? border(_NewTex, at) : border(_MainTex, at);
  result = place.y > height ? vec4(0.0) : overlaid(c) * tint;
})"}};
  return *bodies;
}

unsigned compiled(unsigned kind, const std::string& code, const std::string& name) {
  const unsigned shader = glCreateShader(kind);
  const char* text = code.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  int ok = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &ok);
  if (!ok) {
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    Log::error("Shader \"" + name + "\": " + message);
  }
  return shader;
}

struct Uniform {
  std::string name;
  int place;
  unsigned kind;
  unsigned sampler = 0;  // makes a pattern repeat beyond its edges; 0 for other pictures
};
// An `id` of 0 means not linked yet. A place of -1 is what GL reports for a uniform that the
// program does not use.
struct Program {
  unsigned id = 0;
  int view = -1, area = -1;
  std::vector<Uniform> uniforms;
};

// While a sampler is bound to a unit, its settings replace those of the picture there. So one
// picture can repeat in one shader and end at its edges in another without being changed.
unsigned samplerWith(int filter, int sidewards, int up) {
  unsigned sampler = 0;
  glGenSamplers(1, &sampler);
  glSamplerParameteri(sampler, GL_TEXTURE_MIN_FILTER, filter);
  glSamplerParameteri(sampler, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_S, sidewards);
  glSamplerParameteri(sampler, GL_TEXTURE_WRAP_T, up);
  return sampler;
}

unsigned repeating(int up) { return samplerWith(GL_LINEAR_MIPMAP_NEAREST, GL_REPEAT, up); }

// Searches the shader's text, so the call must be written exactly as `tile(` or `border(` followed
// by the picture's name. For "wallEdge", `border(_MainTex` gives the sampler that repeats only
// sideways; for "outline" neither is found, and 0 leaves the picture its own settings.
unsigned samplerFor(const std::string& body, const std::string& picture) {
  static const unsigned everywhere = repeating(GL_REPEAT), sidewards = repeating(GL_CLAMP_TO_EDGE);
  if (body.find("tile(" + picture) != std::string::npos) return everywhere;
  return body.find("border(" + picture) != std::string::npos ? sidewards : 0;
}

Program link(const std::string& name, bool isUsual) {
  const auto& body = bodies().at(name);
  Program program{glCreateProgram()};
  glAttachShader(program.id, compiled(GL_VERTEX_SHADER, kVertexCode, name));
  // `kFragmentStart` begins with a line break, which ends the `#define` line; without it the code
  // that follows would become part of the macro.
  const auto fragments = std::string(kVersion) + (isUsual ? "#define USUAL" : "") + kFragmentStart + body;
  glAttachShader(program.id, compiled(GL_FRAGMENT_SHADER, fragments, name));
  glLinkProgram(program.id);
  program.view = glGetUniformLocation(program.id, "view");
  program.area = glGetUniformLocation(program.id, "area");
  int count = 0;
  glGetProgramiv(program.id, GL_ACTIVE_UNIFORMS, &count);
  for (int i = 0; i < count; ++i) {
    char text[100];
    int size = 0;
    unsigned kind = 0;
    glGetActiveUniform(program.id, static_cast<unsigned>(i), sizeof text, nullptr, &size, &kind, text);
    if (text != std::string("view") && text != std::string("area"))
      program.uniforms.push_back({text, glGetUniformLocation(program.id, text), kind, samplerFor(body, text)});
  }
  return program;
}

// Agrees with `isWithin` in the shaders: no squared distance is below 0, so at an amount of 0 the
// old pattern covers everything, which is just what the `USUAL` variant draws.
bool isAtRest(const Material& material) { return material.number("_TransitionAmount") <= 0; }

// The program of a material's shader. Each shader has a quicker variant for the usual case: plain pictures in their
// own colours, and surfaces whose pattern is not changing.
const Program& programOf(const Material* material, bool isWhite = false) {
  static auto* const programs = new std::map<std::string, Program[2]>;  // programs are kept as long as the graphics context lives
  static const std::string plain = "plain";
  const auto& name = material ? material->shader : plain;
  // An unknown name is logged once, because the empty entry made below marks it as reported.
  // Drawing falls back to the plain shader, which is in the table, so the second call cannot come
  // here again.
  if (!bodies().contains(name)) {
    if (!programs->contains(name)) Log::error("There is no shader \"" + name + "\"");
    (*programs)[name];
    return programOf(nullptr);
  }
  // `material` can be null here only when the name is "plain", and then it is not read. For plain
  // pictures the quick variant leaves out the tint, which is right only if the tint is white.
  const bool isUsual = name == plain ? isWhite : isAtRest(*material);
  auto& program = (*programs)[name][isUsual];
  if (!program.id) program = link(name, isUsual);
  return program;
}

// One white pixel for pictures that a material lacks, since multiplying by white changes nothing.
// The first call binds it to the active unit, one more reason why `use` looks up pictures before
// it binds them.
unsigned whitePicture() {
  static const unsigned white = [] {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    CardPixels::send({1, 1}, {Pixel(255)});
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    return texture;
  }();
  return white;
}

void setUniform(const Uniform& uniform, const Material* material) {
  const std::string scale = "_Scale";
  glm::vec4 value = material ? material->numbers(uniform.name) : glm::vec4(0);
  // "_MainTex_Scale" is not a number of the material but the scale of its picture "_MainTex"; the
  // last two parts stay 0. A name such as "_PositionScale" does not match and is read as plain
  // numbers.
  if (material && uniform.name.ends_with("Tex" + scale))
    value = glm::vec4(material->textureScale(uniform.name.substr(0, uniform.name.size() - scale.size())), 0, 0);
  // Anything that is not a float is sent as four numbers, so shader uniforms other than pictures
  // have to be `float` or `vec4`.
  if (uniform.kind == GL_FLOAT)
    glUniform1f(uniform.place, value.x);
  else
    glUniform4fv(uniform.place, 1, &value.x);
}

}  // namespace

bool Shaders::exists(const std::string& name) { return bodies().contains(name); }

// Asks the variant that fits the material at this moment, so the answer can change when a
// transition starts. May build the program on the way.
bool Shaders::needsArea(const Material* material) { return material && programOf(material).area >= 0; }

bool Shaders::isSurfaceAtRest(const Material& material) {
  static const std::set<std::string> surfaces{"wall", "floor", "wallEdge", "baseboard", "repeating"};
  return surfaces.contains(material.shader) && isAtRest(material);
}

// Tells whether a solid picture stays solid through the shader. Walls and floors qualify at rest
// with full shading, since `overlaid` keeps the opacity; "wallEdge" and "baseboard" do not, as
// they can leave pixels empty. The opacity of the item's tint is not looked at here.
bool Shaders::leavesSolid(const Material* material) {
  if (!material || material->shader == "plain" || material->shader == "repeating") return true;
  const bool isRoom = material->shader == "wall" || material->shader == "floor";
  return isRoom && isAtRest(*material) && material->numbers("_ShadingColor").a >= 1;
}

// Bound samplers would go on overriding the settings of pictures that other code binds to the same
// units.
void Shaders::release() {
  constexpr unsigned kMostPictures = 4;  // the most pictures that a shader uses
  for (unsigned unit = 0; unit < kMostPictures; ++unit) glBindSampler(unit, 0);
}

void Shaders::use(const DrawList::Item& item, const glm::mat4& view, bool isLarge, const Rect& area) {
  static const unsigned forLarge = samplerWith(GL_LINEAR, GL_CLAMP_TO_EDGE, GL_CLAMP_TO_EDGE);
  static const Material colours("Hidden/Internal-Colored");
  const auto* material = item.material;
  const unsigned picture = item.picture.handle;
  // Three cases: a material uses its own shader, a picture alone gets the plain one, and an item
  // with neither is drawn in its tint through `colours`.
  const auto& program = programOf(material || picture ? material : &colours, item.isWhite);
  glUseProgram(program.id);
  glUniformMatrix4fv(program.view, 1, GL_FALSE, &view[0][0]);
  if (program.area >= 0) glUniform4f(program.area, area.x, area.y, area.width, area.height);
  // Looks up all pictures before binding any: sending a new picture to the card binds it, too.
  std::vector<unsigned> pictures;
  for (auto& uniform : program.uniforms) {
    if (uniform.kind != GL_SAMPLER_2D) {
      setUniform(uniform, material);
      continue;
    }
    // The size of `pictures` serves as the unit number, so the uniform, the sampler and the later
    // binding agree as long as each picture uniform adds exactly one entry.
    glUniform1i(uniform.place, static_cast<int>(pictures.size()));
    const auto texture = material ? material->texture(uniform.name) : nullptr;
    const bool isGiven = uniform.name == Material::kMainTexture && picture;
    // A large picture is read without mipmaps, but not where the shader repeats it, since
    // `forLarge` stops at the edges.
    glBindSampler(static_cast<unsigned>(pictures.size()), isGiven && isLarge && !uniform.sampler ? forLarge : uniform.sampler);
    unsigned handle = 0;
    if (isGiven)
      handle = picture;
    else if (texture)
      handle = texture->onGpu(true).handle;
    pictures.push_back(handle ? handle : whitePicture());
  }
  // Counts down so that unit 0 is left active for code that binds a picture without choosing a
  // unit.
  for (std::size_t unit = pictures.size(); unit-- > 0;) {
    glActiveTexture(GL_TEXTURE0 + static_cast<unsigned>(unit));
    glBindTexture(GL_TEXTURE_2D, pictures[unit]);
  }
}

}  // namespace engine
