#include <gtest/gtest.h>

#include "container/ciphers/digests/message_digest.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

std::string Digest(const DigestAlgorithm& algorithm, std::string_view text, size_t piece = 1000) {
  MessageDigest digest(algorithm);
  for (; !text.empty(); text.remove_prefix(std::min(piece, text.size())))
    digest.Calc(AsBytes(text.substr(0, piece)));
  digest.Done();
  return ToHex(digest.Digest());
}

// Digests that were published with the algorithms. The messages of 56 letters and of 80 digits need
// a second block for their length.
TEST(MessageDigest, PublishedValues) {
  const std::string million(1'000'000, 'a');
  constexpr std::string_view kLetters = "abcdbcdecdefdefgefghfghighijhijkijkljklmklmnlmnomnopnopq";
  constexpr std::string_view kDigits =
      "12345678901234567890123456789012345678901234567890123456789012345678901234567890";
  const struct {
    const DigestAlgorithm& Algorithm;
    std::string_view Message;
    std::string_view Digest;
  } kCases[] = {
      {kMd4, "", "31d6cfe0d16ae931b73c59d7e0c089c0"},
      {kMd4, "abc", "a448017aaf21d8525fc10ae87aa6729d"},
      {kMd4, kDigits, "e33b4ddc9c38f2199c3e7b164fcc0536"},
      {kRipeMd128, "", "cdf26213a150dc3ecb610f18f6b38b46"},
      {kRipeMd128, "abc", "c14a12199c66e4ba84636b0f69144c77"},
      {kRipeMd128, kLetters, "a1aa0689d0fafa2ddc22e88b49133a06"},
      {kRipeMd128, million, "4a7f5723f954eba1216c9d8f6320431f"},
      {kRipeMd256, "", "02ba4c4e5f8ecd1877fc52d64d30e37a2d9774fb1e5d026380ae0168e3c5522d"},
      {kRipeMd256, "abc", "afbd6e228b9d8cbbcef5ca2d03e6dba10ac0bc7dcbe4680e1e42d2e975459b65"},
      {kRipeMd256, kLetters, "3843045583aac6c8c8d9128573e7a9809afb2a0f34ccc36ea9e72f16f6368e3f"},
      {kRipeMd256, million, "ac953744e10e31514c150d4d8d7b677342e33399788296e43ae4850ce4f97978"},
  };
  for (const auto& [algorithm, message, digest] : kCases) {
    EXPECT_EQ(Digest(algorithm, message), digest) << message.substr(0, 20);
    EXPECT_EQ(Digest(algorithm, message, 7), digest) << message.substr(0, 20);
  }
}

}  // namespace
}  // namespace orv
