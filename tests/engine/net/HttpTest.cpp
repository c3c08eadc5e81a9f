#include <atomic>
#include <condition_variable>
#include <mutex>

#include "engine/net/CurlTransport.h"
#include "engine/net/Http.h"
#include "engine/testkit/GameTest.h"
#include "engine/testkit/LoopbackServer.h"

using namespace engine;

// Requests to scripted servers, without a network.
struct HttpTest : GameTest {
  HttpAnswer ask(HttpRequest request, double seconds = 1) {
    const auto call = Http::start(std::move(request));
    EXPECT_FALSE(call.isDone()) << "inside the call";
    EXPECT_TRUE(runUntil([&] { return call.isDone(); }, seconds));
    return call.answer();
  }
  static std::string header(const HttpRequest& request, const std::string& name) { return HttpAnswer{.headers = request.headers}.header(name); }
};

TEST_F(HttpTest, TellsResultsApart) {
  web->answer("GET", "http://a.test/ok", {200, "fine", {{"Content-TYPE", "application/zip"}}});
  web->answer("GET", "http://a.test/gone", {404, "why"});
  const auto good = ask(HttpRequest::get("http://a.test/ok"));
  EXPECT_EQ(good.result, HttpResult::Success);
  EXPECT_EQ(good.header("content-type"), "application/zip");
  const auto bad = ask(HttpRequest::get("http://a.test/gone"));
  EXPECT_EQ(bad.result, HttpResult::ProtocolError);
  EXPECT_EQ(bad.status, 404);
  EXPECT_EQ(bad.text(), "why");
  EXPECT_FALSE(bad.error.empty());
  EXPECT_EQ(ask(HttpRequest::get("http://b.test/")).result, HttpResult::ConnectionError);
}

TEST_F(HttpTest, RefusesWithoutTraffic) {
  for (auto* address : {"", "a.test/x", "file:///etc/passwd", "ftp://a.test/", "http://"})
    EXPECT_EQ(ask(HttpRequest::get(address)).result, HttpResult::ConnectionError) << address;
  EXPECT_EQ(ask(HttpRequest::get("http://a.test/", {{"login", "me\r\nX-Other: x"}})).result, HttpResult::ConnectionError);
  device->network = Reachability::None;
  EXPECT_EQ(ask(HttpRequest::get("http://a.test/")).result, HttpResult::ConnectionError);
  EXPECT_TRUE(web->requests.empty());
  web->answer("http://localhost:80/", "here");
  EXPECT_EQ(ask(HttpRequest::get("http://localhost:80/")).body, "here");
}

TEST_F(HttpTest, ReleasingEndsARequestAndSendingDoesNot) {
  web->answer("GET", "http://a.test/slow", {.body = "late", .delay = 1});
  auto call = Http::start(HttpRequest::get("http://a.test/slow"));
  Http::send(HttpRequest::get("http://a.test/slow"), [this](const HttpAnswer& answer) { note(answer.body); });
  Http::send(HttpRequest::get("http://a.test/slow"));
  EXPECT_EQ(web->underWay(), 3u);
  call.release();
  EXPECT_EQ(web->underWay(), 2u);
  run(2);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"late"});
  EXPECT_EQ(web->underWay(), 0u);
}

TEST_F(HttpTest, WaitsForEverUnlessToldOtherwise) {
  web->beSilent("GET", "http://a.test/*");
  const auto patient = Http::start(HttpRequest::get("http://a.test/1"));
  auto limited = HttpRequest::get("http://a.test/2");
  limited.timeLimit = 5;
  const auto hurried = Http::start(limited);
  run(4.9);
  EXPECT_FALSE(hurried.isDone());
  run(0.2);
  EXPECT_EQ(hurried.answer().result, HttpResult::ConnectionError);
  run(600, 1);
  EXPECT_FALSE(patient.isDone());
}

TEST_F(HttpTest, ACompletionMayAskAgainOrThrow) {
  expectError("fell over");
  web->answer("http://a.test/1", "one");
  web->answer("http://a.test/2", "two");
  Http::send(HttpRequest::get("http://a.test/1"), [this](const HttpAnswer& one) {
    note(one.body);
    Http::send(HttpRequest::get("http://a.test/2"), [this](const HttpAnswer& two) { note(two.body); });
    throw std::runtime_error("fell over");
  });
  EXPECT_TRUE(notes.empty());
  run(0.1);
  EXPECT_EQ(takeNotes(), (std::vector<std::string>{"one", "two"}));
}

TEST_F(HttpTest, RedirectsKeepALoginFromOtherServers) {
  struct Case {
    const char *from, *to;
    bool loginGoesAlong;
  };
  const Case cases[] = {{"http://a.test/x", "/y", true},
                        {"http://a.test/x", "https://a.test/y", true},
                        {"https://a.test/x", "http://a.test/y", false},
                        {"http://a.test/x", "http://a.test:81/y", false},
                        {"http://a.test/x", "http://b.test/y", false}};
  for (auto& [from, to, along] : cases) {
    web->answer("GET", "http*", {200, "there"});
    web->answer("GET", from, {302, "", {{"location", to}}});
    EXPECT_EQ(ask(HttpRequest::get(from, {{"login-password", "secret"}})).body, "there") << to;
    EXPECT_EQ(header(web->requests.back(), "login-password"), along ? "secret" : "") << to;
  }
}

TEST_F(HttpTest, RedirectsEndAndNeverLeaveTheWeb) {
  web->answer("GET", "http://a.test/round", {302, "", {{"Location", "/round"}}});
  EXPECT_EQ(ask(HttpRequest::get("http://a.test/round")).result, HttpResult::ConnectionError);
  EXPECT_EQ(web->requests.size(), 6u);
  web->answer("GET", "http://a.test/file", {302, "", {{"Location", "file:///etc/passwd"}}});
  EXPECT_EQ(ask(HttpRequest::get("http://a.test/file")).result, HttpResult::ConnectionError);
}

TEST_F(HttpTest, APostIsRepeatedOnlyWhereTheServerSaysSo) {
  web->answer("POST", "http://a.test/keep", {307, "", {{"Location", "/end"}}});
  web->answer("POST", "http://a.test/see", {303, "", {{"Location", "/end"}}});
  web->answer("POST", "http://a.test/end", {200, "posted"});
  web->answer("GET", "http://a.test/end", {200, "got"});
  EXPECT_EQ(ask(HttpRequest::post("http://a.test/keep", "body")).body, "posted");
  EXPECT_EQ(web->requests.back().body, "body");
  EXPECT_EQ(ask(HttpRequest::post("http://a.test/see", "body")).body, "got");
  EXPECT_EQ(web->requests.back().body, "");
}

TEST_F(HttpTest, UploadsAFileAsAForm) {
  web->answer("POST", "http://a.test/up", {200, "ok"});
  const std::string bytes("PK\0\r\n\xff", 6);
  ask({.method = "POST", .address = "http://a.test/up", .upload = HttpUpload{"my \"save\"\r\nX: y", "ä.zip", "application/zip", bytes}});
  const auto& sent = web->requests.at(0);
  const auto type = header(sent, "Content-Type");
  const auto boundary = "--" + type.substr(type.find('=') + 1);
  EXPECT_EQ(sent.body, boundary +
                           "\r\nContent-Disposition: form-data; name=\"my %22save%22%0D%0AX: y\"; filename=\"ä.zip\"\r\n"
                           "Content-Type: application/zip\r\n\r\n" +
                           bytes + "\r\n" + boundary + "--\r\n");
}

// Requests through the real transport to a server on this machine.
struct WireTest : HttpTest {
  WireTest() { Http::use(std::make_unique<CurlTransport>()); }

  bool wait(const std::function<bool()>& condition) {
    for (int i = 0; i < 5000 && !condition(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      frame();
    }
    return condition();
  }
  HttpAnswer fetch(HttpRequest request) {
    const auto call = Http::start(std::move(request));
    EXPECT_TRUE(wait([&] { return call.isDone(); }));
    return call.answer();
  }
};

TEST_F(WireTest, SendsAndReceivesExactly) {
  std::string seen;
  const LoopbackServer server([&](const std::string& request) {
    seen = request;
    return LoopbackServer::answer(500, std::string("a\0b", 3), "X-Exact:   Some Value \r\nConTent-type: text/x\r\n");
  });
  const std::string body("{\0}", 3);
  const auto answer = fetch(HttpRequest::post(server.address("/a b?q=ä"), body, {{"Content-Type", "application/json"}, {"empty", ""}}));
  EXPECT_EQ(answer.result, HttpResult::ProtocolError);
  EXPECT_EQ(answer.status, 500);
  EXPECT_EQ(answer.body, std::string("a\0b", 3));
  EXPECT_EQ(answer.header("x-exact"), "Some Value");
  EXPECT_EQ(answer.header("Content-Type"), "text/x");
  EXPECT_TRUE(seen.starts_with("POST /a%20b?q=%C3%A4 HTTP/1.1\r\n")) << seen;
  EXPECT_NE(seen.find("\r\nContent-Type: application/json\r\n"), std::string::npos) << seen;
  EXPECT_NE(seen.find("\r\nempty:"), std::string::npos) << seen;
  EXPECT_TRUE(seen.ends_with("\r\n\r\n" + body)) << seen;
}

TEST_F(WireTest, CarriesManyAtOnce) {
  std::mutex mutex;
  std::condition_variable allHere;
  int waiting = 0;
  const LoopbackServer server([&](const std::string&) {  // answers only when all 20 requests have arrived
    std::unique_lock lock(mutex);
    ++waiting;
    if (waiting == 20) allHere.notify_all();
    allHere.wait_for(lock, std::chrono::seconds(5), [&] { return waiting == 20; });
    return LoopbackServer::answer(200, std::to_string(waiting));
  });
  std::vector<HttpCall> calls;
  for (int i = 0; i < 20; ++i) calls.push_back(Http::start(HttpRequest::get(server.address())));
  EXPECT_TRUE(wait([&] { return std::all_of(calls.begin(), calls.end(), [](auto& call) { return call.isDone(); }); }));
  for (auto& call : calls) EXPECT_EQ(call.answer().body, "20");
}

TEST_F(WireTest, ReportsBrokenConnectionsAndBrokenData) {
  std::string address;
  {
    const LoopbackServer server([](const std::string& request) -> std::string {
      if (request.starts_with("GET /cut")) return "HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nhalf";
      return LoopbackServer::answer(200, "this is not packed", "Content-Encoding: gzip\r\n");
    });
    address = server.address();
    EXPECT_EQ(fetch(HttpRequest::get(server.address("/cut"))).result, HttpResult::ConnectionError);
    const auto garbled = fetch(HttpRequest::get(server.address("/gzip")));
    EXPECT_EQ(garbled.result, HttpResult::DataError);
    EXPECT_FALSE(garbled.error.empty());
  }
  EXPECT_EQ(fetch(HttpRequest::get(address)).result, HttpResult::ConnectionError);
}

TEST_F(WireTest, AReleasedRequestLetsGoOfTheServer) {
  std::atomic<bool> asked = false, free = false;
  const LoopbackServer server([&](const std::string&) {
    asked = true;
    while (!free) std::this_thread::yield();
    return LoopbackServer::answer(200, "too late");
  });
  auto call = Http::start(HttpRequest::get(server.address()));
  EXPECT_TRUE(wait([&] { return asked.load(); }));
  call.release();
  free = true;
  run(0.1);
  endGame();  // nothing is left that could delay the end
}

// What a player did last, just before the end, still reaches the servers.
TEST_F(WireTest, WhatWasSentLastGoesOutBeforeTheEnd) {
  std::atomic<bool> arrived = false;
  const LoopbackServer server([&](const std::string& request) {
    if (request.starts_with("GET /first")) return LoopbackServer::answer(302, "", "Location: /second\r\n");
    arrived = request.starts_with("GET /second");
    return LoopbackServer::answer(200, "");
  });
  Http::send(HttpRequest::get(server.address("/first")), [](auto&) { ADD_FAILURE() << "told something that has ended"; });
  Http::send(HttpRequest::get(""));  // an empty address is never sent, so the end must not wait for it
  endGame();
  EXPECT_TRUE(arrived);
}
