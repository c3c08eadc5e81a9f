/*
 * Passes strings as byte buffers to OpenSSL for digests, key derivation, AES and Base64. Output
 * strings are made large enough before a call, since OpenSSL writes through bare pointers, and are
 * cut to the reported length where it can differ. Encrypting and decrypting share one routine that
 * a flag steers.
 */
#include "engine/crypto/Crypto.h"

#include <openssl/evp.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <vector>

namespace engine {
namespace {

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

const unsigned char* bytesOf(const std::string& text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* bytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

void require(bool ok, const char* what) {
  if (!ok) throw std::runtime_error(what);
}

std::string ciphered(const std::string& input, const std::string& key, const std::string& vector, bool encrypts) {
  // OpenSSL sees no lengths for these two and would read 32 and 16 bytes whatever the strings
  // hold.
  require(key.size() == 32 && vector.size() == 16, "the cipher wants a key of 32 bytes and a vector of 16");
  const Context context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes, so 5 bytes become 16 and 16 become 32; the spare 32 cover that.
  std::string output(input.size() + 32, '\0');
  int first = 0, last = 0;
  // The order matters: the final step writes behind the `first` bytes of the update. When
  // deciphering, it also checks the padding and fails if that is malformed.
  require(EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytesOf(key), bytesOf(vector), encrypts) == 1 &&
              EVP_CipherUpdate(context.get(), bytesOf(output), &first, bytesOf(input), static_cast<int>(input.size())) == 1 &&
              EVP_CipherFinal_ex(context.get(), bytesOf(output) + first, &last) == 1,
          encrypts ? "the text cannot be enciphered" : "the text cannot be deciphered");
  output.resize(static_cast<std::size_t>(first + last));
  return output;
}

}  // namespace

std::string Crypto::sha512(const std::string& text) {
  std::string digest(64, '\0');
  unsigned length = 0;
  require(EVP_Digest(text.data(), text.size(), bytesOf(digest), &length, EVP_sha512(), nullptr) == 1, "no digest");
  std::string digits;
  // As an unsigned char the byte shifts down to 0 to 15, a valid index: 0xA7 gives "a7".
  for (unsigned char byte : digest) {
    digits += "0123456789abcdef"[byte >> 4];
    digits += "0123456789abcdef"[byte & 15];
  }
  return digits;
}

std::string Crypto::pbkdf2(const std::string& password, const std::string& salt, int rounds, int bytes) {
  std::string key(static_cast<std::size_t>(bytes), '\0');
  // Digest, rounds and length all shape the key; changing one of them yields a different key for
  // the same password.
  require(PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), bytesOf(salt), static_cast<int>(salt.size()), rounds, EVP_sha1(),
                            bytes, bytesOf(key)) == 1,
          "no key can be derived");
  return key;
}

std::string Crypto::encrypt(const std::string& plain, const std::string& key, const std::string& vector) {
  return ciphered(plain, key, vector, true);
}
std::string Crypto::decrypt(const std::string& cipher, const std::string& key, const std::string& vector) {
  return ciphered(cipher, key, vector, false);
}

std::string Crypto::toBase64(const std::string& bytes) {
  // Four letters for every three bytes begun, and one more for the closing zero that the returned
  // length leaves out: 4 bytes need 8 + 1.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  text.resize(static_cast<std::size_t>(EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size()))));
  return text;
}

std::string Crypto::fromBase64(const std::string& text) {
  // Without padding the search finds nothing, and `min` turns that into the text's size.
  const auto letters = std::min(text.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/"), text.size());
  const auto padding = text.size() - letters;
  require(text.size() % 4 == 0 && padding <= 2 && text.ends_with(std::string(padding, '=')), "no Base64 text");
  std::string bytes(text.size() / 4 * 3 + 1, '\0');
  const int length = EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), static_cast<int>(text.size()));
  require(length >= 0, "no Base64 text");
  // The decoder counts padding as zero bytes: "QQ==" yields 3, and taking off 2 leaves the single
  // byte "A".
  bytes.resize(static_cast<std::size_t>(length) - padding);
  return bytes;
}

}  // namespace engine
