#include <gtest/gtest.h>

#include "engine/net/Uri.h"

using engine::Uri;

TEST(Uri, TakesAddressesApart) {
  struct Case {
    const char* text;
    const char *scheme, *authority, *path, *query;
  };
  const Case cases[] = {
      {"HTTPS://Example.Test:8443/A/b?x=1&y=%20#part", "https", "example.test:8443", "/A/b", "x=1&y=%20"},
      {"Nibbets://MyLink/House/Open/?room=Kitchen", "nibbets", "mylink", "/House/Open/", "room=Kitchen"},
      {"http://host?a b=\"ä\"%", "http", "host", "/", "a%20b=%22%C3%A4%22%25"},
      {"http://user:secret@host/", "http", "host", "/", ""},
  };
  for (auto& expected : cases) {
    const auto uri = Uri::parse(expected.text);
    ASSERT_TRUE(uri) << expected.text;
    EXPECT_EQ(uri->scheme, expected.scheme);
    EXPECT_EQ(uri->authority, expected.authority);
    EXPECT_EQ(uri->path, expected.path);
    EXPECT_EQ(uri->query, expected.query);
  }
}

TEST(Uri, RefusesWhatIsNoAddress) {
  for (auto* text : {"", "house", "/a/b", "://host", "http://", "http:///path", "http://host:port/", "http://a b/", "example.test/x?y=http://z"})
    EXPECT_FALSE(Uri::parse(text)) << text;
}

TEST(Uri, FollowsReferences) {
  const auto base = Uri::parse("https://host/a/b?x#y");
  EXPECT_EQ(base->follow("/c d")->text, "https://host/c%20d");
  EXPECT_EQ(base->follow("../c")->text, "https://host/c");
  EXPECT_EQ(base->follow("//other/")->text, "https://other/");
  EXPECT_EQ(base->follow("http://other/?q")->text, "http://other/?q");
}

TEST(Uri, KnowsThisMachine) {
  for (auto* text : {"http://localhost:80/", "http://127.0.0.1/", "http://[::1]:8080/"}) EXPECT_TRUE(Uri::parse(text)->isLoopback()) << text;
  for (auto* text : {"http://localhost.test/", "http://10.0.0.1/", "http://127.test/"}) EXPECT_FALSE(Uri::parse(text)->isLoopback()) << text;
}
