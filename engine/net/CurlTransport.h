#pragma once

#include <memory>

#include "engine/net/HttpTransport.h"

namespace engine {

// The real connection to the servers. A single thread of its own carries all transfers at once; certificates are
// checked.
class CurlTransport : public HttpTransport {
 public:
  CurlTransport();
  ~CurlTransport() override;
  void start(int id, const HttpRequest& request) override;
  void abort(int id) override;
  std::vector<Finished> takeFinished() override;
  bool wait(double seconds) override;

 private:
  class Worker;
  std::unique_ptr<Worker> worker_;
};

}  // namespace engine
