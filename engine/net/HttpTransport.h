#pragma once

#include <vector>

#include "engine/net/HttpMessage.h"

namespace engine {

// Carries single requests to a server, and answers back. What is the same for all transports (escaping, redirects,
// forms, time limits) is done by Http. Called on the main thread.
class HttpTransport {
 public:
  struct Finished {
    int id;
    HttpAnswer answer;
  };
  virtual ~HttpTransport() = default;
  virtual void start(int id, const HttpRequest& request) = 0;
  virtual void abort(int id) = 0;
  virtual std::vector<Finished> takeFinished() = 0;
  // Waits, at the end of the game, until a request has finished; returns false when none did in that time.
  virtual bool wait(double seconds) = 0;
};

}  // namespace engine
