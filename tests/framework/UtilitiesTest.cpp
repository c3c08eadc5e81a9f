/*
 * Feeds fixed inputs to small helpers of the framework and compares the results with worked
 * answers: numbers, version codes, dates, package names, enciphered text and install referrers.
 * The cases set what a result depends on, such as language, time zone, clock or cipher settings,
 * before the first call. Failure is part of the contract, so bad input is given too and has to end
 * in a fallback, a code of -1 or an empty optional.
 */
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"
#include "framework/MathUtils.h"
#include "framework/analytics/InstallRefererData.h"
#include "framework/configuration/PackageVersion.h"
#include "framework/device/SystemUtils.h"
#include "framework/saving/AES.h"
#include "framework/saving/SavedData.h"

using namespace nibbets;

class UtilitiesTest : public GameTest {};

TEST_F(UtilitiesTest, NumbersOfAnyDeviceAreRead) {
  Culture::setDevice("de");
  const struct {
    const char* text;
    double value;
  } cases[] = {{"0,5", 0.5}, {"0.5", 0.5}, {"1.234,5", 1234.5}, {"1,234.5", 1234.5}, {"-3", -3}, {"x", 9}, {"", 9}};
  // With a German device both "1.234,5" and "1,234.5" give 1234.5, so the separators in the text
  // count for more than the language. The 9 is the fallback for text without a number.
  for (auto& c : cases) EXPECT_EQ(MathUtils::ParseDouble(c.text, 9), c.value) << c.text;
  EXPECT_EQ(MathUtils::ParseFloat("NaN", 2), 2);
}

TEST_F(UtilitiesTest, VersionsBecomeCodesAndBack) {
  const struct {
    const char* text;
    // The last part counts ones, the one before it thousands, the first of three millions. Short
    // versions aren't padded: "2.10" is 2 * 1000 + 10 = 2010, which is less than "1.2.3".
    int code;
  } cases[] = {{"1.2.3", 1002003}, {"2.10", 2010}, {"7", 7}};
  for (auto& c : cases) EXPECT_EQ(SystemUtils::ConvertVersionStringToCode(c.text), c.code);
  expectError("couldn't be converted into an int");
  EXPECT_EQ(SystemUtils::ConvertVersionStringToCode("1.2.x"), -1);
  expectError("CHECKED and CAUGHT");
  // A fourth part would need 9,009,009,009, more than a 32-bit int can hold.
  EXPECT_EQ(SystemUtils::ConvertVersionStringToCode("9.9.9.9"), -1);
  EXPECT_EQ(SystemUtils::ConvertVersionCodeToString(3004005), "3_4_5");
}

TEST_F(UtilitiesTest, DatesFarAheadHaveDayAndMonthSwapped) {
  DateTime::setTimeZone("UTC");
  Culture::setDevice("en");
  deviceMilliseconds = 1'709'596'800'000;  // 5 March 2024
  const auto none = DateTime(2000, 1, 1);
  // Read the English way this is 3 April, 29 days after the set clock, so day and month change
  // places and give 4 March. 12 December stays ahead even when swapped and ends in the fallback.
  EXPECT_EQ(SystemUtils::DateTimeParse("04/03/2024", none), DateTime(2024, 3, 4));
  EXPECT_EQ(SystemUtils::DateTimeParse("12/12/2024", none), none);
  EXPECT_EQ(SystemUtils::DateTimeParse("no date", none), none);
}

TEST_F(UtilitiesTest, PackagesAreWrittenForTesters) {
  EXPECT_EQ(PackageVersion("A", "1", DateTime(2024, 1, 2)).ToString(), "A: 1 January 02, 2024");
  EXPECT_EQ(PackageVersion("A", "1").ToString(), "A: 1 ");
  EXPECT_EQ(PackageVersion("IronSourceMediation", "").GetFormattedName(), "Iron Source Mediation Package");
  EXPECT_EQ(PackageVersion("KidozSDK", "").GetFormattedName(), "KidozSDK Package");
  EXPECT_EQ(PackageVersion("BasePackage", "").GetFormattedName(), "Base  Package");
}

TEST_F(UtilitiesTest, EncipheredTextsAreStableAndSurviveLostPlusSigns) {
  settings().aesPassword = "a password that only this test has";
  settings().aesSalt = "some salt";
  // Sixteen bytes are one AES block, the length of an initialisation vector. As it is fixed, equal
  // texts give equal codes.
  settings().aesVector = "sixteen letters!";
  for (std::string text : {"", "a", "key with ä", "0123456789abcdef0123456789"}) {
    auto code = AES::Encrypt(text);
    EXPECT_EQ(code, AES::Encrypt(text));
    // Form decoding of a web address turns plus signs into spaces, and decryption has to undo
    // that.
    std::replace(code.begin(), code.end(), '+', ' ');
    EXPECT_EQ(AES::Decrypt(code), text);
  }
}

TEST_F(UtilitiesTest, ReferrersAreReadAndKept) {
  SavedData::Init();
  EXPECT_FALSE(InstallRefererData("").source);
  EXPECT_FALSE(InstallRefererData::TryGetFromSavedData()) << "the store is asked again";
  // The second text is the first with "=" and "&" percent-encoded, and both must read alike.
  for (std::string text : {"utm_source=google-play&utm_medium=organic", "utm_source%3Dgoogle-play%26utm_medium%3Dorganic"}) {
    const InstallRefererData data(text);
    EXPECT_EQ(data.source, "google-play");
    EXPECT_FALSE(data.name);
  }
  // A missing name is written as an empty string, not left out.
  EXPECT_EQ(SavedData::GetJSON("install_referrer_json"), R"({"name":"","medium":"organic","source":"google-play"})");
  EXPECT_EQ(InstallRefererData::TryGetFromSavedData()->medium, "organic");
}
