#include "container/ciphers/container_cipher.h"

#include <cstring>

#include "container/ciphers/cts_chaining.h"
#include "container/ciphers/digests/message_digest.h"
#include "container/ciphers/support/cipher_exception.h"

namespace orv {

ContainerCipher::ContainerCipher(std::span<const uint8_t> key) {
  if (key.empty()) RaiseNotInitialized("TCipher_Rijndael");
  MessageDigest digest(kRipeMd256);
  digest.Calc(key);
  digest.Done();
  FBlock.SetKey(digest.Digest());
  FVector.fill(0xFF);
  FBlock.Encode(FVector.data());
}

ContainerCipher::~ContainerCipher() {
  explicit_bzero(static_cast<void*>(&FBlock), sizeof FBlock);
}

void ContainerCipher::Encode(std::span<uint8_t> data) const {
  auto feedback = FVector;
  const size_t whole = data.size() - data.size() % feedback.size();
  FBlock.EncodeCts(data.first(whole), feedback.data());
  CtsTail(FBlock, feedback.size(), feedback.data(), data.subspan(whole));
}

void ContainerCipher::Decode(std::span<uint8_t> data) const {
  auto feedback = FVector;
  const size_t whole = data.size() - data.size() % feedback.size();
  FBlock.DecodeCts(data.first(whole), feedback.data());
  CtsTail(FBlock, feedback.size(), feedback.data(), data.subspan(whole));
}

}  // namespace orv
