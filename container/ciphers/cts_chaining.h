// Mode cmCTS for all block ciphers. In spite of its name, this is not ciphertext stealing: a
// feedback register is combined with each block by XOR and then updated with the enciphered block.
// A partial block at the end is combined with a key stream.
#pragma once

#include <array>
#include <cstdint>
#include <cstring>
#include <span>

namespace orv {

inline constexpr size_t kMostCipherBlockSize = 24;

inline void XorInto(uint8_t* target, const uint8_t* source, size_t size) {
  for (size_t i = 0; i < size; ++i) target[i] ^= source[i];
}

// `cipher` enciphers and deciphers single blocks in place, `size` is their length.
template <typename Cipher>
inline void CtsTail(Cipher& cipher, size_t size, uint8_t* feedback, std::span<uint8_t> tail) {
  if (tail.empty()) return;
  std::array<uint8_t, kMostCipherBlockSize> stream;
  std::memcpy(stream.data(), feedback, size);
  cipher.Encode(stream.data());
  XorInto(tail.data(), stream.data(), tail.size());
  XorInto(feedback, stream.data(), size);
}

template <typename Cipher>
inline void CtsEncode(Cipher& cipher, size_t size, uint8_t* feedback, std::span<uint8_t> data) {
  for (; data.size() >= size; data = data.subspan(size)) {
    XorInto(data.data(), feedback, size);
    cipher.Encode(data.data());
    XorInto(feedback, data.data(), size);
  }
  CtsTail(cipher, size, feedback, data);
}

template <typename Cipher>
inline void CtsDecode(Cipher& cipher, size_t size, uint8_t* feedback, std::span<uint8_t> data) {
  std::array<uint8_t, kMostCipherBlockSize> stored;
  for (; data.size() >= size; data = data.subspan(size)) {
    std::memcpy(stored.data(), data.data(), size);
    cipher.Decode(data.data());
    XorInto(data.data(), feedback, size);
    XorInto(feedback, stored.data(), size);
  }
  CtsTail(cipher, size, feedback, data);
}

}  // namespace orv
