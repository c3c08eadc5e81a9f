#pragma once

#include <array>
#include <cstring>
#include <functional>
#include <memory>
#include <mutex>
#include <typeindex>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/Static.h"

namespace engine {

// What `add` hands out for a handler made from a function, to remove it again.
struct HandlerToken {
  std::uint64_t id = 0;
  explicit operator bool() const { return id != 0; }
};

struct NoLock {
  void lock() {}
  void unlock() {}
};

// A list of handlers that `raise` calls in the order in which they were added. Handlers that are added or removed
// during a raise count from the next raise on; those whose owner has died are skipped at once. An exception of one
// handler is logged and never keeps the next from running. Handlers of inactive owners are called, too.
template <class Mutex, class... Args>
class BasicEvent {
 public:
  using Function = std::function<void(const Args&...)>;

  BasicEvent() = default;
  // The event of a copied object starts without handlers, since they were added to the original.
  BasicEvent(const BasicEvent&) {}
  BasicEvent& operator=(const BasicEvent&) { return *this; }

  // The same method may be added twice and is then called twice; removing takes one away.
  template <class Owner, class Class, class... Parameters>
  void add(Owner* owner, void (Class::*method)(Parameters...)) {
    Class* target = owner;
    insert({nextToken(), Ref<const Mortal>(asMortal(owner)), true, Method(method),
            [target, method](const Args&... args) { call(target, method, args...); }});
  }
  HandlerToken add(Function function) { return insert({nextToken(), {}, false, {}, std::move(function)}); }
  template <class Owner>
  requires std::is_class_v<Owner> HandlerToken add(Owner* owner, Function function) {
    return insert({nextToken(), Ref<const Mortal>(asMortal(owner)), true, {}, std::move(function)});
  }

  template <class Owner, class Class, class... Parameters>
  void remove(Owner* owner, void (Class::*method)(Parameters...)) {
    const Method wanted(method);
    const auto id = asMortal(owner)->id();
    removeFirst([&](const Handler& h) { return h.owned && h.owner.id() == id && h.method == wanted; });
  }
  void remove(HandlerToken token) {
    removeFirst([&](const Handler& h) { return h.token.id == token.id; });
  }
  void clear() {
    std::lock_guard lock(mutex_);
    handlers_.reset();
  }

  // Living handlers; the leak checks of tests count them.
  std::size_t size() const {
    const auto handlers = snapshot();
    std::size_t count = 0;
    if (handlers)
      for (auto& handler : *handlers) count += handler.lives();
    return count;
  }

  void raise(const Args&... args) const {
    const auto handlers = snapshot();
    if (!handlers) return;
    for (auto& handler : *handlers) {
      if (!handler.lives()) continue;
      guarded([&] { handler.function(args...); }, [] { return "event handler"; });
    }
  }
  void operator()(const Args&... args) const { raise(args...); }

 private:
  // A method pointer as plain bytes, so that `remove` finds the method that was added.
  struct Method {
    Method() = default;
    template <class M>
    explicit Method(M method) : type(typeid(M)) {
      static_assert(sizeof(M) <= sizeof(bytes));
      std::memcpy(bytes.data(), &method, sizeof(M));
    }
    bool operator==(const Method&) const = default;
    std::array<char, 16> bytes{};
    std::type_index type = typeid(void);
  };

  struct Handler {
    HandlerToken token;
    Ref<const Mortal> owner;
    bool owned;
    Method method;
    Function function;
    bool lives() const { return !owned || owner; }
  };
  using Handlers = std::vector<Handler>;

  template <class Owner>
  static const Mortal* asMortal(Owner* owner) {
    if constexpr (std::is_base_of_v<Mortal, Owner>) {
      return owner;
    } else {
      return dynamic_cast<const Mortal*>(owner);
    }
  }

  // A method may leave out the event's last arguments.
  template <class Class, class... Parameters>
  static void call(Class* target, void (Class::*method)(Parameters...), const Args&... args) {
    static_assert(sizeof...(Parameters) <= sizeof...(Args), "the handler wants more than the event tells");
    callFirst(target, method, std::forward_as_tuple(args...), std::index_sequence_for<Parameters...>());
  }
  template <class Class, class M, class Tuple, std::size_t... I>
  static void callFirst(Class* target, M method, Tuple&& args, std::index_sequence<I...>) {
    (target->*method)(std::get<I>(args)...);
  }

  HandlerToken nextToken() {
    std::lock_guard lock(mutex_);
    return {++lastToken_};
  }
  std::shared_ptr<const Handlers> snapshot() const {
    std::lock_guard lock(mutex_);
    return handlers_;
  }
  HandlerToken insert(Handler handler) {
    const auto token = handler.token;
    change([&](Handlers& handlers) {
      std::erase_if(handlers, [](const Handler& h) { return !h.lives(); });
      handlers.push_back(std::move(handler));
    });
    return token;
  }
  template <class Matches>
  void removeFirst(Matches matches) {
    change([&](Handlers& handlers) {
      const auto found = std::find_if(handlers.begin(), handlers.end(), matches);
      if (found != handlers.end()) handlers.erase(found);
    });
  }
  // Changes a copy of the list while a `raise` still goes through the present one.
  template <class Change>
  void change(Change apply) {
    std::lock_guard lock(mutex_);
    if (!handlers_ || handlers_.use_count() > 1) handlers_ = handlers_ ? std::make_shared<Handlers>(*handlers_) : std::make_shared<Handlers>();
    apply(*handlers_);
  }

  std::shared_ptr<Handlers> handlers_;
  std::uint64_t lastToken_ = 0;
  mutable Mutex mutex_;
};

template <class... Args>
using Event = BasicEvent<NoLock, Args...>;

// Handlers may be added and removed from any thread; only the owner of the event may raise it.
template <class... Args>
using ThreadSafeEvent = BasicEvent<std::mutex, Args...>;

// An event of a class instead of an object: `static inline StaticEvent<std::string> OnUnlocked;`
template <class... Args>
class StaticEvent : public Event<Args...>, Resettable {
  void reset() override { this->clear(); }
};

}  // namespace engine
