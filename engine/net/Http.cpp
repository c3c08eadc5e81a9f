/*
 * Runs web requests over a replaceable transport and hands over their answers between frames.
 * `begin` checks a request and `travel` gives it to the transport under a fresh number. `deliver`
 * takes the answers back and passes each to the exchange with that number, which either travels
 * again after a redirect or finishes. The tables in `state` point to exchanges weakly, so an
 * exchange lives as long as an HttpCall or the list `runningOn` holds it. That state is shared
 * without a lock, so all of this must stay on one thread.
 */
#include "engine/net/Http.h"

#include <random>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/net/CurlTransport.h"
#include "engine/net/Uri.h"
#include "engine/platform/Platform.h"

namespace engine {

// One request with all redirects that it leads through.
class HttpExchange : public std::enable_shared_from_this<HttpExchange> {
 public:
  HttpExchange(HttpRequest request, Http::Completion done) : request_(std::move(request)), done_(std::move(done)) {}
  ~HttpExchange();

  void begin();
  void receive(HttpAnswer answer);
  void finish(HttpAnswer answer);
  bool isLate() const;
  void giveUp();
  void tellNobody() { done_ = nullptr; }

  int id = 0;  // the number of the transfer that is on its way, else 0
  bool isDone = false;
  HttpAnswer answer;

 private:
  std::string refusal() const;
  void travel();
  bool follow(const HttpAnswer& answer);

  HttpRequest request_;
  Http::Completion done_;
  std::optional<Uri> uri_;
  std::size_t callersHeaders_ = 0;  // how many headers the caller gave; they are the first ones of the request
  double started_ = 0;
  int redirects_ = 0;
};

namespace {

struct Refused {
  std::weak_ptr<HttpExchange> exchange;
  std::string why;
};
struct State {
  std::unique_ptr<HttpTransport> transport;
  std::map<int, std::weak_ptr<HttpExchange>> underWay;
  std::vector<std::shared_ptr<HttpExchange>> runningOn;  // requests started by `send`, which no HttpCall holds
  std::vector<Refused> refused;                          // requests that fail without being sent; their callers hear of it in the next frame
};
Static<State> state;

int nextId() {
  static int last = 0;  // never used twice, since answers may come after the engine that asked has ended
  return ++last;
}

// Makes the curl transport at first need, so none is made when `Http::use` has set another one
// before.
HttpTransport& transport() {
  if (!state->transport) state->transport = std::make_unique<CurlTransport>();
  return *state->transport;
}

// Quotes a field or file name as browsers do in a form.
std::string inQuotes(const std::string& text) {
  std::string result;
  for (const char c : text)
    if (c == '"')
      result += "%22";
    else if (c == '\r')
      result += "%0D";
    else if (c == '\n')
      result += "%0A";
    else
      result += c;
  return '"' + result + '"';
}

// Makes a separator line that does not occur in the data.
std::string boundaryFor(const std::string& data) {
  std::random_device random;
  std::string boundary;
  // A separator that occurs in the file would end the form part too early, so it is drawn again
  // until the data lacks it.
  do {
    boundary = "----file";
    for (int i = 0; i < 6; ++i) boundary += std::to_string(random());
  } while (data.find(boundary) != std::string::npos);
  return boundary;
}

// Turns the upload, which must be set, into a body with a single form part. Taking it out of the
// request leaves the body as the one thing to send, also after a redirect.
void packUpload(HttpRequest& request) {
  const auto upload = *std::exchange(request.upload, std::nullopt);
  const auto boundary = boundaryFor(upload.data);
  request.headers.emplace_back("Content-Type", "multipart/form-data; boundary=" + boundary);
  request.body = "--" + boundary + "\r\nContent-Disposition: form-data; name=" + inQuotes(upload.field) + "; filename=" + inQuotes(upload.fileName) +
                 "\r\nContent-Type: " + upload.type + "\r\n\r\n" + upload.data + "\r\n--" + boundary + "--\r\n";
}

// Headers must not contain line breaks, which would add further headers.
bool isOneLine(const std::string& text) { return text.find_first_of(std::string_view("\r\n\0", 3)) == std::string::npos; }

bool areClean(const HttpRequest& request) {
  for (auto& [name, value] : request.headers)
    if (name.empty() || !isOneLine(name + value) || name.find(':') != std::string::npos) return false;
  // The type is written into the part's header as it is, while `inQuotes` escapes the field and
  // file names.
  return !request.upload || isOneLine(request.upload->type);
}

// Headers may hold a login, so they are sent on only to the same server, and never less securely than before.
bool isSameServer(const Uri& from, const Uri& to) {
  // A step from http on port 80 to https on port 443 of the same host keeps the headers; the step
  // back does not.
  const bool becomesSafer = from.scheme == "http" && to.scheme == "https" && from.port == 80 && to.port == 443;
  return from.host == to.host && ((from.scheme == to.scheme && from.port == to.port) || becomesSafer);
}

}  // namespace

// Aborts the transfer when the last owner lets go. It reads the pointer itself, since
// `transport()` would make a transport merely to abort.
HttpExchange::~HttpExchange() {
  if (id == 0) return;
  state->underWay.erase(id);
  if (state->transport) state->transport->abort(id);
}

std::string HttpExchange::refusal() const {
  // Must come first, because the checks below read `uri_`.
  if (!uri_ || !uri_->isWeb()) return "this is no web address: \"" + request_.address + "\"";
  if (!areClean(request_)) return "a header holds a line break";
  if (!uri_->isLoopback() && platform().reachability() == Reachability::None) return "there is no network";
  return {};
}

void HttpExchange::begin() {
  started_ = Time::real();
  uri_ = Uri::parse(request_.address);
  if (const auto why = refusal(); !why.empty()) {
    // Failing here would call `done` while `Http::send` is still running, so the refusal waits for
    // `deliver`.
    state->refused.push_back({weak_from_this(), why});
    return;
  }
  // Counted before `packUpload` appends its Content-Type, so that `follow` can tell the caller's
  // headers from that one.
  callersHeaders_ = request_.headers.size();
  if (request_.upload) packUpload(request_);
  travel();
}

// Each hop gets a number of its own, so a late answer to an earlier hop finds no entry in
// `underWay`.
void HttpExchange::travel() {
  request_.address = uri_->text;
  id = nextId();
  state->underWay[id] = weak_from_this();
  transport().start(id, request_);
}

// Redirects do not reset `started_`: the limit covers the whole chain, not each hop.
bool HttpExchange::isLate() const { return request_.timeLimit > 0 && Time::real() - started_ >= request_.timeLimit; }

void HttpExchange::giveUp() {
  state->underWay.erase(id);
  // Setting `id` to 0 keeps the destructor from aborting the same transfer again.
  transport().abort(std::exchange(id, 0));
  finish(HttpAnswer::connectionError("no answer within the time limit"));
}

void HttpExchange::receive(HttpAnswer received) {
  // This transfer is over, so its number goes first; `follow` may set a new one.
  state->underWay.erase(std::exchange(id, 0));
  if (received.result == HttpResult::Success && follow(received)) return;
  // A status such as 404 comes from the transport as a success. It becomes an error here, but body
  // and headers stay.
  if (received.result == HttpResult::Success && received.status >= 400) {
    received.result = HttpResult::ProtocolError;
    received.error = "the server answered with status " + std::to_string(received.status);
  }
  finish(std::move(received));
}

// Follows a redirect. Returns false when the answer is none, and therefore final.
bool HttpExchange::follow(const HttpAnswer& received) {
  const auto place = received.header("Location");
  const int status = received.status;
  const bool keepsMethod = status == 307 || status == 308;
  if (place.empty() || !(keepsMethod || status == 301 || status == 302 || status == 303)) return false;
  const auto next = uri_->follow(place);
  ++redirects_;
  // The fifth redirect is still followed, the sixth ends the request. Returning true after
  // `finish` keeps `receive` from finishing it twice.
  if (!next || !next->isWeb() || redirects_ > Http::kMostRedirects) {
    finish(HttpAnswer::connectionError(next && next->isWeb() ? "too many redirects" : "redirected to no web address"));
    return true;
  }
  auto& headers = request_.headers;
  if (!isSameServer(*uri_, *next)) {
    // With two headers from the caller and a Content-Type from `packUpload`, the first two go and
    // the Content-Type stays, as a 307 sends the body again.
    headers.erase(headers.begin(), headers.begin() + callersHeaders_);
    callersHeaders_ = 0;
  }
  // A POST goes on as a GET without a body after 301, 302 or 303, so the headers that described
  // the body are cut off too.
  if (!keepsMethod && request_.method == "POST") {
    request_.method = "GET";
    request_.body.clear();
    headers.resize(callersHeaders_);
  }
  uri_ = next;
  travel();
  return true;
}

void HttpExchange::finish(HttpAnswer last) {
  answer = std::move(last);
  isDone = true;
  // `done_` is emptied before the call, so the completion runs once at most.
  if (done_) guarded([&] { std::exchange(done_, nullptr)(answer); }, [] { return "completion of a web request"; });
}

bool HttpCall::isDone() const { return exchange_ && exchange_->isDone; }

// The empty answer also reads as Success, with status 0; `isDone` tells it from a real one.
const HttpAnswer& HttpCall::answer() const {
  static const HttpAnswer none;
  return isDone() ? exchange_->answer : none;
}

// The returned HttpCall is the sole lasting owner, so dropping it runs the destructor, which
// aborts the transfer.
HttpCall Http::start(HttpRequest request) {
  auto exchange = std::make_shared<HttpExchange>(std::move(request), Completion());
  exchange->begin();
  return HttpCall(std::move(exchange));
}

void Http::send(HttpRequest request, Completion done) {
  auto exchange = std::make_shared<HttpExchange>(std::move(request), std::move(done));
  state->runningOn.push_back(exchange);
  exchange->begin();
}

void Http::use(std::unique_ptr<HttpTransport> transport) { state->transport = std::move(transport); }

void Http::deliver() {
  // The list is taken out first, because a completion may send a request that is refused in turn;
  // that one waits for the next call.
  for (auto& [refused, why] : std::exchange(state->refused, {}))
    if (auto exchange = refused.lock()) exchange->finish(HttpAnswer::connectionError(why));
  // Returns before `transport()` would make a transport that nobody needs yet.
  if (state->underWay.empty()) {
    std::erase_if(state->runningOn, [](auto& exchange) { return exchange->isDone; });
    return;
  }
  // Answers come before the time limits, so one that has arrived still counts even if it is late.
  for (auto& [id, answer] : transport().takeFinished())
    if (const auto found = state->underWay.find(id); found != state->underWay.end())
      if (auto exchange = found->second.lock()) exchange->receive(std::move(answer));
  // Loops over a copy, since `giveUp` erases from the map and completions may add to it.
  for (auto& [id, waiting] : std::map(state->underWay))
    if (auto exchange = waiting.lock(); exchange && exchange->isLate()) exchange->giveUp();
  std::erase_if(state->runningOn, [](auto& exchange) { return exchange->isDone; });
}

void Http::finish() {
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::duration<double> patience(3);
  // Must precede `deliver`, which would otherwise call the completions.
  for (auto& exchange : state->runningOn) exchange->tellNobody();
  deliver();  // delivers refused requests and the answers that have arrived already
  const auto end = Clock::now() + patience;
  while (!state->runningOn.empty() && transport().wait(std::chrono::duration<double>(end - Clock::now()).count())) deliver();
  // Whatever is left loses its owner here, and the destructors abort those transfers.
  state->runningOn.clear();
}

}  // namespace engine
