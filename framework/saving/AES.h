#pragma once

#include <string>

namespace nibbets {

// Enciphers texts with one key for all installations. The same text always gives the same result, so entries can be
// found by their enciphered names. Password, salt and vector are settings of the build.
class AES {
 public:
  static std::string Encrypt(const std::string& plain);
  static std::string Decrypt(std::string enciphered);
  // An empty password, salt or vector means the configured one.
  static std::string EncryptToBytes(const std::string& plain, const std::string& password = "", const std::string& salt = "",
                                    const std::string& vector = "");
  static std::string DecryptBytes(const std::string& cipher, const std::string& password = "", const std::string& salt = "",
                                  const std::string& vector = "");
};

}  // namespace nibbets
