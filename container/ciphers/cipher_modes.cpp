#include <algorithm>
#include <cstring>
#include <stdexcept>

#include "container/ciphers/cipher.h"
#include "container/ciphers/support/cipher_exception.h"

namespace orv {
namespace {

// Removes the first byte of the register and appends a new one.
void Shift(std::span<uint8_t> feedback, uint8_t byte) {
  std::copy(feedback.begin() + 1, feedback.end(), feedback.begin());
  feedback.back() = byte;
}

}  // namespace

void TCipher::Code(std::span<uint8_t> data, bool encode) {
  if (!FInitialized) RaiseNotInitialized(ClassName());
  switch (FMode) {
    case TCipherMode::cmCTS:
      return encode ? CtsEncode(*FBlock, BufSize(), FFeedback.data(), data)
                    : CtsDecode(*FBlock, BufSize(), FFeedback.data(), data);
    case TCipherMode::cmCBC:
      return Cbc(data, encode);
    case TCipherMode::cmCFB:
    case TCipherMode::cmOFB:
      return ByBytes(data, encode);
    case TCipherMode::cmECB:
      return Ecb(data, encode);
    default:
      return Authenticate(data);
  }
}

void TCipher::Cbc(std::span<uint8_t> data, bool encode) {
  const size_t size = BufSize();
  Register stored;
  for (; data.size() >= size; data = data.subspan(size)) {
    if (encode) {
      XorInto(data.data(), FFeedback.data(), size);
      Encode(data.data());
      std::copy_n(data.begin(), size, FFeedback.begin());
    } else {
      std::copy_n(data.begin(), size, stored.begin());
      Decode(data.data());
      XorInto(data.data(), FFeedback.data(), size);
      std::copy_n(stored.begin(), size, FFeedback.begin());
    }
  }
  CtsTail(*FBlock, size, FFeedback.data(), data);
}

void TCipher::ByBytes(std::span<uint8_t> data, bool encode) {
  const auto feedback = std::span(FFeedback).first(BufSize());
  for (uint8_t& byte : data) {
    Register stream = FFeedback;
    Encode(stream.data());
    const uint8_t source = byte;
    byte ^= stream[0];
    Shift(feedback, FMode == TCipherMode::cmOFB ? stream[0] : encode ? byte : source);
  }
}

void TCipher::Ecb(std::span<uint8_t> data, bool encode) {
  const size_t size = BufSize();
  if (data.size() % size != 0) throw std::invalid_argument("Mode cmECB codes whole blocks only.");
  for (; !data.empty(); data = data.subspan(size))
    encode ? Encode(data.data()) : Decode(data.data());
}

void TCipher::Authenticate(std::span<const uint8_t> data) {
  const size_t size = BufSize();
  Register block{};
  if (FMode == TCipherMode::cmCFBMAC) {
    for (const uint8_t byte : data) {
      block = FFeedback;
      Encode(block.data());
      Shift(std::span(FFeedback).first(size), byte ^ block[0]);
    }
    return;
  }
  for (; data.size() >= size; data = data.subspan(size)) {
    std::copy_n(data.begin(), size, block.begin());
    XorInto(block.data(), FFeedback.data(), size);
    Encode(block.data());
    if (FMode == TCipherMode::cmCBCMAC)
      std::copy_n(block.begin(), size, FFeedback.begin());
    else
      XorInto(FFeedback.data(), block.data(), size);
  }
  // Only the existence of a partial last block matters, not its bytes.
  uint8_t ignored = 0;
  CtsTail(*FBlock, size, FFeedback.data(), std::span(&ignored, data.empty() ? 0 : 1));
}

}  // namespace orv
