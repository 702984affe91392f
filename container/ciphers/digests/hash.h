// Hashes that calculate digests as text, and can be links of a protection chain.
#pragma once

#include <cstdint>
#include <iosfwd>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "container/ciphers/classes/class_registry.h"
#include "container/ciphers/classes/self_test.h"
#include "container/ciphers/digests/message_digest.h"
#include "container/ciphers/protection/protection.h"

namespace orv {

// A class of hashes in the registry. The numbers of text formats are those of StrToFormat.
struct THashClass {
  std::string_view ClassName;
  const DigestAlgorithm& Algorithm;
  TestVector KnownAnswer;  // for GetTestVector

  std::string CalcBuffer(std::span<const uint8_t> data, int format) const;
  std::string CalcAnsiString(std::string_view data, int format) const;
  // The digest of the next `size` bytes, or of the whole stream when negative.
  std::string CalcStream(std::istream& stream, int64_t size, int format) const;
  std::string CalcFile(const std::string& fileName, int format) const;
  bool SelfTest() const;
};

extern const THashClass THash_MD4;
extern const THashClass THash_RipeMD128;
extern const THashClass THash_RipeMD256;

// In a protection chain, a hash works as a key stream, which is calculated from its own digest.
class THash final : public TProtection {
 public:
  explicit THash(const THashClass& hashClass, std::shared_ptr<TProtection> protection = nullptr);

  std::string_view ClassName() const override { return FClass.ClassName; }

  void Init() { FDigest.Init(); }
  void Calc(std::span<const uint8_t> data) { FDigest.Calc(data); }
  void Done() { FDigest.Done(); }
  std::span<uint8_t> DigestKey() { return FDigest.Digest(); }
  size_t DigestKeySize() const { return FClass.Algorithm.Size; }
  std::string DigestStr(int format);

 private:
  void InitOwn(TPAction action) override;
  void CodeOwn(std::span<uint8_t> buffer, TPAction action) override;
  void DoneOwn(TPAction action) override;

  const THashClass& FClass;
  MessageDigest FDigest;
};

// The registry of hashes, which works like that of ciphers (see cipher_classes.h). The default is
// THash_RipeMD256.
bool RegisterHash(const THashClass* hashClass, std::string_view name, std::string_view description);
bool UnregisterHash(const THashClass* hashClass);
std::vector<ClassEntry<THashClass>> HashList();
const THashClass* GetHashClass(std::string_view name);
std::string GetHashName(const THashClass& hashClass);
const THashClass& DefaultHashClass();
void SetDefaultHashClass(const THashClass* hashClass);

}  // namespace orv
