#include "container/ciphers/random/random_generator.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <system_error>

#include "base/crc.h"
#include "base/little_endian.h"
#include "base/safe_file.h"
#include "container/ciphers/random/stored_fields.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/text/string_format.h"
#include "container/ciphers/text/text_layout.h"

namespace orv {
namespace {

constexpr int32_t kDefaultSeed = 0x5A17C3E9;

constexpr uint16_t kStateVersion = 0x0100;
constexpr uint16_t kProtectedState = 1;
constexpr size_t kSaltLength = 2;  // makes equal states look different

uint16_t CheckWord(std::string_view bytes) {
  return static_cast<uint16_t>(~base::Crc16(0xFFFF, bytes.data(), bytes.size()));
}

[[noreturn]] void RaiseInvalid() {
  throw ERandom("Invalid Random Data detected.");
}

}  // namespace

TRandom::TRandom(std::string_view password, std::shared_ptr<TProtection> protection)
    : TProtection(std::move(protection)), FPassword(password), FBasicSeed(kDefaultSeed) {}

std::shared_ptr<TRandom> TRandom::Create(std::string_view password, int size, bool randomize,
                                         std::shared_ptr<TProtection> protection) {
  std::shared_ptr<TRandom> random(new TRandom(password, std::move(protection)));
  random->Start(size, randomize);
  return random;
}

void TRandom::Start(int size, bool randomize) {
  SetSize(size);
  if (size <= 0) return;
  randomize ? SeedFromTime() : Seed(AsBytes(FPassword));
}

void TRandom::SetSize(int) {
  SetRegisterSize(32);
}

void TRandom::Seed(std::span<const uint8_t> text) {
  std::array<uint8_t, 4> bytes{};
  for (size_t i = 0; i < text.size(); ++i) bytes[i % bytes.size()] += text[i];
  if (text.empty()) base::StoreLe<int32_t>(bytes.data(), FBasicSeed);
  Scramble(bytes);
  FRegister = base::LoadLe<uint32_t>(bytes.data());
}

void TRandom::SeedFromTime() {
  SeedRegisterFromTime(RndTimeSeed() + static_cast<uint32_t>(FCount) + 1);
}

void TRandom::SeedRegisterFromTime(uint32_t seed) {
  std::array<uint8_t, 4> bytes;
  base::StoreLe<uint32_t>(bytes.data(), seed);
  Scramble(bytes);
  FRegister = base::LoadLe<uint32_t>(bytes.data());
}

void TRandom::Produce(std::span<uint8_t> buffer) {
  std::fill(buffer.begin(), buffer.end(), 0);
  FRegister = RndXORBuffer(FRegister, buffer);
}

void TRandom::Scramble(std::span<uint8_t> buffer) const {
  if (Protection()) Protection()->CodeBuffer(buffer, TPAction::paScramble);
}

void TRandom::Buffer(std::span<uint8_t> buffer) {
  if (buffer.empty()) return;
  Produce(buffer);
  Scramble(buffer);
  FCount =
      static_cast<int32_t>(static_cast<uint32_t>(FCount) + static_cast<uint32_t>(buffer.size()));
}

int32_t TRandom::Int(int32_t range) {
  std::array<uint8_t, 4> bytes;
  Buffer(bytes);
  int64_t value = base::LoadLe<int32_t>(bytes.data());
  if (range == 0 || value == 0) return static_cast<int32_t>(value);
  if (range > 0) value = std::abs(value);
  FCount = static_cast<int32_t>(static_cast<uint32_t>(FCount) + 4);
  return static_cast<int32_t>(value % (std::abs(int64_t{range}) + 1));
}

std::string TRandom::StoredFields() const {
  std::string fields;
  AppendField(fields, FSize);
  AppendField(fields, FBasicSeed);
  AppendField(fields, FCount);
  AppendField(fields, FRegister);
  return fields;
}

bool TRandom::ReadFields(std::string_view fields) {
  FieldReader reader(fields);
  const auto size = reader.Next<int32_t>();
  const auto seed = reader.Next<int32_t>();
  const auto count = reader.Next<int32_t>();
  const auto state = reader.Next<uint32_t>();
  if (!reader.IsAtEnd()) return false;
  SetSize(size);
  FBasicSeed = seed;
  FCount = count;
  FRegister = state;
  return true;
}

std::string TRandom::State() const {
  std::string state(kSaltLength, '\0');
  RndXORBuffer(RndTimeSeed(), AsWritableBytes(state));
  state += StoredFields();
  AppendField(state, CheckWord(state));
  uint16_t flags = kStateVersion;
  if (Protection()) {
    Protection()->CodeBuffer(AsWritableBytes(state), TPAction::paEncode);
    flags |= kProtectedState;
  }
  AppendField(state, flags);
  return StrToFormat(state, kFormatMime64);
}

void TRandom::SetState(std::string_view text) {
  constexpr size_t kWord = sizeof(uint16_t);
  if (!IsValidFormat(text, kFormatMime64)) RaiseInvalid();
  std::string state = FormatToStr(text, kFormatMime64);
  if (state.size() < kSaltLength + 2 * kWord) RaiseInvalid();
  const auto flags = base::LoadLe<uint16_t>(&state[state.size() - kWord]);
  state.resize(state.size() - kWord);
  if ((flags & 0xFF00) != kStateVersion) RaiseInvalid();
  if (flags & kProtectedState) {
    if (!Protection()) throw ERandom("Random Data are protected.");
    Protection()->CodeBuffer(AsWritableBytes(state), TPAction::paDecode);
  }
  const auto check = base::LoadLe<uint16_t>(&state[state.size() - kWord]);
  state.resize(state.size() - kWord);
  if (check != CheckWord(state) || !ReadFields(std::string_view(state).substr(kSaltLength)))
    RaiseInvalid();
}

void TRandom::SaveToStream(std::ostream& stream) const {
  const std::string text = InsertCR(State(), 64);
  char length[8];
  std::snprintf(length, sizeof length, "%04X", static_cast<unsigned>(text.size() & 0xFFFFFF));
  stream << GetPlainClassName(ClassName()) << length << "\r\n" << text;
  if (!stream) throw std::ios_base::failure("The state cannot be written.");
}

void TRandom::LoadFromStream(std::istream& stream) {
  const std::string_view name = GetPlainClassName(ClassName());
  std::string found(name.size(), '\0');
  stream.read(found.data(), static_cast<std::streamsize>(found.size()));
  if (found != name) return;
  char header[6] = {};
  stream.read(header, sizeof header);
  size_t length = 0;
  if (std::from_chars(header, header + 4, length, 16).ptr != header + 4) RaiseInvalid();
  std::string text(length, '\0');
  stream.read(text.data(), static_cast<std::streamsize>(length));
  text.resize(static_cast<size_t>(stream.gcount()));
  SetState(DeleteCR(text));
}

void TRandom::SaveToFile(const std::string& fileName) const {
  std::ostringstream stream;
  SaveToStream(stream);
  base::WriteFileSafely(fileName, stream.str());
}

void TRandom::LoadFromFile(const std::string& fileName) {
  std::istringstream stream(base::ReadWholeFile(fileName));
  LoadFromStream(stream);
}

void TRandom::InitOwn(TPAction action) {
  DoneOwn(action);
}

void TRandom::DoneOwn(TPAction action) {
  if (action == TPAction::paWipe)
    SeedFromTime();
  else
    Seed(AsBytes(FPassword));
}

void TRandom::CodeOwn(std::span<uint8_t> buffer, TPAction action) {
  std::array<uint8_t, 4096> stream;
  while (!buffer.empty()) {
    const auto piece = buffer.first(std::min(buffer.size(), stream.size()));
    buffer = buffer.subspan(piece.size());
    Buffer(std::span(stream).first(piece.size()));
    if (action != TPAction::paCalc) XORBuffers(piece, stream.data(), piece.data());
  }
}

}  // namespace orv
