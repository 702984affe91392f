// MD4, RIPEMD-128 and RIPEMD-256. They all divide a message into blocks in the same way, but
// process the blocks differently.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace orv {

struct DigestAlgorithm {
  size_t Size;  // in bytes
  std::array<uint32_t, 8> Start;
  void (*Transform)(uint32_t* words, const uint8_t* block);
};

extern const DigestAlgorithm kMd4;
extern const DigestAlgorithm kRipeMd128;
extern const DigestAlgorithm kRipeMd256;

class MessageDigest {
 public:
  explicit MessageDigest(const DigestAlgorithm& algorithm) : FAlgorithm(&algorithm) { Init(); }
  ~MessageDigest();

  void Init();
  void Calc(std::span<const uint8_t> data);

  // Finishes the digest. Call Init before the next message, because further data would continue
  // from the finished digest.
  void Done();

  std::span<uint8_t> Digest() {
    return {reinterpret_cast<uint8_t*>(FWords.data()), FAlgorithm->Size};
  }

 private:
  static constexpr size_t kBlockSize = 64;

  const DigestAlgorithm* FAlgorithm;
  uint32_t FCount = 0;  // bytes since Init
  std::array<uint8_t, kBlockSize> FBuffer;
  std::array<uint32_t, 8> FWords;
};

}  // namespace orv
