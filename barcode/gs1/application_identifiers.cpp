#include "barcode/gs1/application_identifiers.h"

#include "barcode/frame/data_text.h"

namespace barq {
namespace {

constexpr FieldFormat n(uint8_t length) {
  return {FieldKind::Digits, length};
}
constexpr FieldFormat N(uint8_t length) {
  return {FieldKind::UpToDigits, length};
}
constexpr FieldFormat A(uint8_t length) {
  return {FieldKind::UpToCharacters, length};
}

struct IdentifierRange {
  uint8_t Digits;
  uint16_t First;
  uint16_t Last;
  ElementFormat Format;
};

constexpr IdentifierRange ean128ai[] = {
    {2, 0, 0, {n(18), {}, true}},
    {2, 1, 1, {n(14), {}, true}},
    {2, 2, 2, {n(14)}},
    {2, 10, 10, {A(20)}},
    {2, 11, 13, {n(6)}},
    {2, 15, 15, {n(6)}},
    {2, 17, 17, {n(6)}},
    {2, 20, 20, {n(2)}},
    {2, 21, 21, {A(20)}},
    {2, 22, 22, {A(29)}},
    {2, 23, 23, {N(19)}},
    {2, 30, 30, {N(8)}},
    {2, 37, 37, {N(8)}},
    {2, 90, 99, {A(30)}},
    {3, 240, 241, {A(30)}},
    {3, 250, 251, {A(30)}},
    {3, 253, 253, {n(13), N(17)}},
    {3, 254, 254, {A(20)}},
    {3, 400, 401, {A(30)}},
    {3, 402, 402, {n(17)}},
    {3, 403, 403, {A(30)}},
    {3, 410, 415, {n(13), {}, true}},
    {3, 420, 420, {A(9)}},
    {3, 421, 421, {n(3), A(9)}},
    {3, 422, 422, {n(3)}},
    {3, 423, 423, {n(3), N(12)}},
    {3, 424, 426, {n(3)}},
    {4, 3100, 3169, {n(6)}},
    {4, 3200, 3379, {n(6)}},
    {4, 3400, 3569, {n(6)}},
    {4, 3600, 3699, {n(6)}},
    {4, 3900, 3909, {N(15)}},
    {4, 3910, 3919, {n(3), N(15)}},
    {4, 3920, 3929, {N(15)}},
    {4, 3930, 3939, {n(3), N(15)}},
    {4, 7001, 7001, {n(13)}},
    {4, 7002, 7002, {A(30)}},
    {4, 7003, 7003, {n(10)}},
    {4, 7030, 7039, {n(3), A(27)}},
    {4, 8001, 8001, {n(14)}},
    {4, 8002, 8002, {A(20)}},
    {4, 8003, 8004, {A(30)}},
    {4, 8005, 8005, {n(6)}},
    {4, 8006, 8006, {n(18)}},
    {4, 8007, 8007, {A(30)}},
    {4, 8008, 8008, {n(8), N(4)}},
    {4, 8018, 8018, {n(18)}},
    {4, 8020, 8020, {A(25)}},
    {4, 8100, 8100, {n(6)}},
    {4, 8101, 8101, {n(10)}},
    {4, 8102, 8102, {n(2)}},
};

constexpr ElementFormat kUnknown = {A(30)};

}  // namespace

const ElementFormat* FormatOf(std::u16string_view identifier) {
  const uint32_t number = uni2dw(identifier);
  for (const IdentifierRange& range : ean128ai) {
    if (range.Digits < identifier.size()) continue;
    uint32_t first = range.First;
    uint32_t last = range.Last;
    for (size_t digits = identifier.size(); digits < range.Digits; ++digits) {
      first /= 10;
      last /= 10;
    }
    if (first <= number && number <= last)
      return range.Digits == identifier.size() ? &range.Format : nullptr;
  }
  return &kUnknown;
}

bool HasPredefinedLength(std::u16string_view identifier) {
  const uint32_t start = uni2dw(identifier.substr(0, 2));
  return start <= 4 || (start >= 11 && start <= 20) || (start >= 31 && start <= 36) || start == 41;
}

}  // namespace barq
