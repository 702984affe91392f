// A block cipher in one of eight modes, keyed with raw bytes or with a text of any length. The
// container itself uses one combination of all this: see container_cipher.h.
#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "container/ciphers/cipher_classes.h"
#include "container/ciphers/cts_chaining.h"
#include "container/ciphers/digests/hash.h"
#include "container/ciphers/protection/protection.h"

namespace orv {

// The modes that end in MAC leave the data alone and only update the feedback.
enum class TCipherMode : uint8_t {
  cmCTS,  // not the textbook's: see cts_chaining.h
  cmCBC,
  cmCFB,  // byte by byte, like cmOFB
  cmOFB,
  cmECB,  // whole blocks only
  cmCTSMAC,
  cmCBCMAC,
  cmCFBMAC,
};

// Whether a key that is too long is refused. Otherwise it is truncated.
inline std::atomic<bool> CheckCipherKeySize = false;

class TCipher final : public TProtection {
 public:
  // Without a password, Init or InitKey must be called before encoding or decoding.
  explicit TCipher(const TCipherClass& cipherClass, std::span<const uint8_t> password = {},
                   std::shared_ptr<TProtection> protection = nullptr);
  ~TCipher() override { Protect(); }

  std::string_view ClassName() const override { return FClass.ClassName; }
  size_t BufSize() const { return FClass.BufSize; }
  size_t KeySize() const { return FClass.KeySize; }
  TCipherMode Mode() const { return FMode; }
  void SetMode(TCipherMode mode) { FMode = mode; }

  // The hash for InitKey. This is DefaultHashClass() unless it was set.
  const THashClass& HashClass() const { return *FHashClass; }
  void SetHashClass(const THashClass& hashClass);
  THash& Hash();

  bool Initialized() const { return FInitialized; }
  bool HasHashKey() const { return FHasHashKey; }
  std::span<const uint8_t> Vector() const { return {FVector.data(), BufSize()}; }
  std::span<const uint8_t> Feedback() const { return {FFeedback.data(), BufSize()}; }

  // Sets a raw key. Without `vector`, an enciphered block of 0xFF bytes is the initialization
  // vector.
  void Init(std::span<const uint8_t> key, std::span<const uint8_t> vector = {});
  // Sets the digest of a text as the key.
  void InitKey(std::span<const uint8_t> text, std::span<const uint8_t> vector = {});
  // Resets the feedback to the initialization vector, so that the next data starts anew.
  void Done();
  // Forgets the key.
  void Protect();

  // Code a single block, ignoring mode and feedback.
  void Encode(uint8_t* block) const { FBlock->Encode(block); }
  void Decode(uint8_t* block) const { FBlock->Decode(block); }

  // Code in place. Each call continues with the feedback of the last one. Throw ECipherException
  // without a key.
  void EncodeBuffer(std::span<uint8_t> data);
  void DecodeBuffer(std::span<uint8_t> data);
  std::string EncodeString(std::string_view source);
  std::string DecodeString(std::string_view source);

  // Code the next `size` bytes, or all when negative. `source` and `dest` may be the same stream.
  void EncodeStream(std::istream& source, std::ostream& dest, int64_t size = -1);
  void DecodeStream(std::istream& source, std::ostream& dest, int64_t size = -1);
  // If `dest` is empty, the result replaces `source`.
  void EncodeFile(const std::string& source, const std::string& dest);
  void DecodeFile(const std::string& source, const std::string& dest);

  // Returns an authentication code for all data since the initialization, as text in this format.
  std::string CalcMAC(int format);

 private:
  using Register = std::array<uint8_t, kMostCipherBlockSize>;

  void InitOwn(TPAction action) override;
  void CodeOwn(std::span<uint8_t> buffer, TPAction action) override;
  void DoneOwn(TPAction action) override;
  void Restart(TPAction action);

  bool IsMac() const { return FMode >= TCipherMode::cmCTSMAC; }
  std::string CodeString(std::string_view source, bool encode);
  void Code(std::span<uint8_t> data, bool encode);

  void Cbc(std::span<uint8_t> data, bool encode);
  void ByBytes(std::span<uint8_t> data, bool encode);
  void Ecb(std::span<uint8_t> data, bool encode);
  void Authenticate(std::span<const uint8_t> data);

  const TCipherClass& FClass;
  const std::unique_ptr<BlockCipher> FBlock;
  const THashClass* FHashClass;
  std::optional<THash> FHash;
  TCipherMode FMode = TCipherMode::cmCTS;
  Register FVector;
  Register FFeedback;
  Register FReached;  // the feedback before the last Done
  bool FInitialized = false;
  bool FHasHashKey = false;
};

}  // namespace orv
