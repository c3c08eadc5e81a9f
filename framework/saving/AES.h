#pragma once

#include <string>

namespace nibbets {

// Enciphers texts with one key for all installations, so that the same text always looks the same: names of entries
// can be looked up enciphered. Its password, salt and vector are settings of the build.
class AES {
 public:
  static std::string Encrypt(const std::string& plain);
  static std::string Decrypt(std::string enciphered);
  // Empty texts stand for the configured ones.
  static std::string EncryptToBytes(const std::string& plain, const std::string& password = "", const std::string& salt = "",
                                    const std::string& vector = "");
  static std::string DecryptBytes(const std::string& cipher, const std::string& password = "", const std::string& salt = "",
                                  const std::string& vector = "");
};

}  // namespace nibbets
