#include "container/codecs/ppmd_codec.h"

#include <new>
#include <optional>

#include "base/little_endian.h"
#include "container/codecs/growing_output.h"
#include "container/codecs/ppmd/model_coding.h"

namespace orv {
namespace {

// The parameters are two bytes in front of the encoded data.
struct Parameters {
  unsigned Order;
  unsigned MegaBytes;
  unsigned Restoration;

  uint16_t Word() const {
    return static_cast<uint16_t>((Order - 1) | (MegaBytes - 1) << 4 | Restoration << 12);
  }
  static Parameters FromWord(uint16_t word) {
    return {(word & 15u) + 1, (word >> 4 & 255u) + 1, word >> 12 & 15u};
  }
};

std::optional<ppmd::Model> MakeModel(const Parameters& parameters) {
  try {
    return std::optional<ppmd::Model>(std::in_place, parameters.Order, parameters.MegaBytes << 20,
                                      static_cast<ppmd::Restoration>(parameters.Restoration));
  } catch (const std::bad_alloc&) {
    return std::nullopt;
  }
}

}  // namespace

int PpmdCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int modelOrder,
                    int megaBytes) {
  output.clear();
  if (modelOrder < 2 || modelOrder > 16 || megaBytes < 1 || megaBytes > 256) return -1;
  const Parameters parameters = {static_cast<unsigned>(modelOrder),
                                 static_cast<unsigned>(megaBytes), 0};
  auto model = MakeModel(parameters);
  if (!model) return -1;
  output.resize(2);
  base::StoreLe<uint16_t>(output.data(), parameters.Word());
  ppmd::Encode(*model, input, output);
  return 0;
}

int PpmdDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, size_t most) {
  constexpr int kBadData = -1;
  constexpr int kNoMemory = -2;
  output.clear();
  if (input.size() < 2) return kBadData;
  const auto parameters = Parameters::FromWord(base::LoadLe<uint16_t>(input.data()));
  if (parameters.Order < 2 || parameters.Restoration > 2) return kBadData;
  auto model = MakeModel(parameters);
  if (!model) return kNoMemory;

  ppmd::RangeDecoder decoder(input.subspan(2));
  while (!decoder.IsDamaged()) {
    const int symbol = model->Code(decoder);
    if (decoder.IsDamaged()) break;
    if (symbol == ppmd::kEndMark) return 0;
    if (output.size() >= most) break;
    output.push_back(static_cast<uint8_t>(symbol));
  }
  output.clear();
  return kBadData;
}

}  // namespace orv
