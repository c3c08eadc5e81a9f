#pragma once

#include <functional>
#include <memory>

#include "engine/net/HttpTransport.h"

namespace engine {

class HttpExchange;

// A request on its way, asked each frame whether it is done. With its last copy the request ends, also an unfinished
// one, and the answer is gone.
class HttpCall {
 public:
  HttpCall() = default;
  bool isDone() const;
  const HttpAnswer& answer() const;  // empty until it is done
  void release() { exchange_.reset(); }

 private:
  friend class Http;
  explicit HttpCall(std::shared_ptr<HttpExchange> exchange) : exchange_(std::move(exchange)) {}
  std::shared_ptr<HttpExchange> exchange_;
};

// Asks web servers. Requests begin at the call, any number at once, and never hold up a frame; answers arrive between
// two frames. Only http and https, redirects followed. Main thread only.
class Http {
 public:
  using Completion = std::function<void(const HttpAnswer&)>;

  [[nodiscard]] static HttpCall start(HttpRequest request);
  // Runs on by itself; the answer goes to `done`, or to nobody.
  static void send(HttpRequest request, Completion done = {});

  static void use(std::unique_ptr<HttpTransport> transport);
  static void deliver();  // for the frame loop
  // When the game ends: what was sent last still goes out, for a moment, but nobody hears the answer any more.
  static void finish();
  static constexpr int kMostRedirects = 5;
};

}  // namespace engine
