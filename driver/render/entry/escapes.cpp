#include "driver/render/entry/escapes.h"

#include <algorithm>
#include <cstring>
#include <vector>

#include "base/little_endian.h"
#include "base/one_of.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/job/batch_cut.h"
#include "driver/render/label_program/private_escapes.h"

namespace thermdrv {
namespace {

using Input = std::span<const uint8_t>;
using Output = std::span<uint8_t>;

constexpr int32_t kRefused = -1;

int32_t QueryEscapeSupport(DriverPdev* pdev, Input input) {
  constexpr int32_t kCopiesOfAnyPrinter = 99;
  if (input.size() < sizeof(uint16_t)) return kRefused;
  const uint32_t escape = base::LoadLe<uint16_t>(input.data());
  if (escape == SETCOPYCOUNT) return pdev ? pdev->Param("MaxCopies"_param) : kCopiesOfAnyPrinter;
  return base::IsOneOf(escape, QUERYESCSUPPORT, PASSTHROUGH, GETTECHNOLOGY);
}

int32_t SetCopyCount(DriverPdev& pdev, Input input, Output output) {
  if (input.size() < sizeof(int32_t)) return kRefused;
  const int32_t copies =
      std::max(std::min(base::LoadLe<int32_t>(input.data()), pdev.Param("MaxCopies"_param)), 1);
  pdev.SetParam("Quantity"_param, copies);
  if (output.size() >= sizeof copies) base::StoreLe<int32_t>(output.data(), copies);
  return 1;
}

int32_t PassRawData(DriverPdev& pdev, Input input) {
  if (input.size() < sizeof(uint16_t)) return kRefused;
  const uint16_t count = base::LoadLe<uint16_t>(input.data());
  const Input data = input.subspan(sizeof count);
  if (count > data.size()) return kRefused;
  ReleasePageEnd(pdev, true);
  pdev.RawDataSent = true;
  if (count == 0) return 0;
  if (pdev.Writer.WriteDirectly({reinterpret_cast<const char*>(data.data()), count})) return count;
  return platform::Fail(platform::ERROR_INVALID_PARAMETER);
}

// Processes the record in place: in the output buffer, or in a copy when there is none.
int32_t PassPrivateRecord(DriverPdev& pdev, Input input, Output output) {
  constexpr size_t kSubFunctionAt = 2, kResultAt = 4, kHeaderSize = 6;
  if (input.size() >= kResultAt && base::LoadLe<int16_t>(&input[kSubFunctionAt]) < 0) return 1;
  if (input.size() < kHeaderSize || (!output.empty() && output.size() != input.size()))
    return kRefused;
  std::vector<uint8_t> copy(output.empty() ? input.size() : 0);
  if (output.empty()) output = copy;
  std::memmove(output.data(), input.data(), input.size());

  const RecordView escape(output);
  const uint16_t length = escape.Word(0), subFunction = escape.Word(kSubFunctionAt);
  // The length word of a record is too small for a large picture.
  const bool hasRecord = length > kResultAt || subFunction == kAddPackedGraphic;
  const int32_t result = PrivateEscapeDispatch(
      pdev, subFunction, hasRecord ? RecordView(output.subspan(kHeaderSize)) : RecordView());
  escape.PutWord(kResultAt, result);
  return result == 0 ? 0 : std::min<int32_t>(length, INT16_MAX);
}

int32_t GetTechnology(Output output) {
  constexpr char kTechnology[] = "Raster";
  if (output.size() < sizeof kTechnology) return platform::Fail(platform::ERROR_INVALID_PARAMETER);
  std::memcpy(output.data(), kTechnology, sizeof kTechnology);
  return 1;
}

}  // namespace

int32_t DrvEscape(platform::SURFOBJ* surface, uint32_t escape, Input input, Output output) {
  constexpr uint32_t kFirstFontEscape = 256, kLastFontEscape = 1022;
  DriverPdev* const pdev = PdevOf(surface);
  switch (escape) {
    case QUERYESCSUPPORT:
      return QueryEscapeSupport(pdev, input);
    case SETCOPYCOUNT:
      return pdev ? SetCopyCount(*pdev, input, output) : kRefused;
    case PASSTHROUGH:
      if (!pdev) return kRefused;
      return IsPrivateMode(*pdev) ? PassPrivateRecord(*pdev, input, output)
                                  : PassRawData(*pdev, input);
    case GETTECHNOLOGY:
      return GetTechnology(output);
    default:
      return escape >= kFirstFontEscape && escape <= kLastFontEscape ? 0 : kRefused;
  }
}

int32_t DrvDrawEscape(platform::SURFOBJ* surface, uint32_t escape, Input input) {
  return DrvEscape(surface, escape, input, {});
}

int32_t DrvFontManagement(platform::SURFOBJ* surface, const platform::FONTOBJ*, uint32_t mode,
                          Input input, Output output) {
  return DrvEscape(surface, mode, input, output);
}

}  // namespace thermdrv
