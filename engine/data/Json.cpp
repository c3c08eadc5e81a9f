#include "engine/data/Json.h"

#include <nlohmann/json.hpp>

namespace engine {
namespace {

const Json kNull;

// Builds our values straight from the parser's events.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json root;
  std::string error;

  bool null() override { return put({}); }
  bool boolean(bool value) override { return put(value); }
  bool number_integer(number_integer_t value) override { return put(std::int64_t{value}); }
  bool number_unsigned(number_unsigned_t value) override {
    return value <= INT64_MAX ? put(static_cast<std::int64_t>(value)) : put(static_cast<double>(value));
  }
  bool number_float(number_float_t value, const string_t&) override { return put(value); }
  bool string(string_t& value) override { return put(std::move(value)); }
  bool binary(binary_t&) override { return false; }
  bool start_object(std::size_t) override { return open(Json::object()); }
  bool start_array(std::size_t) override { return open(Json::array()); }
  bool end_object() override { return close(); }
  bool end_array() override { return close(); }
  bool key(string_t& name) override {
    keys_.back() = std::move(name);
    return true;
  }
  bool parse_error(std::size_t, const std::string&, const nlohmann::detail::exception& problem) override {
    error = problem.what();
    return false;
  }

 private:
  bool put(Json value) {
    if (open_.empty()) {
      root = std::move(value);
    } else if (open_.back().isArray()) {
      open_.back().add(std::move(value));
    } else {
      open_.back().set(keys_.back(), std::move(value));
    }
    return true;
  }
  bool open(Json value) {
    open_.push_back(std::move(value));
    keys_.emplace_back();
    return true;
  }
  bool close() {
    Json done = std::move(open_.back());
    open_.pop_back();
    keys_.pop_back();
    return put(std::move(done));
  }

  std::vector<Json> open_;
  std::vector<std::string> keys_;
};

nlohmann::ordered_json toLibrary(const Json& value) {
  if (value.isBool()) return value.boolean();
  if (value.isInteger()) return value.integer();
  if (value.isNumber()) return value.number();
  if (value.isText()) return value.text();
  if (value.isArray()) {
    auto result = nlohmann::ordered_json::array();
    for (auto& item : value.items()) result.push_back(toLibrary(item));
    return result;
  }
  if (value.isObject()) {
    auto result = nlohmann::ordered_json::object();
    for (auto& [name, member] : value.members()) result.push_back({name, toLibrary(member)});
    return result;
  }
  return nullptr;
}

}  // namespace

Json Json::parse(std::string_view text, bool allowComments) {
  Builder builder;
  const bool complete =
      nlohmann::json::sax_parse(text, &builder, nlohmann::json::input_format_t::json, true, allowComments);
  if (!complete) throw Error(builder.error.empty() ? "not JSON" : builder.error);
  return std::move(builder.root);
}

std::string Json::dump(int indent) const {
  return toLibrary(*this).dump(indent, ' ', false, nlohmann::json::error_handler_t::replace);
}

bool Json::boolean(bool otherwise) const { return isBool() ? std::get<bool>(value_) : otherwise; }

std::int64_t Json::integer(std::int64_t otherwise) const {
  if (isInteger()) return std::get<std::int64_t>(value_);
  if (auto* real = std::get_if<double>(&value_); real && std::abs(*real) < 9.2e18) return static_cast<std::int64_t>(*real);
  return otherwise;
}

double Json::number(double otherwise) const {
  if (isInteger()) return static_cast<double>(std::get<std::int64_t>(value_));
  if (auto* real = std::get_if<double>(&value_)) return *real;
  return otherwise;
}

const std::string& Json::text() const {
  static const std::string empty;
  return isText() ? std::get<std::string>(value_) : empty;
}

std::string Json::text(std::string_view otherwise) const { return isText() ? text() : std::string(otherwise); }

std::size_t Json::size() const { return isArray() ? items().size() : isObject() ? members().size() : 0; }

const Json::Array& Json::items() const {
  static const Array empty;
  return isArray() ? std::get<Array>(value_) : empty;
}

const Json::Object& Json::members() const {
  static const Object empty;
  return isObject() ? std::get<Object>(value_) : empty;
}

const Json* Json::find(std::string_view name) const {
  for (auto& member : members())
    if (member.first == name) return &member.second;
  return nullptr;
}

const Json& Json::operator[](std::string_view name) const {
  auto* found = find(name);
  return found ? *found : kNull;
}

const Json& Json::operator[](std::size_t index) const { return index < items().size() ? items()[index] : kNull; }

Json& Json::set(std::string_view name, Json value) {
  member(name) = std::move(value);
  return *this;
}

Json& Json::member(std::string_view name) {
  if (isNull()) value_ = Object{};
  auto* object = std::get_if<Object>(&value_);
  if (!object) throw Error("a member of something that is no object: " + std::string(name));
  for (auto& member : *object)
    if (member.first == name) return member.second;
  return object->emplace_back(std::string(name), Json{}).second;
}

Json& Json::add(Json value) {
  if (isNull()) value_ = Array{};
  auto* array = std::get_if<Array>(&value_);
  if (!array) throw Error("an element of something that is no array");
  array->push_back(std::move(value));
  return *this;
}

Json& Json::item(std::size_t index) { return std::get<Array>(value_).at(index); }

bool Json::remove(std::string_view name) {
  auto* object = std::get_if<Object>(&value_);
  return object && std::erase_if(*object, [&](const Member& member) { return member.first == name; }) > 0;
}

}  // namespace engine
