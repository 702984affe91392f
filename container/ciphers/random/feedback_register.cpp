#include "container/ciphers/random/feedback_register.h"

#include <algorithm>

#include "container/ciphers/random/stored_fields.h"
#include "container/ciphers/support/byte_utilities.h"

namespace orv {
namespace {

constexpr int kDefaultSize = 128;

struct RegisterSize {
  int Bits;
  uint8_t Feedback;
};

constexpr RegisterSize kSizes[] = {
    {32, 0xF5},  {40, 0x9C},  {48, 0xED},  {56, 0xA9},   {64, 0xD8},   {72, 0xFA},   {80, 0xF5},
    {96, 0xBB},  {120, 0xE7}, {128, 0xE1}, {144, 0xA9},  {152, 0xB2},  {160, 0xB4},  {176, 0xBD},
    {200, 0xB4}, {216, 0xD1}, {304, 0xFC}, {320, 0xD8},  {336, 0xC9},  {352, 0xBD},  {400, 0xB4},
    {408, 0xFA}, {440, 0xD8}, {480, 0xBB}, {488, 0xD8},  {504, 0xFA},  {536, 0x95},  {672, 0xF6},
    {712, 0x9C}, {728, 0xB8}, {824, 0xFC}, {1128, 0xD1}, {1232, 0xF3}, {2032, 0xA3},
};

const RegisterSize& SizeFor(int bits) {
  const auto above =
      std::upper_bound(std::begin(kSizes), std::end(kSizes), bits,
                       [](int value, const RegisterSize& size) { return value < size.Bits; });
  return above == std::begin(kSizes) ? SizeFor(kDefaultSize) : *(above - 1);
}

}  // namespace

std::shared_ptr<TRandom_LFSR> TRandom_LFSR::Create(std::string_view password, int size,
                                                   bool randomize,
                                                   std::shared_ptr<TProtection> protection) {
  std::shared_ptr<TRandom_LFSR> random(new TRandom_LFSR(password, std::move(protection)));
  random->Start(size, randomize);
  return random;
}

void TRandom_LFSR::SetSize(int size) {
  if (size < 1) size = kDefaultSize;
  if (size == Size()) return;
  const RegisterSize& chosen = SizeFor(size);
  SetRegisterSize(chosen.Bits);
  FLast = chosen.Bits / 8 - 1;

  // The feedback of a byte is its carry-less product with the reversed feedback byte.
  const uint32_t factor = SwapBits(chosen.Feedback) >> 24;
  for (uint32_t byte = 0; byte < FTable.size(); ++byte) {
    uint32_t product = 0;
    for (int bit = 0; bit < 8; ++bit)
      if (byte >> bit & 1) product ^= factor << bit;
    FTable[byte] = static_cast<uint16_t>(product);
  }
  Seed({});
}

void TRandom_LFSR::Seed(std::span<const uint8_t> text) {
  FRegister.fill(0);
  for (size_t i = 0; i < text.size(); ++i) FRegister[i % (FLast + 1u)] += text[i];
  FinishSeed();
}

void TRandom_LFSR::SeedRegisterFromTime(uint32_t seed) {
  RndXORBuffer(seed, FRegister);
  FinishSeed();
}

void TRandom_LFSR::FinishSeed() {
  FPtr = 0;
  RndXORBuffer(static_cast<uint32_t>(BasicSeed()), FRegister);
  Scramble(FRegister);
}

void TRandom_LFSR::Produce(std::span<uint8_t> buffer) {
  // Only the register of 128 bits keeps the previous byte when it starts over. The others lose it.
  const bool keeps = Size() == kDefaultSize;
  for (auto byte = buffer.rbegin(); byte != buffer.rend(); ++byte) {
    *byte = FRegister[FPtr];
    const uint16_t feedback = FTable[*byte];
    FRegister[FPtr] = static_cast<uint8_t>(feedback);
    uint8_t& previous = FRegister[FPtr > 0 ? FPtr - 1 : FLast];
    previous = static_cast<uint8_t>((FPtr > 0 || keeps ? previous : 0) ^ feedback >> 8);
    FPtr = FPtr == FLast ? 0 : FPtr + 1;
  }
}

std::string TRandom_LFSR::StoredFields() const {
  std::string fields;
  AppendField(fields, Size());
  fields.append(FRegister.begin(), FRegister.end());
  AppendField(fields, BasicSeed());
  AppendField(fields, Count());
  AppendField(fields, FPtr);
  AppendField(fields, FLast);
  return fields;
}

bool TRandom_LFSR::ReadFields(std::string_view fields) {
  FieldReader reader(fields);
  const auto size = reader.Next<int32_t>();
  const std::string_view bytes = reader.NextBytes(FRegister.size());
  const auto seed = reader.Next<int32_t>();
  const auto count = reader.Next<int32_t>();
  const auto position = reader.Next<int32_t>();
  const auto last = reader.Next<int32_t>();
  if (!reader.IsAtEnd() || size < 1 || SizeFor(size).Bits != size || last != size / 8 - 1 ||
      position < 0 || position > last)
    return false;
  SetSize(size);
  std::copy(bytes.begin(), bytes.end(), FRegister.begin());
  SetBasicSeed(seed);
  SetCount(count);
  FPtr = position;
  return true;
}

TRandom_LFSR& RND() {
  thread_local const std::shared_ptr<TRandom_LFSR> shared = TRandom_LFSR::Create();
  return *shared;
}

}  // namespace orv
