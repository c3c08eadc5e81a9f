#pragma once

#include <string>

namespace engine {

// Digests, ciphers and Base64. Texts are taken as their bytes; all functions throw when they fail.
class Crypto {
 public:
  static std::string sha512(const std::string& text);  // 128 hexadecimal digits in lower case
  static std::string pbkdf2(const std::string& password, const std::string& salt, int rounds = 1000, int bytes = 32);
  // AES with a 256-bit key in CBC mode, padded.
  static std::string encrypt(const std::string& plain, const std::string& key, const std::string& vector);
  static std::string decrypt(const std::string& cipher, const std::string& key, const std::string& vector);
  static std::string toBase64(const std::string& bytes);
  static std::string fromBase64(const std::string& text);
};

}  // namespace engine
