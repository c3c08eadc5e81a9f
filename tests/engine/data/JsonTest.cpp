/*
 * Tests reading, changing and writing JSON. Objects keep the order of their members, also when
 * they are large, and finding a member by name stays fast. Reading is lenient about absent or
 * wrong kinds, while parsing is strict about the text.
 */
#include <gtest/gtest.h>

#include <chrono>
#include <string>

#include "engine/data/Json.h"

using engine::Json;

TEST(Json, KeepsMemberOrderAndExactIntegers) {
  // The first number is 2 to the power of 53 plus 1, which a double would round to ...992.
  const auto* text = R"({"b":9007199254740993,"a":[1,2.5,null,"ä"],"c":{}})";
  EXPECT_EQ(Json::parse(text).dump(), text);
}

TEST(Json, ReadingAWrongKindGivesTheDefault) {
  const auto json = Json::parse(R"({"text":"7","list":[1]})");
  EXPECT_EQ(json["text"].integer(5), 5);
  EXPECT_EQ(json["absent"]["deeper"][3].text("none"), "none");
  EXPECT_TRUE(json["list"][1].isNull());
}

TEST(Json, RefusesMalformedText) {
  for (auto* text : {"", "{", "{\"a\":1,}", "\"line\nbreak\"", "{} x", "// note\n{}"}) EXPECT_THROW(Json::parse(text), Json::Error) << text;
  // The second argument allows comments.
  EXPECT_NO_THROW(Json::parse("// note\n{}  ", true));
}

TEST(Json, LargeObjectsKeepOrderNamesAndSpeed) {
  constexpr int kCount = 20000;
  // 7919 and 20000 have no common divisor, so the names all differ but come out of order: 1 gives
  // member7919 and 3 gives member3757.
  const auto nameOf = [](int i) { return "member" + std::to_string(i * 7919 % kCount); };
  Json written;
  for (int i = 0; i < kCount; ++i) written.set(nameOf(i), i);
  const auto start = std::chrono::steady_clock::now();
  auto json = Json::parse(written.dump());
  for (int i = 0; i < kCount; ++i) ASSERT_EQ(json[nameOf(i)].integer(-1), i);
  EXPECT_LT(std::chrono::steady_clock::now() - start,
            std::chrono::seconds(2));  // comparing each name with all others takes far longer
  EXPECT_EQ(json.members()[1].first, nameOf(1));

  const Json copy = json;
  EXPECT_TRUE(json.remove(nameOf(5)));
  json.set(nameOf(6), "new").set("more", 1);
  EXPECT_FALSE(json.has(nameOf(5)));
  EXPECT_EQ(json[nameOf(6)].text(), "new");
  EXPECT_EQ(json[nameOf(kCount - 1)].integer(), kCount - 1);
  EXPECT_EQ(json.members().back().first, "more");
  // The copy was taken before the changes and must not show them.
  EXPECT_EQ(copy, written);
}

TEST(Json, ARepeatedNameKeepsItsPlaceAndTakesTheLastValue) { EXPECT_EQ(Json::parse(R"({"a":1,"b":2,"a":3})").dump(), R"({"a":3,"b":2})"); }
