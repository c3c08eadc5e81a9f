/*
 * Tests hashing, key derivation, encryption and Base64. Fixed results show that other programs can
 * read the output, and round trips show that text comes back unchanged. Damaged input has to throw
 * instead of giving wrong data.
 */
#include <gtest/gtest.h>

#include "engine/crypto/Crypto.h"

using engine::Crypto;

TEST(Crypto, MatchesPublishedExamples) {
  EXPECT_EQ(Crypto::sha512("abc"),
            "ddaf35a193617abacc417349ae20413112e6fa4e89a97ea20a9eeee64b55d39a"
            "2192992a274fc1a836ba3c23a3feebbd454d4423643ce80e2a9ac94fa54ca49f");
  EXPECT_EQ(Crypto::toBase64(Crypto::pbkdf2("password", "salt", 2, 20)), "6mjZIitar1wESghofa2O7LcvxMm=");
}

TEST(Crypto, EnciphersAsOtherProgramsDo) {
  const auto key = Crypto::fromBase64("YD3rEBXKcb4rc67whX13gR81LAc7YQjXLZgQowkU3/Q=");
  const auto vector = Crypto::fromBase64("AAECAwQFBgcICQoLDA0ODw==");
  const auto plain = Crypto::fromBase64("a8G+4i5An5bpPX4Rc5MXKg==");
  // The text fills one block of 16 bytes. What follows it in the output is padding and is left out
  // of the comparison.
  EXPECT_EQ(Crypto::toBase64(Crypto::encrypt(plain, key, vector).substr(0, 16)), "9YxMBNbl8bp3nqv7X3v71g==");
}

TEST(Crypto, WhatIsEncipheredComesBackAndDamageIsAnError) {
  const std::string key(32, 'k'), vector(16, 'v');
  // The lengths lie around the block size: nothing, one byte, exactly 16 and more than one block.
  for (std::string text : {"", "a", "sixteen letters!", "ä longer text than one block"}) {
    const auto code = Crypto::toBase64(Crypto::encrypt(text, key, vector));
    EXPECT_EQ(Crypto::decrypt(Crypto::fromBase64(code), key, vector), text);
  }
  EXPECT_THROW(Crypto::decrypt("too short", key, vector), std::runtime_error);
  // The length is right here, so the error has to come from the content.
  EXPECT_THROW(Crypto::decrypt(std::string(16, 'x'), key, vector), std::runtime_error);
  for (auto* text : {"abc", "a===", "====", "QQ==QUI=", "Q Q="}) EXPECT_THROW(Crypto::fromBase64(text), std::runtime_error) << text;
}
