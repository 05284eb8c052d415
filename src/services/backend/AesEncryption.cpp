/*
 * Encrypts and decrypts bytes with AES in CBC mode through OpenSSL's EVP functions. Both
 * directions share one function and differ only in a flag, after the key's length has picked the
 * cipher. A wrong length, empty input and a failed OpenSSL step all end in std::invalid_argument.
 */
#include "services/backend/AesEncryption.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>

namespace GameServices::Utils::AesEncryption {

namespace {

using engine::Bytes;

const EVP_CIPHER* CipherFor(const Bytes& key, const Bytes& vector) {
  if (vector.size() != 16) throw std::invalid_argument("the initialisation vector must have 16 bytes");
  switch (key.size()) {
    case 16: return EVP_aes_128_cbc();
    case 24: return EVP_aes_192_cbc();
    case 32: return EVP_aes_256_cbc();
    default: throw std::invalid_argument("the key must have 16, 24 or 32 bytes");
  }
}

Bytes Run(bool encrypt, const uint8_t* bytes, size_t count, const Bytes& key, const Bytes& vector) {
  if (count == 0) throw std::invalid_argument("there is nothing to encrypt or decrypt");
  const EVP_CIPHER* cipher = CipherFor(key, vector);
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes when encrypting: 20 bytes become 32, and so do 16. So 16 spare
  // bytes are enough.
  Bytes result(count + 16);
  int size = 0, rest = 0;
  if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, key.data(), vector.data(), encrypt) ||
      !EVP_CipherUpdate(context.get(), result.data(), &size, bytes, static_cast<int>(count)) ||
      !EVP_CipherFinal_ex(context.get(), result.data() + size, &rest))
    throw std::invalid_argument("this was not encrypted with that key");
  // `size` counts the bytes from the update and `rest` those that the final step put behind them;
  // the spare end of the buffer is cut off.
  result.resize(static_cast<size_t>(size + rest));
  return result;
}

}  // namespace

Bytes Encrypt(std::string_view text, const Bytes& key, const Bytes& vector) {
  return Run(true, reinterpret_cast<const uint8_t*>(text.data()), text.size(), key, vector);
}

std::string Decrypt(const Bytes& bytes, const Bytes& key, const Bytes& vector) {
  Bytes text = Run(false, bytes.data(), bytes.size(), key, vector);
  return {text.begin(), text.end()};
}

}  // namespace GameServices::Utils::AesEncryption
