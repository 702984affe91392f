#include "container/codecs/zlib_codec.h"

#include <zlib.h>

#include <string>

#include "base/scope_guard.h"
#include "container/codecs/growing_output.h"

namespace orv {
namespace {

template <typename E>
int Check(int code) {
  if (code < 0) throw E("ZLib error " + std::to_string(code) + ": " + zError(code));
  return code;
}

void SetInput(z_stream& stream, std::span<const uint8_t> input) {
  stream.next_in = const_cast<uint8_t*>(input.data());
  stream.avail_in = static_cast<uInt>(input.size());
}

}  // namespace

int CCheck(int code) {
  return Check<ECompressionError>(code);
}
int DCheck(int code) {
  return Check<EDecompressionError>(code);
}

void ZLIBCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int level) {
  z_stream stream{};
  CCheck(deflateInit(&stream, level));
  const base::ScopeGuard end([&] { deflateEnd(&stream); });
  output.resize(deflateBound(&stream, input.size()));
  SetInput(stream, input);
  stream.next_out = output.data();
  stream.avail_out = static_cast<uInt>(output.size());
  if (CCheck(deflate(&stream, Z_FINISH)) != Z_STREAM_END) CCheck(Z_BUF_ERROR);
  output.resize(stream.total_out);
}

void ZLIBDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output,
                       size_t expectedSize, size_t most) {
  try {
    z_stream stream{};
    SetInput(stream, input);
    DCheck(inflateInit(&stream));
    const base::ScopeGuard end([&] { inflateEnd(&stream); });
    GrowingOutput result(output, expectedSize, most);
    for (int code = Z_OK; code != Z_STREAM_END;) {
      const auto room = result.Room();
      stream.next_out = room.data();
      stream.avail_out = static_cast<uInt>(room.size());
      code = DCheck(inflate(&stream, Z_NO_FLUSH));
      // There are no dictionaries, and without this error the loop would never end.
      if (code == Z_NEED_DICT) DCheck(Z_DATA_ERROR);
      result.Produced(room.size() - stream.avail_out);
    }
    result.Finish();
  } catch (const std::exception&) {
    output.clear();
  }
}

}  // namespace orv
