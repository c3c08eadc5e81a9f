#include "engine/data/Json.h"

#include <gtest/gtest.h>

using engine::Json;

TEST(Json, KeepsMemberOrderAndExactIntegers) {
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
  for (auto* text : {"", "{", "{\"a\":1,}", "\"line\nbreak\"", "{} x", "// note\n{}"})
    EXPECT_THROW(Json::parse(text), Json::Error) << text;
  EXPECT_NO_THROW(Json::parse("// note\n{}  ", true));
}
