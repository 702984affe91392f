#include <string>

#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/qr/codewords.h"
#include "barcode/matrix/qr/limits.h"
#include "barcode/matrix/qr/qrcode.h"
#include "barcode/matrix/qr/symbol.h"

namespace barq::qr {
namespace {

constexpr int kPasses = 4;

struct Plan {
  std::vector<Segment> Segments;
  Version Size;
};

// Larger versions have longer length fields, so another division into segments may be shorter.
Plan PlanAutomatically(const Command& command, int model) {
  std::vector<Segment> segments;
  std::optional<Version> version;
  int tier = 0;
  for (int pass = 0; pass < kPasses; ++pass) {
    segments = auto_conv(command.Data, tier);
    if (segments.size() > kMaxSegments) throw EncodeError{kTooManySegments};
    version = getversion12(segments, model, command.Correction, command.Append.has_value());
    if (!version || TierOf(version->Number) <= tier) break;
    tier = TierOf(version->Number);
  }
  if (!version) throw EncodeError{kTooLong};
  return {std::move(segments), *version};
}

Plan PlanOf(const Command& command, int model) {
  if (command.Segments.empty()) return PlanAutomatically(command, model);
  const auto version =
      getversion12(command.Segments, model, command.Correction, command.Append.has_value());
  if (!version) throw EncodeError{kTooLong};
  return {command.Segments, *version};
}

}  // namespace

ModuleGrid QRmain(std::string_view text, int model) {
  if (model != 0 && model != 1) throw EncodeError{kTooLong};
  const Command command = ParseCommand(text);
  size_t bytes = command.Data.size();
  for (const Segment& segment : command.Segments) bytes += segment.Data.size();
  if (bytes == 0 || bytes > kMaxDataBytes) throw EncodeError{kTooLong};

  const Plan plan = PlanOf(command, model);
  const auto codewords = CodewordsOf(plan.Segments, model, plan.Size, command.Append);
  const Symbol symbol = set_pattern(model, plan.Size.Number, codewords);
  const int mask =
      command.Mask ? *command.Mask : estimate_pattern(symbol, model, command.Correction);
  return make_pattern(symbol, model, command.Correction, mask);
}

namespace {

// Uses the low byte of each code unit. The text ends at the first byte that is 0.
int32_t create_qrcode(std::u16string_view data, uint16_t* words, int32_t model, int32_t level) {
  std::string command = level == 2 ? "MA," : level == 3 ? "QA," : level == 4 ? "HA," : "LA,";
  for (const char16_t unit : data) {
    if ((unit & 0xFF) == 0) break;
    command += static_cast<char>(unit);
  }
  WriteModules(QRmain(command, model), words);
  return 0;
}

}  // namespace
}  // namespace barq::qr

int32_t qrcode_Barcode(const char16_t* data, uint16_t* words, int32_t /*moduleWidth*/,
                       int32_t /*moduleHeight*/, int32_t model, int32_t level) {
  return barq::ResultOf(
      [&] { return barq::qr::create_qrcode(barq::DataOf(data), words, model, level); });
}
