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

// `blockSize` in hundred thousand bytes, 1 to 9. Throws EBZCompressionError.
void BZCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int blockSize);

// Throws EBZDecompressionError for damaged or truncated data, std::bad_alloc beyond `most` bytes.
void BZDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output,
                     size_t expectedSize, size_t most);

}  // namespace orv
