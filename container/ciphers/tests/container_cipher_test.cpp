#include "container/ciphers/container_cipher.h"

#include <gtest/gtest.h>

#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/support/cipher_exception.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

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
