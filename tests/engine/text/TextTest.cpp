/*
 * Pins down how numbers, dates and small pieces of text are written and read, with and without a
 * culture. Most checks compare a result with a literal, while one test sends values through every
 * culture and back. The device's culture, the time zone and the clock are shared settings, so a
 * test sets them before the calls that depend on them.
 */
#include "engine/testkit/GameTest.h"
#include "engine/text/DateTime.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"

using namespace engine;

class TextTest : public GameTest {};

// A double is written with up to 15 significant digits, so 0.1 + 0.2 needs writeExactly to show
// its last digits. Exponents appear for 0.00001 but not for 0.0001, and have at least two digits.
// With a pattern, a negative number that rounds to zero loses its sign: -0.0004 gives "0.000".
// "P2" multiplies by 100 first.
TEST_F(TextTest, NumbersAreWrittenAsSavedFilesExpect) {
  const auto& german = Culture::find("de");
  const struct {
    std::string text, expected;
  } cases[] = {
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
      {NumberText::write(0.145f, "0.00"), "0.15"},  // rounded by the digits that a float shows, though its value lies just below 0.145
      {NumberText::write(-48.56f, "0.000"), "-48.560"},
      {NumberText::write(1e-7, "0.####################"), "0.0000001"},
      {NumberText::write(1e20, "0.####################"), "100000000000000000000"},
      {NumberText::write(12.25, "0.0s"), "12.3s"},
      {NumberText::write(INT64_MIN, "0"), "-9223372036854775808"},
      {NumberText::write(5, "D2"), "05"},
      {NumberText::write(1, "P2"), "100.00 %"},
      {NumberText::write(true), "True"},
      {NumberText::writeExactly(0.1f), "0.1"},
      {NumberText::writeExactly(-1e-5, german), "-1E-05"},
      {NumberText::writeExactly(1234567.5, german), "1234567,5"},
  };
  for (auto& c : cases) EXPECT_EQ(c.text, c.expected);
}

TEST_F(TextTest, NumbersAreReadStrictlyOrLeniently) {
  const auto& german = Culture::find("de");
  const auto any = NumberStyle::Any;
  // Even the strict reading accepts spaces around the number and an exponent.
  EXPECT_EQ(NumberText::tryParse<double>(" 1.5E-05 "), 1.5e-05);
  EXPECT_EQ(NumberText::tryParse<double>("1.234,5", german, any), 1234.5);
  EXPECT_EQ(NumberText::tryParse<double>("(12)", Culture::invariant(), any), -12);
  EXPECT_EQ(NumberText::tryParse<double>("12-", Culture::invariant(), any), -12);
  // The last text has the right form but is too large for a double, so overflow counts as a
  // failure, not as infinity.
  for (auto* text : {"", "abc", "1,5", "1.5x", "0x10", "--1", "+-1", "1 2", ".", "-", "inf", "1E999"})
    EXPECT_FALSE(NumberText::tryParse<double>(text)) << text;
  // Two marks for a negative number are refused together, as are marks without digits.
  for (auto* text : {"(-5)", "-5-", "()", "-"}) EXPECT_FALSE(NumberText::tryParse<double>(text, german, any)) << text;
  EXPECT_EQ(NumberText::tryParse<double>("1\u00A0234,5 €", Culture::find("fr-FR"), any), 1234.5);
  EXPECT_EQ(NumberText::tryParse<double>("($ 12.50)", Culture::find("en-US"), any), -12.5);
  EXPECT_EQ(NumberText::tryParse<double>("1’234.5", Culture::find("de-CH"), any), 1234.5);
  // A number too small for a double becomes zero, unlike one that is too large.
  EXPECT_EQ(NumberText::tryParse<double>("-1E-999"), 0);
  // The range is that of the wanted type: 1E300 would fit into a double.
  EXPECT_FALSE(NumberText::tryParse<float>("1E300"));
  // One more than the largest int, whereas the smallest int below must still be readable.
  EXPECT_FALSE(NumberText::tryParse<int>("2147483648"));
  EXPECT_FALSE(NumberText::tryParse<int>("+-1"));
  EXPECT_FALSE(NumberText::tryParse<unsigned>("-1"));
  EXPECT_EQ(NumberText::tryParse<int>("-2147483648"), INT32_MIN);
  // Where tryParse gives an empty result, parse throws.
  EXPECT_THROW(NumberText::parse<int>("1.0"), NumberError);
  // NaN is unequal even to itself, so a comparison with EXPECT_EQ could not succeed.
  EXPECT_TRUE(std::isnan(*NumberText::tryParse<double>("NaN")));
}

TEST_F(TextTest, EveryCultureReadsBackWhatItWrote) {
  for (auto* culture : Culture::all()) {
    // Adds the culture's tag to the message of each failure in this round.
    SCOPED_TRACE(culture->tag);
    for (double value : {-1234.5, 1e-7, 0.0, 1.5e16}) {
      EXPECT_EQ(NumberText::tryParse<double>(NumberText::write(value, *culture), *culture), value);
      EXPECT_EQ(NumberText::tryParse<double>(NumberText::write(value, *culture), *culture, NumberStyle::Any), value);
    }
    EXPECT_EQ(NumberText::tryParse<float>(NumberText::write(0.35f, *culture), *culture), 0.35f);
    // Midnight and noon are the hard cases of a twelve-hour clock, where both are written as 12.
    for (int hour : {0, 5, 12, 17}) {
      const DateTime date(2024, 11, 3, hour, 5, 9);
      EXPECT_EQ(DateTime::tryParse(date.write(*culture), *culture), date) << date.write(*culture);
    }
    // Day and month are both at most 12, so a culture that swapped them would still read a valid
    // date, but 11 March instead of 3 November.
    const DateTime day(2024, 11, 3);
    EXPECT_EQ(DateTime::tryParse(day.write(culture->datePattern), *culture), day);
    EXPECT_EQ(DateTime::tryParse("2024-11-03", *culture), day);
    EXPECT_EQ(DateTime::tryParse("2024-11-03 00:00:00", *culture), day);
  }
}

TEST_F(TextTest, CulturesAreFoundByTheSystemsNamesToo) {
  EXPECT_EQ(Culture::find("de_AT.UTF-8").tag, "de-AT");
  // An unknown region falls back to the language, whose decimal sign is a comma.
  EXPECT_EQ(Culture::find("de-XX").decimal, ',');
  // Compares addresses: an unknown language gives the invariant culture itself, not a copy.
  EXPECT_EQ(&Culture::find("xx-YY"), &Culture::invariant());
  // From here on, format uses Swedish signs unless a culture is passed, as the last check does.
  Culture::setDevice("sv-SE");
  EXPECT_EQ(TextTools::format("{0}|{0:0.00}", {-1.5f}), "-1,5|-1,50");
  EXPECT_EQ(TextTools::format("({0:0.00}, {1})", {-1.5f, 7u}, Culture::invariant()), "(-1.50, 7)");
}

TEST_F(TextTest, DatesKeepTheirKindAndFraction) {
  DateTime::setTimeZone("Europe/Berlin");
  // The moment is 09:46:40.123 in UTC, and Berlin is two hours ahead in summer, which gives
  // 11:46:40.
  deviceMilliseconds = 1'720'000'000'123;  // a moment in summer time
  const auto now = DateTime::now();
  EXPECT_EQ(now.iso(), "2024-07-03T11:46:40.1230000+02:00");
  EXPECT_EQ(DateTime::parse(now.iso()), now);
  EXPECT_EQ(now.toUtc().iso(), "2024-07-03T09:46:40.1230000Z");
  EXPECT_DOUBLE_EQ(now.unixSeconds(), 1720000000.123);
  EXPECT_EQ(DateTime(2024, 1, 2).write("MMMM dd, yyyy"), "January 02, 2024");
  EXPECT_EQ(DateTime::parse("2024-02-29 08:00:01"), DateTime(2024, 2, 29, 8, 0, 1));
  // These have a plausible form at best: 2023 has no 29 February, and there is no month 13 or hour
  // 99.
  for (auto* text : {"2023-02-29", "nonsense", "", "2024-13-01", "2024-01-01T99:00:00Z"}) EXPECT_FALSE(DateTime::tryParse(text)) << text;
}

TEST_F(TextTest, OnlyTheFullIsoFormIsReadAsSuch) {
  DateTime::setTimeZone("Europe/Berlin");
  const auto exact = DateTime::tryParseIso("2024-03-01T08:05:09.1234567");
  ASSERT_TRUE(exact);
  // A text without a zone gets none when written back, and all seven digits of the fraction
  // survive.
  EXPECT_EQ(exact->iso(), "2024-03-01T08:05:09.1234567");
  // An offset is converted to the device's zone: 08:05:09 at -05:30 is 13:35:09 in UTC and
  // 14:35:09 in Berlin, which is on winter time.
  EXPECT_EQ(DateTime::tryParseIso("2024-03-01T08:05:09.0000000-05:30")->iso(), "2024-03-01T14:35:09.0000000+01:00");
  for (auto* text : {"2024-03-01T08:05:09Z", "2024-03-01 08:05:09.1234567", "2024-02-30T08:05:09.1234567", "2024-03-01T08:05:09.1234567x"})
    EXPECT_FALSE(DateTime::tryParseIso(text)) << text;
  EXPECT_EQ(DateTime::parse("2024-03-01T08:05Z").iso(), "2024-03-01T08:05:00.0000000Z");
  EXPECT_EQ(DateTime::parse("2024-03-01 08:05:09.5").iso(), "2024-03-01T08:05:09.5000000");
  // The month comes first when no culture is given, and the year 24 means 2024.
  EXPECT_EQ(DateTime::parse("3/1/24 8:05"), DateTime(2024, 3, 1, 8, 5));
  for (auto* text : {"2024-03-01T", "2024-03-01T08", "2024-03-01T08:05:0", "2024-03-0100"}) EXPECT_FALSE(DateTime::tryParse(text)) << text;
}

TEST_F(TextTest, DatesCompareAcrossKindsAndStayWithinTheCalendar) {
  DateTime::setTimeZone("Europe/Berlin");
  const auto now = DateTime::now();
  EXPECT_EQ(now, now.toUtc());
  // The difference of two dates is in seconds and takes their kinds into account.
  EXPECT_EQ(now - (now.toUtc() + -60), 60);
  // Berlin is ahead of UTC, so this midnight would fall before the year 1; the result stays at the
  // calendar's edge. The next line does the same at the upper end.
  EXPECT_EQ(DateTime(1, 1, 1).toUtc().year(), 1);
  EXPECT_EQ((now + 1e30).year(), 9999);
}

TEST_F(TextTest, SmallTools) {
  // A placeholder without a value and a brace that is never closed are left as they stand.
  EXPECT_EQ(TextTools::format("{0} {5} {", {1}), "1 {5} {");
  EXPECT_EQ(TextTools::format("{0:0.0}s of {1} {{x}}", {1.25, "two"}), "1.3s of two {x}");
  // Counts UTF-16 units: one each for the first three characters and two for the emoji.
  EXPECT_EQ(TextTools::length16("aä€😀"), 5u);
  // Two units would end in the middle of the emoji, so it is dropped whole.
  EXPECT_EQ(TextTools::cut16("a😀b", 2), "a");
  // Each UTF-8 byte is escaped by itself, which makes two escapes of one ä.
  EXPECT_EQ(TextTools::escapeUri("a b/ä~"), "a%20b%2F%C3%A4~");
  // An escape without two hexadecimal digits stays unchanged.
  EXPECT_EQ(TextTools::percentDecoded("a%20b%2+%zz"), "a b%2+%zz");
}
