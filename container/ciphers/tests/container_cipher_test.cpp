#include "container/ciphers/container_cipher.h"

#include <gtest/gtest.h>

#include "container/ciphers/byte_utilities.h"
#include "container/ciphers/cipher_exception.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

// The examples of FIPS-197, whose 32-byte key shows the key expansion that is not AES-256's.
TEST(RijndaelBlock, PublishedExamples) {
  const auto key = FromHex("000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f");
  const std::string plain = "00112233445566778899aabbccddeeff";
  const std::pair<size_t, std::string> kCases[] = {{16, "69c4e0d86a7b0430d8cdb78070b4c55a"},
                                                   {24, "dda97ca4864cdfe06eaf70a0ec0d7191"},
                                                   {32, "7db8ca4ebc1555cd9b4e8c321b572299"}};
  for (const auto& [length, enciphered] : kCases) {
    RijndaelBlock cipher;
    cipher.SetKey(std::span(key).first(length));
    auto block = FromHex(plain);
    cipher.Encode(block.data());
    EXPECT_EQ(ToHex(block), enciphered);
    cipher.Decode(block.data());
    EXPECT_EQ(ToHex(block), plain);
  }
}

TEST(ContainerCipher, EveryBufferStartsAnewAndKeepsItsLength) {
  const ContainerCipher cipher(AsBytes("secret"));
  for (const size_t size : {0, 5, 16, 100, 4064}) {
    const std::vector<uint8_t> plain(size, 'x');
    auto first = plain;
    auto second = plain;
    cipher.Encode(first);
    cipher.Encode(second);
    EXPECT_EQ(first, second);
    EXPECT_EQ(first == plain, size == 0);
    cipher.Decode(first);
    EXPECT_EQ(first, plain);
  }
  EXPECT_THROW(ContainerCipher({}), ECipherException);
}

}  // namespace
}  // namespace orv
