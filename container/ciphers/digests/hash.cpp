#include "container/ciphers/digests/hash.h"

#include <algorithm>

#include "container/ciphers/protection/chunks.h"
#include "container/ciphers/support/byte_utilities.h"
#include "container/ciphers/text/string_format.h"

namespace orv {

constinit const THashClass THash_MD4 = {"THash_MD4",
                                        kMd4,
                                        {0x7B, 0xD6, 0x27, 0xA6, 0xB8, 0x2F, 0xF3, 0xD7, 0x97, 0xFF,
                                         0xF1, 0x30, 0xD8, 0x95, 0x63, 0x91}};
constinit const THashClass THash_RipeMD128 = {"THash_RipeMD128",
                                              kRipeMd128,
                                              {0x42, 0xDF, 0x4C, 0x5A, 0x38, 0x44, 0xF0, 0x0F, 0x77,
                                               0xED, 0x84, 0xE1, 0x25, 0x23, 0x71, 0x13}};
constinit const THashClass THash_RipeMD256 = {
    "THash_RipeMD256", kRipeMd256, {0x09, 0x61, 0x10, 0x84, 0x43, 0xDB, 0x15, 0x09,
                                    0x5E, 0x5B, 0x77, 0xB9, 0x07, 0xA7, 0x11, 0x52,
                                    0x17, 0x1A, 0x1A, 0x38, 0xDE, 0x98, 0x7F, 0x48,
                                    0xFB, 0x69, 0x2B, 0x63, 0xE6, 0xF8, 0x36, 0x6A}};

namespace {

ClassRegistry<THashClass>& Registry() {
  static ClassRegistry<THashClass> registry({{"Message Digest 4", "Hash", &THash_MD4},
                                             {"Ripe Message Digest 256", "Hash", &THash_RipeMD256},
                                             {"Ripe Message Digest 128", "Hash", &THash_RipeMD128}},
                                            THash_RipeMD256);
  return registry;
}

}  // namespace

bool RegisterHash(const THashClass* hashClass, std::string_view name,
                  std::string_view description) {
  return Registry().Register(hashClass, name, description);
}
bool UnregisterHash(const THashClass* hashClass) {
  return Registry().Unregister(hashClass);
}
std::vector<ClassEntry<THashClass>> HashList() {
  return Registry().List();
}
const THashClass* GetHashClass(std::string_view name) {
  return Registry().Find(name);
}
std::string GetHashName(const THashClass& hashClass) {
  return Registry().NameOf(hashClass);
}
const THashClass& DefaultHashClass() {
  return Registry().Default();
}
void SetDefaultHashClass(const THashClass* hashClass) {
  Registry().SetDefault(hashClass);
}

std::string THashClass::CalcBuffer(std::span<const uint8_t> data, int format) const {
  THash hash(*this);
  hash.Calc(data);
  hash.Done();
  return hash.DigestStr(format);
}

std::string THashClass::CalcAnsiString(std::string_view data, int format) const {
  return CalcBuffer(AsBytes(data), format);
}

std::string THashClass::CalcStream(std::istream& stream, int64_t size, int format) const {
  THash hash(*this);
  StreamChunks(&hash, stream, nullptr, size, [&](std::span<uint8_t> chunk) { hash.Calc(chunk); });
  hash.Done();
  return hash.DigestStr(format);
}

std::string THashClass::CalcFile(const std::string& fileName, int format) const {
  THash hash(*this);
  FileChunks(&hash, fileName, {}, false, [&](std::span<uint8_t> chunk) { hash.Calc(chunk); });
  hash.Done();
  return hash.DigestStr(format);
}

bool THashClass::SelfTest() const {
  const std::string digest = CalcBuffer(GetTestVector(), kFormatCopy);
  return MemCompare(digest.data(), KnownAnswer.data(), digest.size()) == 0 && InitTestIsOk();
}

THash::THash(const THashClass& hashClass, std::shared_ptr<TProtection> protection)
    : TProtection(std::move(protection)), FClass(hashClass), FDigest(hashClass.Algorithm) {}

std::string THash::DigestStr(int format) {
  const auto digest = DigestKey();
  return StrToFormat({reinterpret_cast<const char*>(digest.data()), digest.size()}, format);
}

void THash::InitOwn(TPAction action) {
  Init();
  if (action == TPAction::paWipe) RndXORBuffer(RndTimeSeed(), DigestKey());
}

void THash::DoneOwn(TPAction action) {
  // For any other action, the digest must not remain in memory.
  action == TPAction::paCalc ? Done() : Init();
}

void THash::CodeOwn(std::span<uint8_t> buffer, TPAction action) {
  if (action == TPAction::paCalc) return Calc(buffer);
  const bool scramble = action == TPAction::paScramble || action == TPAction::paWipe;
  while (!buffer.empty()) {
    const auto piece = buffer.first(std::min(buffer.size(), DigestKeySize()));
    buffer = buffer.subspan(piece.size());
    if (scramble) {
      Calc(piece);
      Done();
      std::copy_n(DigestKey().begin(), piece.size(), piece.begin());
    } else {
      TestVector digest;  // large enough for the longest digest
      std::copy_n(DigestKey().begin(), DigestKeySize(), digest.begin());
      Calc(std::span(digest).first(DigestKeySize()));
      Done();
      XORBuffers(piece, DigestKey().data(), piece.data());
    }
  }
}

}  // namespace orv
