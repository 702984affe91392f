// The one cipher that containers use: Rijndael in mode cmCTS under the RIPEMD-256 digest of a key
// text, each buffer from the default initialization vector.
#pragma once

#include <array>
#include <cstdint>
#include <span>

#include "container/ciphers/blocks/rijndael.h"

namespace orv {

// Creating a cipher requires a digest and a key schedule, so it should be kept while its key is in
// use. It is immutable, and can be shared by threads.
class ContainerCipher {
 public:
  // Throws ECipherException with code 3 for an empty key.
  explicit ContainerCipher(std::span<const uint8_t> key);
  ContainerCipher(const ContainerCipher&) = default;
  ContainerCipher& operator=(const ContainerCipher&) = default;
  ~ContainerCipher();

  // Enciphers the buffer in place. The buffer can have any length, but must be deciphered with the
  // same length.
  void Encode(std::span<uint8_t> data) const;
  void Decode(std::span<uint8_t> data) const;

 private:
  RijndaelBlock FBlock;
  std::array<uint8_t, 16> FVector;
};

}  // namespace orv
