#include "barcode/matrix/datamatrix/input_values.h"

#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"

namespace barq::datamatrix {
namespace {

void PutEci(std::vector<uint16_t>& values, uint32_t number) {
  values.push_back(kEci);
  const auto put = [&](uint32_t value) { values.push_back(static_cast<uint16_t>(value)); };
  if (number <= 126) {
    put(number + 1);
  } else if (number <= 16'382) {
    put((number - 127) / 254 + 128);
    put((number - 127) % 254 + 1);
  } else if (number <= 999'999) {
    const uint32_t rest = number - 16'383;
    put(rest / 64'516 + 192);
    put(rest / 254 % 254 + 1);
    put(rest % 254 + 1);
  } else {
    throw EncodeError{};
  }
}

// Appends the symbol's position, the symbol count and the two halves of the file's identifier.
void PutStructuredAppend(std::vector<uint16_t>& values, std::u16string_view data) {
  const auto numberAt = [&](size_t offset) {
    return offset < data.size() ? uni2dw(data.substr(offset)) : 0;
  };
  const uint32_t position = numberAt(1);
  const uint32_t count = numberAt(4);
  values.push_back(kStructuredAppend);
  values.push_back(static_cast<uint8_t>((position - 1) * 16 + 17 - count));
  values.push_back(static_cast<uint8_t>(numberAt(7)));
  values.push_back(static_cast<uint8_t>(numberAt(11)));
}

}  // namespace

std::vector<uint16_t> ValuesOf(std::u16string_view data) {
  std::vector<uint16_t> values;
  values.reserve(data.size() + 1 + kValuesPastEnd);
  for (size_t i = 0; i < data.size(); ++i) {
    const char16_t unit = data[i];
    switch (unit) {
      case barq::kFnc1:
        values.push_back(kFnc1);
        break;
      case barq::kEci:
        PutEci(values, uni2dw(data.substr(i + 1)));
        i += 7;
        break;
      case kAppend:
        if (i > 0) throw EncodeError{};
        PutStructuredAppend(values, data);
        i += 14;
        break;
      case barq::kReaderProgramming:
      case barq::kMacro05:
      case barq::kMacro06:
        if (i > 0) throw EncodeError{};
        values.push_back(unit == barq::kReaderProgramming ? kReaderProgramming
                         : unit == barq::kMacro05         ? kMacro05
                                                          : kMacro06);
        break;
      default:
        if (unit >= kNul && unit <= kNul + 0x1F)
          values.push_back(unit - kNul);
        else if (IsRawByte(unit))
          values.push_back(unit & 0xFF);
        else if (unit <= 0xFF)
          values.push_back(unit);
        else
          throw EncodeError{};
    }
    if (values.size() > kMaxValues) throw EncodeError{};
  }
  values.push_back(kEndOfData);
  values.resize(values.size() + kValuesPastEnd, 0);
  return values;
}

}  // namespace barq::datamatrix
