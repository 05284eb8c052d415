#pragma once
#include <string_view>

#include "engine/files/Files.h"

namespace GameServices::Utils::AesEncryption {

// AES in CBC mode. A key has 16, 24 or 32 bytes and the initialisation vector 16, a new one for each text; anything
// else throws std::invalid_argument, and so does decrypting bytes that were not encrypted with them.
engine::Bytes Encrypt(std::string_view text, const engine::Bytes& key, const engine::Bytes& vector);
std::string Decrypt(const engine::Bytes& bytes, const engine::Bytes& key, const engine::Bytes& vector);

}  // namespace GameServices::Utils::AesEncryption
