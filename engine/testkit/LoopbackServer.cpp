/*
 * Accepts connections on a loopback port that the system picks, and gives each one a thread that
 * reads one request, calls the handler and sends its answer. Handlers may therefore run at the
 * same time and have to guard what they share. The destructor makes the accepting thread leave its
 * loop, and that thread first joins those of the connections, so nothing uses the server's members
 * afterwards.
 */
#include "engine/testkit/LoopbackServer.h"

#include <netinet/in.h>
#include <strings.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>
#include <vector>

namespace engine {
namespace {

std::size_t lengthOfBody(const std::string& head) {
  // `line` stands on a line feed, so the name begins one further and its value 16 further, after
  // the 15 signs of the name with its colon.
  for (std::size_t line = 0; line != std::string::npos; line = head.find('\n', line + 1))
    if (strncasecmp(head.c_str() + line + 1, "content-length:", 15) == 0) return std::stoul(head.substr(line + 16));
  return 0;
}

bool isWhole(const std::string& request) {
  const auto head = request.find("\r\n\r\n");
  return head != std::string::npos && request.size() >= head + 4 + lengthOfBody(request.substr(0, head));
}

}  // namespace

LoopbackServer::LoopbackServer(Handler handler) : handler_(std::move(handler)), socket_(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof(place);
  auto* address = reinterpret_cast<sockaddr*>(&place);
  // The port in `place` is still zero, which lets the system choose a free one; `getsockname` then
  // writes the choice back into `place`.
  if (::bind(socket_, address, size) != 0 || ::listen(socket_, 64) != 0 || ::getsockname(socket_, address, &size) != 0)
    throw std::runtime_error("the test's web server cannot start");
  port_ = ntohs(place.sin_port);
  thread_ = std::thread([this] { listen(); });
}

LoopbackServer::~LoopbackServer() {
  ::shutdown(socket_, SHUT_RDWR);
  // The shutdown wakes the blocked `accept`, so it has to come before the join; the descriptor is
  // closed after it, while no thread uses its number any more.
  thread_.join();
  ::close(socket_);
}

std::string LoopbackServer::address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port_) + path; }

std::string LoopbackServer::answer(int status, const std::string& body, const std::string& headers) {
  return "HTTP/1.1 " + std::to_string(status) + " Answer\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + headers +
         "\r\n" + body;
}

void LoopbackServer::listen() {
  std::vector<std::thread> threads;
  for (int connection; (connection = ::accept(socket_, nullptr, nullptr)) >= 0;) threads.emplace_back([this, connection] { serve(connection); });
  for (auto& thread : threads) thread.join();
}

void LoopbackServer::serve(int connection) const {
  std::string request;
  char buffer[4096];
  // Completeness is tested before each `recv`, since a client that waits for its answer sends
  // nothing more and the call would block.
  for (ssize_t count; !isWhole(request) && (count = ::recv(connection, buffer, sizeof(buffer), 0)) > 0;)
    request.append(buffer, static_cast<std::size_t>(count));
  const auto answer = handler_(request);
  for (std::size_t sent = 0; sent < answer.size();) {
    const auto count = ::send(connection, answer.data() + sent, answer.size() - sent, MSG_NOSIGNAL);
    if (count <= 0) break;
    sent += static_cast<std::size_t>(count);
  }
  ::close(connection);
}

}  // namespace engine
