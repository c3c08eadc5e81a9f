#include "engine/crypto/Crypto.h"

#include <gtest/gtest.h>

using engine::Crypto;

TEST(Crypto, MatchesPublishedExamples) {
  EXPECT_EQ(Crypto::sha512("abc").substr(0, 32), "ddaf35a193617abacc417349ae204131");
  EXPECT_EQ(Crypto::toBase64(Crypto::pbkdf2("password", "salt", 2, 20)), "6mwBTcctb4zNHtkqzh1B8NjeiVc=");
}

TEST(Crypto, WhatIsEncipheredComesBackAndDamageIsAnError) {
  const std::string key(32, 'k'), vector(16, 'v');
  for (std::string text : {"", "a", "sixteen letters!", "ä longer text than one block"}) {
    const auto code = Crypto::toBase64(Crypto::encrypt(text, key, vector));
    EXPECT_EQ(Crypto::decrypt(Crypto::fromBase64(code), key, vector), text);
  }
  EXPECT_THROW(Crypto::decrypt("too short", key, vector), std::runtime_error);
  EXPECT_THROW(Crypto::fromBase64("abc"), std::runtime_error);
}
