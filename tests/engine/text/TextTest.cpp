#include "engine/text/DateTime.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

class TextTest : public GameTest {};

TEST_F(TextTest, NumbersAreWrittenAsSavedFilesExpect) {
  const auto& german = Culture::find("de");
  const struct { std::string text, expected; } cases[] = {
      {NumberText::write(0.35f), "0.35"},
      {NumberText::write(static_cast<double>(0.35f)), "0.349999994039536"},
      {NumberText::write(0.00001), "1E-05"},
      {NumberText::write(0.0001), "0.0001"},
      {NumberText::write(15000000000000000.0), "1.5E+16"},
      {NumberText::write(123456789012345.0), "123456789012345"},
      {NumberText::write(-1234.5, german), "-1234,5"},
      {NumberText::write(0.0), "0"},
      {NumberText::write(1e300), "1E+300"},
      {NumberText::writeExactly(0.1 + 0.2), "0.30000000000000004"},
      {NumberText::write(0.5, ".##"), ".5"},
      {NumberText::write(0.0, ".##"), ""},
      {NumberText::write(2.345, "0.00"), "2.35"},
      {NumberText::write(-0.0004, "0.000"), "0.000"},
      {NumberText::write(1234.5678, "0.000", german), "1234,568"},
      {NumberText::write(9.9999, "0.0"), "10.0"},
      {NumberText::write(7, "00"), "07"},
      {NumberText::write(0.1234, "P2"), "12.34 %"},
      {NumberText::write(1.5, "0.##"), "1.5"},
  };
  for (auto& c : cases) EXPECT_EQ(c.text, c.expected);
}

TEST_F(TextTest, NumbersAreReadStrictlyOrLeniently) {
  const auto& german = Culture::find("de");
  const auto any = NumberStyle::Any;
  EXPECT_EQ(NumberText::tryParse<double>(" 1.5E-05 "), 1.5e-05);
  EXPECT_EQ(NumberText::tryParse<double>("1.234,5", german, any), 1234.5);
  EXPECT_EQ(NumberText::tryParse<double>("(12)", Culture::invariant(), any), -12);
  EXPECT_EQ(NumberText::tryParse<double>("12-", Culture::invariant(), any), -12);
  for (auto* text : {"", "abc", "1,5", "1.5x", "0x10", "--1", "1 2"}) EXPECT_FALSE(NumberText::tryParse<double>(text)) << text;
  EXPECT_FALSE(NumberText::tryParse<int>("2147483648"));
  EXPECT_EQ(NumberText::tryParse<int>("-2147483648"), INT32_MIN);
  EXPECT_THROW(NumberText::parse<int>("1.0"), NumberError);
  EXPECT_TRUE(std::isnan(*NumberText::tryParse<double>("NaN")));
}

TEST_F(TextTest, EveryCultureReadsBackWhatItWrote) {
  const DateTime date(2024, 11, 3, 17, 5, 9);
  const double values[] = {-1234.5, 0.35f, 1e-7, 0};
  for (auto* culture : Culture::all()) {
    for (double value : values) {
      const auto text = NumberText::write(value, *culture);
      EXPECT_NEAR(NumberText::tryParse<double>(text, *culture).value_or(99), value, 1e-12) << culture->tag << " " << text;
    }
    const auto text = date.write(*culture);
    EXPECT_EQ(DateTime::tryParse(text, *culture).value_or(DateTime()), date) << culture->tag << " " << text;
  }
}

TEST_F(TextTest, DatesKeepTheirKindAndFraction) {
  DateTime::setTimeZone("Europe/Berlin");
  deviceMilliseconds = 1'720'000'000'123;  // in summer
  const auto now = DateTime::now();
  EXPECT_EQ(now.iso(), "2024-07-03T11:46:40.1230000+02:00");
  EXPECT_EQ(DateTime::parse(now.iso()), now);
  EXPECT_EQ(now.toUtc().iso(), "2024-07-03T09:46:40.1230000Z");
  EXPECT_DOUBLE_EQ(now.unixSeconds(), 1720000000.123);
  EXPECT_EQ(DateTime(2024, 1, 2).write("MMMM dd, yyyy"), "January 02, 2024");
  EXPECT_EQ(DateTime::parse("2024-02-29 08:00:01"), DateTime(2024, 2, 29, 8, 0, 1));
  for (auto* text : {"2023-02-29", "nonsense", "", "2024-13-01", "2024-01-01T99:00:00Z"}) EXPECT_FALSE(DateTime::tryParse(text)) << text;
}

TEST_F(TextTest, SmallTools) {
  EXPECT_EQ(TextTools::format("{0:0.0}s of {1} {{x}}", {1.25, "two"}), "1.3s of two {x}");
  EXPECT_EQ(TextTools::length16("aä€😀"), 5u);
  EXPECT_EQ(TextTools::cut16("a😀b", 2), "a");
  EXPECT_EQ(TextTools::escapeUri("a b/ä~"), "a%20b%2F%C3%A4~");
  EXPECT_EQ(TextTools::percentDecoded("a%20b%2+%zz"), "a b%2+%zz");
}
