/*
 * Reads JSON text into `Json` values, writes them back and gives lenient access to them. Parsing
 * feeds the library's events to `Builder`, which keeps a stack of open containers and moves each
 * finished one into its parent. Writing goes the other way, through a recursive copy into the
 * library's ordered type. Accessors that only read fall back to a default, an empty container or a
 * shared null, while `member` and `add` throw on a wrong kind. Objects keep their members in a
 * list; a large list also has an index of positions that must change along with it.
 */
#include "engine/data/Json.h"

#include <nlohmann/json.hpp>

namespace engine {
namespace {

// Failed lookups return a reference to this one value, so a chain such as `json["a"]["b"]` also
// works when "a" is absent.
const Json kNull;

// Builds Json values straight from the events of the library's parser.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json root;
  std::string error;

  bool null() override { return put({}); }
  bool boolean(bool value) override { return put(value); }
  bool number_integer(number_integer_t value) override { return put(std::int64_t{value}); }
  bool number_unsigned(number_unsigned_t value) override {
    // Integers above 9223372036854775807 do not fit the signed type and become doubles, which may
    // round them.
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
      // A repeated name overwrites the earlier value but keeps its place: {"a":1,"b":2,"a":3}
      // becomes a = 3, b = 2.
      open_.back().set(keys_.back(), std::move(value));
    }
    return true;
  }
  bool open(Json value) {
    open_.push_back(std::move(value));
    // Arrays get a slot too, though they don't use it, so that `keys_.back()` belongs to the
    // innermost open container.
    keys_.emplace_back();
    return true;
  }
  bool close() {
    Json done = std::move(open_.back());
    open_.pop_back();
    // This must come before `put`, which then finds the parent's key: in {"a":[1]} the array's own
    // slot goes, and the array is stored under "a".
    keys_.pop_back();
    return put(std::move(done));
  }

  std::vector<Json> open_;
  std::vector<std::string> keys_;
};

nlohmann::ordered_json toLibrary(const Json& value) {
  if (value.isBool()) return value.boolean();
  // Integers come before numbers, since `isNumber` is true for them as well and would turn them
  // into doubles.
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
    // Fills the library's list of members directly, since adding them by name compares each name with all before it.
    auto& list = result.get_ref<nlohmann::ordered_json::object_t&>();
    for (auto& [name, member] : value.members()) list.emplace_back(name, toLibrary(member));
    return result;
  }
  return nullptr;
}

}  // namespace

Json Json::parse(std::string_view text, bool allowComments) {
  Builder builder;
  const bool complete = nlohmann::json::sax_parse(text, &builder, nlohmann::json::input_format_t::json, true, allowComments);
  if (!complete) throw Error(builder.error.empty() ? "not JSON" : builder.error);
  return std::move(builder.root);
}

std::string Json::dump(int indent) const { return toLibrary(*this).dump(indent, ' ', false, nlohmann::json::error_handler_t::replace); }

bool Json::boolean(bool otherwise) const { return isBool() ? std::get<bool>(value_) : otherwise; }

std::int64_t Json::integer(std::int64_t otherwise) const {
  if (isInteger()) return std::get<std::int64_t>(value_);
  // The limit lies just below 2^63, from where on the cast is undefined; NaN fails the comparison
  // too. The fraction is cut off: -2.9 gives -2.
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

std::size_t Json::size() const { return isArray() ? items().size() : members().size(); }

const Json::Array& Json::items() const {
  static const Array empty;
  return isArray() ? std::get<Array>(value_) : empty;
}

const Json::Object& Json::members() const {
  static const Object empty;
  return isObject() ? std::get<Members>(value_).list() : empty;
}

const Json* Json::find(std::string_view name) const { return isObject() ? std::get<Members>(value_).find(name) : nullptr; }

const Json& Json::operator[](std::string_view name) const {
  auto* found = find(name);
  return found ? *found : kNull;
}

const Json& Json::operator[](std::size_t index) const { return index < items().size() ? items()[index] : kNull; }

Json& Json::set(std::string_view name, Json value) {
  member(name) = std::move(value);
  return *this;
}

// The reference holds only until another member is added or removed, since the list may then move
// its elements.
Json& Json::member(std::string_view name) {
  if (isNull()) value_ = Members{};
  auto* object = std::get_if<Members>(&value_);
  if (!object) throw Error("a member of something that is no object: " + std::string(name));
  return object->member(name);
}

Json& Json::add(Json value) {
  if (isNull()) value_ = Array{};
  auto* array = std::get_if<Array>(&value_);
  if (!array) throw Error("an element of something that is no array");
  array->push_back(std::move(value));
  return *this;
}

// Unlike `add`, this does not turn a null into an array: anything but an array throws
// std::bad_variant_access, and an index past the end std::out_of_range.
Json& Json::item(std::size_t index) { return std::get<Array>(value_).at(index); }

bool Json::remove(std::string_view name) {
  auto* object = std::get_if<Members>(&value_);
  return object && object->remove(name);
}

Json::Members::Members(Object list) : list_(std::move(list)) { makeIndex(); }

// `other` is already a copy or a moved value, so swapping is enough. The index stays right because
// it holds positions, not pointers.
Json::Members& Json::Members::operator=(Members other) noexcept {
  list_.swap(other.list_);
  index_.swap(other.index_);
  return *this;
}

void Json::Members::makeIndex() {
  constexpr std::size_t kMany = 32;  // below this number a search through the list is quicker than an index
  index_ = list_.size() < kMany ? nullptr : std::make_unique<Index>();
  // `emplace` keeps the first position of a repeated name, the one that a search through the list
  // would find as well.
  for (std::size_t i = 0; index_ && i < list_.size(); ++i) index_->emplace(list_[i].first, i);
}

const Json* Json::Members::find(std::string_view name) const {
  if (index_) {
    const auto found = index_->find(name);
    return found == index_->end() ? nullptr : &list_[found->second].second;
  }
  const auto found = std::ranges::find(list_, name, &Member::first);
  return found == list_.end() ? nullptr : &found->second;
}

Json& Json::Members::member(std::string_view name) {
  if (auto* found = find(name)) return const_cast<Json&>(*found);
  list_.emplace_back(std::string(name), Json{});
  // An existing index needs just the new last position. Without one, `makeIndex` leaves it null
  // until the 32nd member arrives.
  if (index_)
    index_->emplace(list_.back().first, list_.size() - 1);
  else
    makeIndex();
  return list_.back().second;
}

bool Json::Members::remove(std::string_view name) {
  if (std::erase_if(list_, [&](const Member& member) { return member.first == name; }) == 0) return false;
  // Erasing shifts the later members, so the old positions no longer fit. Going from 32 members to
  // 31 drops the index.
  makeIndex();
  return true;
}

}  // namespace engine
