#pragma once

#include "engine/core/Event.h"
#include "engine/types/Type.h"

namespace engine {

// One row of a bound event: the object and the method that are called. The method gets the event's own values, unless
// the row has a `constant` (a number, a text or a switch) or another `object` of the scene.
struct Binding {
  Ref<Mortal> target;
  std::string method;
  Json constant;
  Ref<Mortal> object;

  static void describe(Type<Binding>& type);
  MethodInfo::Arguments argumentsFor(const MethodInfo::Arguments& ofEvent) const;
  void invoke(const MethodInfo::Arguments& arguments) const;
};

// An event whose first listeners are named in a scene file: a button's click, a bed's activation. Handlers that were
// added in code run after those rows.
template <class... Args>
class BoundEvent {
 public:
  std::vector<Binding> rows;

  template <class... Handler>
  auto add(Handler&&... handler) {
    return handlers_.add(std::forward<Handler>(handler)...);
  }
  template <class... Handler>
  void remove(Handler&&... handler) {
    handlers_.remove(std::forward<Handler>(handler)...);
  }
  void removeAdded() { handlers_.clear(); }
  bool isEmpty() const { return rows.empty() && handlers_.size() == 0; }

  void invoke(const Args&... args) const {
    const auto bindings = rows;  // a called method may assign a fresh event
    const MethodInfo::Arguments arguments{Argument(args)...};
    for (auto& binding : bindings) guarded([&] { binding.invoke(arguments); }, [&] { return "bound event, method " + binding.method; });
    handlers_.raise(args...);
  }
  void operator()(const Args&... args) const { invoke(args...); }

 private:
  Event<Args...> handlers_;
};

template <class... Args>
struct Value<BoundEvent<Args...>> {
  using Rows = Value<std::vector<Binding>>;
  static bool read(BoundEvent<Args...>& value, const Json& json, ValueReader& reader) { return Rows::read(value.rows, json, reader); }
  static Json write(const BoundEvent<Args...>& value) { return Rows::write(value.rows); }
  static void copy(BoundEvent<Args...>& to, const BoundEvent<Args...>& from, ValueCopier& copier) { Rows::copy(to.rows, from.rows, copier); }
};

}  // namespace engine
