#pragma once

#include "engine/net/HttpTransport.h"

namespace engine {

// Servers for tests: their answers are written beforehand, and the requests that they get are recorded.
class ScriptedTransport : public HttpTransport {
 public:
  struct Script {
    int status = 200;
    std::string body = {};
    HttpHeaders headers = {};
    double delay = 0;  // seconds of real time
    bool isSilent = false;
    std::string connectionError = {};
  };
  // An address that ends with "*" stands for all that begin like it. Of several scripts that fit, the newest counts;
  // without any the connection fails.
  void answer(const std::string& method, const std::string& address, Script script);
  void answer(const std::string& address, const std::string& body) { answer("GET", address, {200, body}); }
  void beSilent(const std::string& method, const std::string& address) { answer(method, address, {.isSilent = true}); }

  std::vector<HttpRequest> requests;  // all requests so far
  std::size_t underWay() const { return waiting_.size(); }

  void start(int id, const HttpRequest& request) override;
  void abort(int id) override;
  std::vector<Finished> takeFinished() override;
  bool wait(double) override { return false; }  // there is nothing to wait for: the test's own clock stands still meanwhile

 private:
  struct Rule {
    std::string method;
    std::string address;
    Script script;
    bool fits(const HttpRequest& request) const;
  };
  struct Waiting {
    int id;
    double time;
    HttpAnswer answer;
  };
  std::vector<Rule> rules_;
  std::vector<Waiting> waiting_;
};

}  // namespace engine
