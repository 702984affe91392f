// Compresses and expands whole buffers in the format of bzip2.
#pragma once

#include <cstdint>
#include <span>
#include <stdexcept>
#include <vector>

namespace orv {

class EBZip2Error : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

class EBZCompressionError : public EBZip2Error {
 public:
  using EBZip2Error::EBZip2Error;
};

class EBZDecompressionError : public EBZip2Error {
 public:
  using EBZip2Error::EBZip2Error;
};

// `blockSize` is in units of 100,000 bytes, from 1 to 9. Throws EBZCompressionError.
void BZCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int blockSize);

// Throws EBZDecompressionError if the data is damaged or truncated, and std::bad_alloc if it
// expands to more than `most` bytes.
void BZDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output,
                     size_t expectedSize, size_t most);

}  // namespace orv
