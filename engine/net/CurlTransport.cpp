/*
 * Carries HTTP requests through curl on a thread of its own, so that starting one does not hold up
 * the caller. The calls start and abort only queue orders; the worker's thread runs them between
 * rounds of curl and is the one that touches the transfers. Finished answers gather in a list,
 * which shares a mutex with the orders, until takeFinished fetches them; wait sleeps until there
 * is one or the time is up.
 */
#include "engine/net/CurlTransport.h"

#include <curl/curl.h>

#include <array>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/net/Uri.h"

namespace engine {
namespace {

// The HTTP status plays no part here: an answer of 404 is still a Success. An answer that could
// not be unpacked is a DataError, since the connection itself worked.
HttpResult resultOf(CURLcode code) {
  if (code == CURLE_OK) return HttpResult::Success;
  return code == CURLE_BAD_CONTENT_ENCODING ? HttpResult::DataError : HttpResult::ConnectionError;
}

std::string trimmed(std::string_view text) {
  const auto first = text.find_first_not_of(" \t\r\n");
  if (first == std::string_view::npos) return {};
  return std::string(text.substr(first, text.find_last_not_of(" \t\r\n") - first + 1));
}

// One request on its way, with the data that curl reads and writes meanwhile.
class Transfer {
 public:
  Transfer(int id, HttpRequest request) : id(id), request_(std::move(request)), easy(curl_easy_init()) {
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, request_.address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, 0L);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_QUICK_EXIT, 1L);       // the game can end while a name server does not answer
    set(CURLOPT_ACCEPT_ENCODING, "");  // accepts all packed formats that curl knows
    set(CURLOPT_ERRORBUFFER, error_.data());
    set(CURLOPT_WRITEFUNCTION, takeBody);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_HEADERFUNCTION, takeHeader);
    set(CURLOPT_HEADERDATA, this);
    if (const auto uri = Uri::parse(request_.address); uri && uri->isLoopback()) set(CURLOPT_PROXY, "");
    // Curl does not copy the body but reads it from request_, which therefore has to live as long
    // as the transfer. The explicit size lets the body contain zero bytes.
    if (request_.method == "POST") {
      set(CURLOPT_POST, 1L);
      set(CURLOPT_POSTFIELDS, request_.body.c_str());
      set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request_.body.size()));
      add("Content-Type:");  // keeps curl from guessing a type; the request's own header comes after this one
      add("Expect:");        // keeps curl from waiting for a "continue" that some servers never send
    }
    // Curl takes "name:" without a value as an order to leave the header out; "name;" sends it
    // empty.
    for (auto& [name, value] : request_.headers) add(value.empty() ? name + ";" : name + ": " + value);
    set(CURLOPT_HTTPHEADER, headers_);
  }
  // The handle goes first, because it still refers to the list of headers. It must have left the
  // multi handle before this.
  ~Transfer() {
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers_);
  }
  Transfer(const Transfer&) = delete;

  // Moves the answer out, so it can be called only once. The status stays 0 if no response came.
  HttpAnswer finish(CURLcode code) {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    answer_.status = static_cast<int>(status);
    answer_.result = resultOf(code);
    if (code != CURLE_OK) answer_.error = error_[0] ? error_.data() : curl_easy_strerror(code);
    return std::move(answer_);
  }

  const int id;

 private:
  template <class T>
  void set(CURLoption option, T value) {
    curl_easy_setopt(easy, option, value);
  }
  void add(const std::string& header) { headers_ = curl_slist_append(headers_, header.c_str()); }

  // Curl takes any other number than the full size as a failure and breaks off the transfer.
  static std::size_t takeBody(char* data, std::size_t, std::size_t size, void* self) {
    static_cast<Transfer*>(self)->answer_.body.append(data, size);
    return size;
  }
  // Curl calls this once for each header line. The line is split at its first colon, so a value
  // such as "12:30" stays whole; the blank line at the end has no colon and is passed over.
  static std::size_t takeHeader(char* data, std::size_t, std::size_t size, void* self) {
    auto& headers = static_cast<Transfer*>(self)->answer_.headers;
    const std::string_view line(data, size);
    const auto colon = line.find(':');
    if (line.starts_with("HTTP/"))
      headers.clear();  // the headers so far belong to an earlier answer, such as "continue"
    else if (colon != std::string_view::npos)
      headers.emplace_back(trimmed(line.substr(0, colon)), trimmed(line.substr(colon + 1)));
    return size;
  }

  HttpRequest request_;
  HttpAnswer answer_;
  curl_slist* headers_ = nullptr;
  std::array<char, CURL_ERROR_SIZE> error_{};

 public:
  CURL* const easy;
};

}  // namespace

class CurlTransport::Worker {
 public:
  Worker() : multi_(curl_multi_init()), thread_([this] { work(); }) {}
  // The flag is set by an order, so only the worker's thread touches it. Once that thread has
  // ended, the transfers can be taken down from here; unfinished ones leave no answer.
  ~Worker() {
    tell([this] { ending_ = true; });
    thread_.join();
    for (auto& [id, transfer] : transfers_) curl_multi_remove_handle(multi_, transfer->easy);
    transfers_.clear();
    curl_multi_cleanup(multi_);
  }

  // Wakes the worker's thread, which then runs `order`.
  void tell(std::function<void()> order) {
    {
      std::lock_guard lock(mutex_);
      orders_.push_back(std::move(order));
    }
    // May be called from any thread. A call that comes before curl_multi_poll is remembered, so an
    // order given just then does not wait out the full second.
    curl_multi_wakeup(multi_);
  }

  // The id must not belong to a running transfer, which would be destroyed while curl still uses
  // it.
  void start(int id, HttpRequest request) {
    auto& transfer = transfers_[id] = std::make_unique<Transfer>(id, std::move(request));
    curl_multi_add_handle(multi_, transfer->easy);
  }

  // Serves both for aborting and for tidying up after the end. An unknown id is ignored, because
  // an abort can come too late; the answer is then still handed out by takeFinished.
  void end(int id) {
    const auto found = transfers_.find(id);
    if (found == transfers_.end()) return;
    curl_multi_remove_handle(multi_, found->second->easy);
    transfers_.erase(found);
  }

  std::vector<Finished> takeFinished() {
    std::lock_guard lock(mutex_);
    return std::exchange(finished_, {});
  }

  bool wait(double seconds) {
    std::unique_lock lock(mutex_);
    return somethingFinished_.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return !finished_.empty(); });
  }

 private:
  void work() {
    for (;;) {
      for (auto& order : takeOrders()) order();
      if (ending_) return;
      int running = 0;
      curl_multi_perform(multi_, &running);
      collect();
      curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
    }
  }
  // Takes the whole list under the lock, so that the orders run without it and tell need not wait
  // for curl.
  std::vector<std::function<void()>> takeOrders() {
    std::lock_guard lock(mutex_);
    return std::exchange(orders_, {});
  }
  void collect() {
    int left = 0;
    while (auto* message = curl_multi_info_read(multi_, &left)) {
      if (message->msg != CURLMSG_DONE) continue;
      Transfer* transfer = nullptr;
      curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
      // The id, the result and the answer have to be read before end, which destroys the transfer
      // and makes the message void.
      const int id = transfer->id;
      auto answer = transfer->finish(message->data.result);
      end(id);
      std::lock_guard lock(mutex_);
      finished_.push_back({id, std::move(answer)});
      somethingFinished_.notify_all();
    }
  }

  CURLM* multi_;
  std::map<int, std::unique_ptr<Transfer>> transfers_;  // used only by the worker's thread
  bool ending_ = false;

  std::mutex mutex_;
  std::vector<std::function<void()>> orders_;
  std::vector<Finished> finished_;
  std::condition_variable somethingFinished_;
  // Has to stay the last member: the thread starts in the constructor and uses the members above
  // at once.
  std::thread thread_;
};

CurlTransport::CurlTransport() {
  static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  if (ready != CURLE_OK) throw std::runtime_error("curl does not start");
  worker_ = std::make_unique<Worker>();
}
CurlTransport::~CurlTransport() = default;

void CurlTransport::start(int id, const HttpRequest& request) {
  // The request is copied, since the caller's may be gone when the order runs. The plain pointer
  // holds because the worker joins its thread before it is destroyed.
  worker_->tell([worker = worker_.get(), id, request] { worker->start(id, request); });
}
void CurlTransport::abort(int id) {
  worker_->tell([worker = worker_.get(), id] { worker->end(id); });
}
std::vector<HttpTransport::Finished> CurlTransport::takeFinished() { return worker_->takeFinished(); }
bool CurlTransport::wait(double seconds) { return worker_->wait(seconds); }

}  // namespace engine
