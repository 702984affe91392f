#include "container/codecs/ppmd_codec.h"

namespace orv {

int PpmdCompressBuf(std::span<const uint8_t>, std::vector<uint8_t>&, int, int) {
  return -1;
}
int PpmdDecompressBuf(std::span<const uint8_t>, std::vector<uint8_t>&, size_t) {
  return -2;
}

}  // namespace orv
