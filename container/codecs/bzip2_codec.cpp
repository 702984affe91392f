#include "container/codecs/bzip2_codec.h"

#include <bzlib.h>

#include <string>

#include "base/scope_guard.h"
#include "container/codecs/growing_output.h"

namespace orv {
namespace {

template <typename E>
int Check(int code) {
  if (code < 0) throw E("error " + std::to_string(code));
  return code;
}

void SetInput(bz_stream& stream, std::span<const uint8_t> input) {
  stream.next_in = reinterpret_cast<char*>(const_cast<uint8_t*>(input.data()));
  stream.avail_in = static_cast<unsigned>(input.size());
}

}  // namespace

void BZCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int blockSize) {
  bz_stream stream{};
  Check<EBZCompressionError>(BZ2_bzCompressInit(&stream, blockSize, 0, 0));
  const base::ScopeGuard end([&] { BZ2_bzCompressEnd(&stream); });
  // The upper bound that the library's manual states.
  output.resize(input.size() + input.size() / 100 + 600);
  SetInput(stream, input);
  stream.next_out = reinterpret_cast<char*>(output.data());
  stream.avail_out = static_cast<unsigned>(output.size());
  if (Check<EBZCompressionError>(BZ2_bzCompress(&stream, BZ_FINISH)) != BZ_STREAM_END)
    Check<EBZCompressionError>(BZ_OUTBUFF_FULL);
  output.resize(output.size() - stream.avail_out);
}

void BZDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output,
                     size_t expectedSize, size_t most) {
  bz_stream stream{};
  Check<EBZDecompressionError>(BZ2_bzDecompressInit(&stream, 0, 0));
  const base::ScopeGuard end([&] { BZ2_bzDecompressEnd(&stream); });
  SetInput(stream, input);
  GrowingOutput result(output, expectedSize, most);
  for (int code = BZ_OK; code != BZ_STREAM_END;) {
    const auto room = result.Room();
    stream.next_out = reinterpret_cast<char*>(room.data());
    stream.avail_out = static_cast<unsigned>(room.size());
    code = Check<EBZDecompressionError>(BZ2_bzDecompress(&stream));
    // The library reports no error when the input is incomplete.
    if (code != BZ_STREAM_END && stream.avail_out > 0)
      Check<EBZDecompressionError>(BZ_UNEXPECTED_EOF);
    result.Produced(room.size() - stream.avail_out);
  }
  result.Finish();
}

}  // namespace orv
