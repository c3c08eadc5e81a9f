#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

// A JSON value: scene files, saved data and server answers are read into it and written from it. Members keep the order
// in which they were set. Reading never throws on a wrong kind: it returns the default that the caller names.
class Json {
 public:
  using Array = std::vector<Json>;
  using Member = std::pair<std::string, Json>;
  using Object = std::vector<Member>;

  struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
  };

  Json() = default;
  Json(std::nullptr_t) {}
  Json(bool value) : value_(value) {}
  Json(int value) : value_(std::int64_t{value}) {}
  Json(unsigned value) : value_(std::int64_t{value}) {}
  Json(std::int64_t value) : value_(value) {}
  Json(float value) : value_(double{value}) {}
  Json(double value) : value_(value) {}
  Json(const char* value) : value_(std::string(value)) {}
  Json(std::string value) : value_(std::move(value)) {}
  Json(std::string_view value) : value_(std::string(value)) {}
  Json(Array value) : value_(std::move(value)) {}
  Json(Object value) : value_(Members(std::move(value))) {}
  static Json array() { return Json(Array{}); }
  static Json object() { return Json(Object{}); }

  // Throws Json::Error for malformed text, with the line and the column in its message. Comments are allowed in content
  // files, never in saved data or answers.
  static Json parse(std::string_view text, bool allowComments = false);
  // Writes one line with `indent` < 0. Text that is not valid UTF-8 is repaired.
  std::string dump(int indent = -1) const;

  bool isNull() const { return std::holds_alternative<std::monostate>(value_); }
  bool isBool() const { return std::holds_alternative<bool>(value_); }
  bool isInteger() const { return std::holds_alternative<std::int64_t>(value_); }
  bool isNumber() const { return isInteger() || std::holds_alternative<double>(value_); }
  bool isText() const { return std::holds_alternative<std::string>(value_); }
  bool isArray() const { return std::holds_alternative<Array>(value_); }
  bool isObject() const { return std::holds_alternative<Members>(value_); }

  bool boolean(bool otherwise = false) const;
  std::int64_t integer(std::int64_t otherwise = 0) const;
  double number(double otherwise = 0) const;
  const std::string& text() const;  // "" for anything but a text
  std::string text(std::string_view otherwise) const;

  std::size_t size() const;  // elements or members, else 0
  const Array& items() const;
  const Object& members() const;

  bool has(std::string_view name) const { return find(name) != nullptr; }
  const Json* find(std::string_view name) const;
  const Json& operator[](std::string_view name) const;  // null when absent
  const Json& operator[](const char* name) const { return (*this)[std::string_view(name)]; }
  const Json& operator[](std::size_t index) const;
  const Json& operator[](int index) const { return (*this)[static_cast<std::size_t>(index)]; }

  // These turn a null into an object or an array.
  Json& set(std::string_view name, Json value);  // returns *this, so that calls can be chained
  Json& add(Json value);
  bool remove(std::string_view name);
  Json& member(std::string_view name);  // adds a null member when there is none
  Json& item(std::size_t index);

  bool operator==(const Json&) const = default;

 private:
  // The members of an object, in their order. An index finds them by name once there are many.
  class Members {
   public:
    Members() = default;
    explicit Members(Object list);
    Members(const Members& other) : Members(other.list_) {}
    Members(Members&&) = default;
    Members& operator=(Members other) noexcept;
    ~Members() = default;

    const Object& list() const { return list_; }
    const Json* find(std::string_view name) const;
    Json& member(std::string_view name);  // adds a null member when there is none
    bool remove(std::string_view name);
    bool operator==(const Members& other) const { return list_ == other.list_; }

   private:
    using Index = std::map<std::string, std::size_t, std::less<>>;
    void makeIndex();

    Object list_;
    std::unique_ptr<Index> index_;
  };

  std::variant<std::monostate, bool, std::int64_t, double, std::string, Array, Members> value_;
};

}  // namespace engine
