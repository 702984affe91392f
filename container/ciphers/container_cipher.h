// The one cipher that containers use: Rijndael in mode cmCTS under the RIPEMD-256 digest of a key
// text, each buffer from the default initialization vector.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "container/ciphers/blocks/rijndael.h"

namespace orv {

// Making one costs a digest and a key schedule, so keep it as long as its key is in use. It does
// not change afterwards and may be shared by threads.
class ContainerCipher {
 public:
  // Throws ECipherException with code 3 for an empty key.
  explicit ContainerCipher(std::span<const uint8_t> key);
  ContainerCipher(const ContainerCipher&) = default;
  ContainerCipher& operator=(const ContainerCipher&) = default;
  ~ContainerCipher();

  // In place. A buffer may have any length; what is enciphered in one piece is deciphered in one.
  void Encode(std::span<uint8_t> data) const;
  void Decode(std::span<uint8_t> data) const;

 private:
  RijndaelBlock FBlock;
  std::array<uint8_t, 16> FVector;
};

}  // namespace orv
