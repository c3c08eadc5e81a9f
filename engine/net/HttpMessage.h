#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

using HttpHeaders = std::vector<std::pair<std::string, std::string>>;

// A file sent as a form field.
struct HttpUpload {
  std::string field;
  std::string fileName;
  std::string type;
  std::string data;
};

struct HttpRequest {
  std::string method = "GET";
  std::string address;
  HttpHeaders headers = {};
  std::string body = {};
  std::optional<HttpUpload> upload = {};  // instead of a body
  double timeLimit = 0;                   // seconds of real time; 0 waits for ever

  static HttpRequest get(std::string address, HttpHeaders headers = {}) { return {"GET", std::move(address), std::move(headers)}; }
  static HttpRequest post(std::string address, std::string body, HttpHeaders headers = {}) {
    return {"POST", std::move(address), std::move(headers), std::move(body)};
  }
};

// ConnectionError: no usable answer came back. ProtocolError: the server answered with a status of 400 or more.
// DataError: the answer arrived, but cannot be unpacked.
enum class HttpResult { Success, ConnectionError, ProtocolError, DataError };

struct HttpAnswer {
  HttpResult result = HttpResult::Success;
  std::string error;  // "" on success
  int status = 0;
  HttpHeaders headers;
  std::string body;  // the bytes of the answer; also there after a protocol error

  // The value of a header, whatever the case of its name; "" when there is none.
  std::string header(const std::string& name) const;
  // The body without a byte-order mark.
  std::string text() const;

  static HttpAnswer connectionError(std::string text) { return {HttpResult::ConnectionError, std::move(text)}; }
};

}  // namespace engine
