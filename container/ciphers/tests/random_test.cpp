#include <gtest/gtest.h>

#include <random>
#include <sstream>

#include "base/crc.h"
#include "container/ciphers/cipher.h"
#include "container/ciphers/random/feedback_register.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/tests/hex.h"

namespace orv {
namespace {

std::vector<uint8_t> Take(TRandom& random, size_t size) {
  std::vector<uint8_t> bytes(size);
  random.Buffer(bytes);
  return bytes;
}

// Returns the length of the shortest feedback register that produces these bits, found with the
// Berlekamp-Massey algorithm.
size_t LinearComplexity(const std::vector<bool>& bits) {
  std::vector<bool> connection(bits.size() + 1), earlier(bits.size() + 1);
  connection[0] = earlier[0] = true;
  size_t length = 0, since = 1;
  for (size_t n = 0; n < bits.size(); ++n, ++since) {
    bool wrong = false;
    for (size_t i = 0; i <= length; ++i) wrong ^= connection[i] && bits[n - i];
    if (!wrong) continue;
    const auto previous = connection;
    for (size_t i = 0; i + since < connection.size(); ++i)
      connection[i + since] = connection[i + since] ^ earlier[i];
    if (2 * length > n) continue;
    length = n + 1 - length;
    earlier = previous;
    since = 0;
  }
  return length;
}

TEST(Random, TheDefaultRegisterHasTheLengthThatItClaims) {
  const auto random = TRandom_LFSR::Create("seed", 128);
  std::vector<bool> bits;
  for (int i = 0; i < 64; ++i) {
    const uint8_t byte = Take(*random, 1)[0];
    for (int bit = 7; bit >= 0; --bit) bits.push_back(byte >> bit & 1);
  }
  EXPECT_EQ(LinearComplexity(bits), 128u);
}

// A single checksum over the output of all registers. It was calculated with another program.
TEST(Random, EveryRegisterGivesItsKnownSequence) {
  uint32_t crc = ~0u;
  int size = 0;
  for (int bits = 32; bits <= 2032; bits += 8) {
    const auto random = TRandom_LFSR::Create("", bits);
    if (random->Size() == size) continue;
    size = random->Size();
    random->SetBasicSeed(1);
    random->Seed(AsBytes("seed"));
    const auto bytes = Take(*random, 300);
    crc = base::Crc32(crc, bytes.data(), bytes.size());
  }
  EXPECT_EQ(~crc, 0x37AC50A7u);
}

TEST(Random, TakesTheNextSmallerSize) {
  const auto random = TRandom_LFSR::Create();
  for (const auto& [asked, taken] :
       {std::pair{2032, 2032}, {2000, 1232}, {10, 128}, {0, 128}, {9999, 2032}}) {
    random->SetSize(asked);
    EXPECT_EQ(random->Size(), taken);
  }
}

TEST(Random, TheSameTextStartsTheSameSequence) {
  for (const int size : {32, 128, 2032}) {
    const auto first = TRandom_LFSR::Create("seed", size),
               second = TRandom_LFSR::Create("seed", size);
    const auto bytes = Take(*first, 3);
    // The generator fills a buffer from its end.
    EXPECT_EQ(bytes[2], Take(*second, 1)[0]);
    EXPECT_EQ(bytes[1], Take(*second, 1)[0]);
    EXPECT_NE(Take(*TRandom_LFSR::Create("Seed", size), 3), bytes);
  }
  EXPECT_EQ(Take(*TRandom::Create("seed", 1), 9), Take(*TRandom::Create("seed", 1), 9));
  EXPECT_NE(Take(*TRandom::Create("", 1, true), 9), Take(*TRandom::Create("", 1, true), 9));
}

TEST(Random, NumbersKeepTheirRange) {
  const auto random = TRandom::Create("seed", 1);
  std::array<int, 10> seen{};
  for (int i = 0; i < 1000; ++i) ++seen.at(static_cast<size_t>(random->Int(9)));
  EXPECT_GT(*std::min_element(seen.begin(), seen.end()), 50);
  for (int i = 0; i < 1000; ++i) EXPECT_GE(random->Int(INT32_MAX), 0);
}

TEST(Random, AStateGoesOnWhereItWasTaken) {
  const auto cipher = std::make_shared<TCipher>(TCipher_Twofish, AsBytes("secret"));
  for (const auto& protection :
       {std::shared_ptr<TProtection>(), std::shared_ptr<TProtection>(cipher)}) {
    const std::pair<std::shared_ptr<TRandom>, std::shared_ptr<TRandom>> kPairs[] = {
        {TRandom::Create("seed", 1, false, protection), TRandom::Create({}, 0, false, protection)},
        {TRandom_LFSR::Create("seed", 200, false, protection),
         TRandom_LFSR::Create({}, 0, false, protection)}};
    for (const auto& [random, other] : kPairs) {
      Take(*random, 100);
      std::stringstream stream;
      random->SaveToStream(stream);
      other->LoadFromStream(stream);
      EXPECT_EQ(Take(*random, 50), Take(*other, 50));
      EXPECT_EQ(random->Count(), other->Count());
    }
  }
  const auto guarded = TRandom::Create("seed", 1, false, cipher);
  EXPECT_THROW(TRandom::Create()->SetState(guarded->State()), ERandom);
}

TEST(Random, StoredStateOfAnotherProgram) {
  std::istringstream stored("Random0020\r\nEjQgAAAAAQAAAAUAAADcS3ButiYAAQ==");
  const auto random = TRandom::Create();
  random->LoadFromStream(stored);
  EXPECT_EQ(ToHex(Take(*random, 6)), "4e7a98d58832");
  std::ostringstream again;
  random->SaveToStream(again);
  EXPECT_EQ(again.str().substr(0, 12), "Random0020\r\n");
}

TEST(Random, DamagedStatesAreRefused) {
  std::mt19937 chance(testing::UnitTest::GetInstance()->random_seed());
  const auto random = TRandom_LFSR::Create("seed", 200);
  const std::string state = random->State();
  int refused = 0;
  for (int i = 0; i < 200; ++i) {
    std::string damaged = state;
    damaged[chance() % damaged.size()] = static_cast<char>(chance());
    if (i % 4 == 0) damaged.resize(chance() % damaged.size());
    try {
      random->SetState(damaged);
      Take(*random, 300);
    } catch (const ERandom&) {
      ++refused;
    }
  }
  EXPECT_GT(refused, 150);
  std::istringstream other("Random");
  random->LoadFromStream(other);  // the data of another class is ignored
}

}  // namespace
}  // namespace orv
