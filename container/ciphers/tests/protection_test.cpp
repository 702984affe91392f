#include "container/ciphers/protection/protection.h"

#include <gtest/gtest.h>

#include <sstream>

#include "container/ciphers/cipher.h"
#include "container/ciphers/digests/hash.h"
#include "container/ciphers/protection/chunks.h"
#include "container/ciphers/random/feedback_register.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/text/string_format.h"

namespace orv {
namespace {

std::shared_ptr<TProtection> MakeChain() {
  auto random = TRandom_LFSR::Create("seed", 200);
  auto hash = std::make_shared<THash>(THash_RipeMD256, random);
  return std::make_shared<TCipher>(TCipher_Twofish, AsBytes("secret"), hash);
}

TEST(Protection, AChainDecodesWhatItHasEncoded) {
  const std::string text(10'000, 't');
  const auto chain = MakeChain();
  const std::string coded = chain->CodeAnsiString(text, TPAction::paEncode, kFormatMime64);
  EXPECT_EQ(coded.size(), 13'336u);
  EXPECT_EQ(MakeChain()->CodeAnsiString(coded, TPAction::paDecode, kFormatMime64), text);

  std::stringstream stream("before" + text);
  stream.seekg(6);
  chain->CodeStream(stream, stream, 10'000, TPAction::paEncode);
  EXPECT_NE(stream.str(), "before" + text);
  EXPECT_EQ(stream.str().substr(0, 6), "before");
  stream.seekg(6);
  chain->CodeStream(stream, stream, 10'000, TPAction::paDecode);
  EXPECT_EQ(stream.str(), "before" + text);
}

TEST(Protection, AnObjectAppliesOnlyItsActions) {
  const auto chain = MakeChain();
  chain->SetProtection(nullptr);
  chain->SetActions({});
  EXPECT_EQ(chain->CodeAnsiString("text", TPAction::paEncode, kFormatCopy), "text");
}

TEST(Protection, RefusesACircle) {
  const auto chain = MakeChain();
  const auto next = chain->Protection();
  EXPECT_THROW(next->SetProtection(chain), EProtection);
  EXPECT_THROW(next->SetProtection(next), EProtection);
  EXPECT_EQ(next->Protection()->ClassName(), "TRandom_LFSR");
}

TEST(Protection, TellsHowFarAStreamIs) {
  std::vector<std::pair<int64_t, int64_t>> calls;
  SetProgress([&](const TProtection*, int64_t current, int64_t maximal) {
    calls.emplace_back(current, maximal);
  });
  std::istringstream stream(std::string(5000, 's'));
  stream.ignore(6000).get();  // the stream is at its end and has failed; the search must start over
  const std::string digest = THash_MD4.CalcStream(stream, -1, kFormatHex);
  SetProgress(nullptr);
  const std::vector<std::pair<int64_t, int64_t>> expected = {
      {0, 5000}, {4096, 5000}, {5000, 5000}, {0, 0}};
  EXPECT_EQ(calls, expected);
  EXPECT_EQ(digest, THash_MD4.CalcAnsiString(std::string(5000, 's'), kFormatHex));
}

TEST(Hash, ClassesPassTheirSelfTest) {
  for (const auto& entry : HashList()) EXPECT_TRUE(entry.Reference->SelfTest()) << entry.Name;
  EXPECT_EQ(GetHashClass("Ripe Message Digest 256"), &THash_RipeMD256);
}

}  // namespace
}  // namespace orv
