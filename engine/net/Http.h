#pragma once

#include <functional>
#include <memory>

#include "engine/net/HttpTransport.h"

namespace engine {

class HttpExchange;

// A request on its way; ask it each frame whether it is done. When its last copy is destroyed, the request is aborted
// and the answer is lost.
class HttpCall {
 public:
  HttpCall() = default;
  bool isDone() const;
  const HttpAnswer& answer() const;  // empty until the request is done
  void release() { exchange_.reset(); }

 private:
  friend class Http;
  explicit HttpCall(std::shared_ptr<HttpExchange> exchange) : exchange_(std::move(exchange)) {}
  std::shared_ptr<HttpExchange> exchange_;
};

// Sends requests to web servers. They begin at the call, any number at once, and never hold up a frame; answers arrive
// between two frames. Only http and https are allowed; redirects are followed. Main thread only.
class Http {
 public:
  using Completion = std::function<void(const HttpAnswer&)>;

  [[nodiscard]] static HttpCall start(HttpRequest request);
  // Sends a request that needs no HttpCall to stay alive. `done` gets the answer, if it is given.
  static void send(HttpRequest request, Completion done = {});

  static void use(std::unique_ptr<HttpTransport> transport);
  static void deliver();  // for the frame loop
  // For the end of the game: the last requests are still sent, for some seconds at most, but no caller hears the
  // answers.
  static void finish();
  static constexpr int kMostRedirects = 5;
};

}  // namespace engine
