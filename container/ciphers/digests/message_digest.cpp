#include "container/ciphers/digests/message_digest.h"

#include "base/little_endian.h"

namespace orv {

MessageDigest::~MessageDigest() {
  explicit_bzero(FBuffer.data(), sizeof FBuffer);
  explicit_bzero(FWords.data(), sizeof FWords);
}

void MessageDigest::Init() {
  FCount = 0;
  FBuffer.fill(0);
  FWords = FAlgorithm->Start;
}

void MessageDigest::Calc(std::span<const uint8_t> data) {
  const size_t pending = FCount % kBlockSize;
  FCount += static_cast<uint32_t>(data.size());
  if (pending > 0) {
    const auto head = data.first(std::min(data.size(), kBlockSize - pending));
    std::copy(head.begin(), head.end(), FBuffer.begin() + pending);
    data = data.subspan(head.size());
    if (pending + head.size() < kBlockSize) return;
    FAlgorithm->Transform(FWords.data(), FBuffer.data());
  }
  for (; data.size() >= kBlockSize; data = data.subspan(kBlockSize))
    FAlgorithm->Transform(FWords.data(), data.data());
  std::copy(data.begin(), data.end(), FBuffer.begin());
}

void MessageDigest::Done() {
  constexpr size_t kLengthAt = kBlockSize - 8;
  size_t used = FCount % kBlockSize;
  FBuffer[used++] = 0x80;
  std::fill(FBuffer.begin() + used, FBuffer.end(), 0);
  if (used > kLengthAt) {
    FAlgorithm->Transform(FWords.data(), FBuffer.data());
    FBuffer.fill(0);
  }
  base::StoreLe<uint64_t>(&FBuffer[kLengthAt], uint64_t{FCount} * 8);
  FAlgorithm->Transform(FWords.data(), FBuffer.data());
  FBuffer.fill(0);
}

}  // namespace orv
