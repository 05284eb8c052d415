#include "services/backend/AesEncryption.h"

#include <gtest/gtest.h>

using engine::Bytes;
using namespace GameServices::Utils;

TEST(AesEncryption, GivesTheBytesOfTheStandardAndTheTextBack) {
  const Bytes key{0x2b, 0x7e, 0x15, 0x16, 0x28, 0xae, 0xd2, 0xa6, 0xab, 0xf7, 0x15, 0x88, 0x09, 0xcf, 0x4f, 0x3c};
  const Bytes vector{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
  const std::string text = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
  Bytes hidden = AesEncryption::Encrypt(text, key, vector);
  const Bytes standard{0x76, 0x49, 0xab, 0xac, 0x81, 0x19, 0xb2, 0x46, 0xce, 0xe9, 0x8e, 0x9b, 0x12, 0xe9, 0x19, 0x7d};
  EXPECT_EQ(Bytes(hidden.begin(), hidden.begin() + 16), standard);
  EXPECT_EQ(AesEncryption::Decrypt(hidden, key, vector), text);

  EXPECT_THROW(AesEncryption::Encrypt("", key, vector), std::invalid_argument);
  EXPECT_THROW(AesEncryption::Encrypt(text, {}, vector), std::invalid_argument);
  EXPECT_THROW(AesEncryption::Decrypt(hidden, key, {}), std::invalid_argument);
  hidden.pop_back();
  EXPECT_THROW(AesEncryption::Decrypt(hidden, key, vector), std::invalid_argument);
}
