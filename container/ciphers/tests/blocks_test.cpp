// Compares the common block ciphers with the Nettle library.
#include <gtest/gtest.h>
#include <nettle/aes.h>
#include <nettle/blowfish.h>
#include <nettle/des.h>
#include <nettle/twofish.h>

#include <functional>
#include <random>

#include "container/ciphers/blocks/blowfish.h"
#include "container/ciphers/blocks/des.h"
#include "container/ciphers/blocks/rijndael.h"
#include "container/ciphers/blocks/square.h"
#include "container/ciphers/blocks/twofish.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

using Bytes = std::vector<uint8_t>;
using Encipher = std::function<void(const Bytes& key, Bytes& block)>;

Bytes RandomBytes(std::mt19937& random, size_t size) {
  Bytes bytes(size);
  for (uint8_t& byte : bytes) byte = static_cast<uint8_t>(random());
  return bytes;
}

template <typename Block>
void Compare(std::initializer_list<size_t> keySizes, const Encipher& reference) {
  std::mt19937 random(1);
  for (const size_t keySize : keySizes)
    for (int i = 0; i < 20; ++i) {
      const Bytes key = RandomBytes(random, keySize);
      const Bytes plain = RandomBytes(random, Block::kBlockSize);
      Bytes expected = plain, block = plain;
      reference(key, expected);
      Block cipher;
      cipher.SetKey(key);
      cipher.Encode(block.data());
      ASSERT_EQ(ToHex(block), ToHex(expected)) << keySize;
      cipher.Decode(block.data());
      ASSERT_EQ(ToHex(block), ToHex(plain)) << keySize;
    }
}

// The DES variants with two and three lanes are our own. The reference runs plain DES for each pass
// and exchanges the middle halves of neighbouring lanes between the passes.
template <size_t Keys, size_t Lanes>
void DesReference(const Bytes& key, Bytes& block) {
  for (size_t pass = 0; pass < (Keys == 1 ? 1 : 3); ++pass) {
    for (size_t lane = 1; pass > 0 && lane < Lanes; ++lane)
      std::swap_ranges(&block[8 * lane - 4], &block[8 * lane], &block[8 * lane]);
    des_ctx context;
    des_set_key(&context, &key[8 * (pass % Keys)]);
    (pass == 1 ? des_decrypt : des_encrypt)(&context, block.size(), block.data(), block.data());
  }
}

TEST(BlockCiphers, AgreeWithNettle) {
  Compare<RijndaelBlock>({24}, [](const Bytes& key, Bytes& block) {
    aes192_ctx context;
    aes192_set_encrypt_key(&context, key.data());
    aes192_encrypt(&context, block.size(), block.data(), block.data());
  });
  Compare<BlowfishBlock>({8, 13, 56}, [](const Bytes& key, Bytes& block) {
    blowfish_ctx context;
    blowfish_set_key(&context, key.size(), key.data());
    blowfish_encrypt(&context, block.size(), block.data(), block.data());
  });
  Compare<TwofishBlock>({5, 16, 20, 24, 31, 32}, [](const Bytes& key, Bytes& block) {
    twofish_ctx context;
    twofish_set_key(&context, key.size(), key.data());
    twofish_encrypt(&context, block.size(), block.data(), block.data());
  });
  Compare<DesBlock<3, 1>>({24}, [](const Bytes& key, Bytes& block) {
    des3_ctx context;
    des3_set_key(&context, key.data());
    des3_encrypt(&context, block.size(), block.data(), block.data());
  });
  Compare<DesBlock<1, 1>>({8}, DesReference<1, 1>);
  Compare<DesBlock<2, 1>>({16}, DesReference<2, 1>);
  Compare<DesBlock<2, 2>>({16}, DesReference<2, 2>);
  Compare<DesBlock<3, 2>>({24}, DesReference<3, 2>);
  Compare<DesBlock<3, 3>>({24}, DesReference<3, 3>);
}

// The examples of FIPS-197. The one with a 32-byte key shows that our key expansion differs from
// that of AES-256.
TEST(BlockCiphers, Rijndael) {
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

// The example that the authors of the cipher published.
TEST(BlockCiphers, Square) {
  const Bytes key = FromHex("000102030405060708090a0b0c0d0e0f");
  Bytes block = key;
  SquareBlock cipher;
  cipher.SetKey(key);
  cipher.Encode(block.data());
  EXPECT_EQ(ToHex(block), "7c3491d94994e70f0ec2e7a5ccb5a14f");
  cipher.Decode(block.data());
  EXPECT_EQ(block, key);
}

}  // namespace
}  // namespace orv
