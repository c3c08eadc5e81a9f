#include "framework/saving/AES.h"

#include <algorithm>
#include <stdexcept>

#include "engine/crypto/Crypto.h"
#include "engine/platform/Settings.h"

namespace nibbets {

using engine::Crypto;

static const std::string& Or(const std::string& given, const std::string& configured) { return given.empty() ? configured : given; }

static std::string Key(const std::string& password, const std::string& salt) {
  const auto& secret = Or(password, engine::settings().aesPassword);
  if (secret.empty()) throw std::runtime_error("the setting aesPassword is empty");
  return Crypto::pbkdf2(secret, Or(salt, engine::settings().aesSalt));
}

std::string AES::EncryptToBytes(const std::string& plain, const std::string& password, const std::string& salt, const std::string& vector) {
  return Crypto::encrypt(plain, Key(password, salt), Or(vector, engine::settings().aesVector));
}

std::string AES::DecryptBytes(const std::string& cipher, const std::string& password, const std::string& salt, const std::string& vector) {
  auto plain = Crypto::decrypt(cipher, Key(password, salt), Or(vector, engine::settings().aesVector));
  while (!plain.empty() && plain.back() == '\0') plain.pop_back();
  return plain;
}

std::string AES::Encrypt(const std::string& plain) { return Crypto::toBase64(EncryptToBytes(plain)); }

// Blanks are read as plus signs, because links turn the plus signs of Base64 into blanks.
std::string AES::Decrypt(std::string enciphered) {
  std::replace(enciphered.begin(), enciphered.end(), ' ', '+');
  return DecryptBytes(Crypto::fromBase64(enciphered));
}

}  // namespace nibbets
