#pragma once

#include <functional>
#include <string>
#include <thread>

namespace engine {

// A small web server on this machine, for tests of what is really sent. It calls the handler on threads of its own,
// with the request's text as it came; the handler returns the whole answer.
class LoopbackServer {
 public:
  using Handler = std::function<std::string(const std::string& request)>;
  explicit LoopbackServer(Handler handler);
  ~LoopbackServer();
  LoopbackServer(const LoopbackServer&) = delete;

  std::string address(const std::string& path = "/") const;
  static std::string answer(int status, const std::string& body, const std::string& headers = "");

 private:
  void listen();
  void serve(int connection) const;

  Handler handler_;
  int socket_;
  int port_ = 0;
  std::thread thread_;
};

}  // namespace engine
