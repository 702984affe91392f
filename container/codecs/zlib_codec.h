// Compresses and expands whole buffers in the format of zlib (RFC 1950).
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <vector>

namespace orv {

class EZlibError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class ECompressionError : public EZlibError {
 public:
  using EZlibError::EZlibError;
};

class EDecompressionError : public EZlibError {
 public:
  using EZlibError::EZlibError;
};

// Throws ECompressionError.
void ZLIBCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int level);

// If the data is damaged or truncated, or expands to more than `most` bytes, `output` is empty.
void ZLIBDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output,
                       size_t expectedSize, size_t most);

// Return a result code of zlib, or throw an exception when it is negative.
int CCheck(int code);
int DCheck(int code);

}  // namespace orv
