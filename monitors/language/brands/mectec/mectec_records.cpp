#include "monitors/language/brands/mectec/mectec_records.h"

#include <algorithm>
#include "monitors/language/brands/reply_text.h"

namespace vlm {
namespace {

constexpr size_t kGraphicSizeAt = 38, kGraphicSizeDigits = 5;

constexpr Pattern Record(int id, std::string_view bytes, MectecRecord kind) {
  return {id, bytes, 2, EndsWithAction | Removed, kind, id, true};
}

size_t GraphicSize(std::string_view record) {
  return std::max(LeadingNumber(Slice(record, kGraphicSizeAt, kGraphicSizeDigits)), 0);
}

// Returns the length of a text record: a text, its terminating zero and a line break. Records for
// date and time may have a second text instead of the line break.
std::optional<size_t> TextRecordLength(std::string_view data, bool mayHaveTwo) {
  const size_t zero = data.find('\0');
  if (zero == data.npos || data.size() < zero + 3) return std::nullopt;
  if (!mayHaveTwo || data[zero + 2] == '\n') return zero + 3;
  const size_t second = data.find('\0', zero + 4);
  return second == data.npos ? std::nullopt : std::optional(second + 1);
}

}  // namespace

TParseHandlerMectec::TParseHandlerMectec()
    : THookParseHandler({WithoutAction(kJobHeader), WithoutAction(kLabelRecord),
                         WithoutAction(kBrandReport), kJobEnd, Record(200, "TEXT_CMD:", TextRecord),
                         Record(201, "COUNT_TEXT_CMD:", CounterRecord),
                         Record(202, "DATETIME_TEXT_CMD:", DateTimeRecord),
                         Record(203, "BARCODE_CMD:", BarcodeRecord),
                         Record(204, "GRAPHIC_CMD:", GraphicRecord),
                         Record(205, "QUANTITY:", QuantityRecord)}) {}

std::optional<size_t> TParseHandlerMectec::BlockLength(std::string_view data,
                                                       const Pattern& pattern) const {
  switch (pattern.ActionType) {
    case 0:
      return THookParseHandler::BlockLength(data, pattern);
    case QuantityRecord:
      return 22;
    case GraphicRecord:
      if (data.size() < kGraphicSizeAt + kGraphicSizeDigits) return std::nullopt;
      return 52 + GraphicSize(data);
    default:
      return TextRecordLength(data, pattern.ActionType == DateTimeRecord);
  }
}

std::optional<MectecFieldItem> ReadMectecField(int kind, std::string_view record) {
  const auto text = [&](size_t at, size_t longest = std::string_view::npos) {
    return std::string(UpToZero(Slice(record, at, longest)));
  };
  switch (kind) {
    case TextRecord:
      return {{TextRecord, text(9, 20), text(35)}};
    case CounterRecord:
      return {{CounterRecord, text(15, 20), text(41)}};
    case DateTimeRecord: {
      const size_t dataAt = 18 + text(18).size() + 1;
      return {{DateTimeRecord, text(18), text(dataAt, 1) == "\r" ? "" : text(dataAt)}};
    }
    case BarcodeRecord: {
      constexpr size_t kNameAt = 12;
      constexpr std::string_view kKey = " DATA:";
      const size_t at = record.find(kKey, kNameAt);
      if (at >= 50) return std::nullopt;
      return {{BarcodeRecord, text(kNameAt, at - kNameAt), text(at + kKey.size())}};
    }
    case GraphicRecord:
      return {{GraphicRecord, text(12, 16), std::string(Slice(record, 50, GraphicSize(record)))}};
    default:
      return std::nullopt;
  }
}

}  // namespace vlm
