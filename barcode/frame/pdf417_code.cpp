#include "barcode/frame/pdf417_code.h"

namespace barq {
namespace {

// Returns the coefficients of the product (x - 3^1) ... (x - 3^degree), highest power first,
// without the leading 1.
std::vector<uint32_t> Generator(size_t degree) {
  std::vector<uint32_t> coefficients(degree, 0);
  uint32_t root = 1;
  for (size_t count = 0; count < degree; ++count) {
    root = root * 3 % kPdf417Codes;
    const uint32_t negated = kPdf417Codes - root;
    for (size_t i = count + 1; i-- > 0;) {
      const uint32_t higher = i > 0 ? coefficients[i - 1] : 1;
      coefficients[i] = (coefficients[i] + higher * negated) % kPdf417Codes;
    }
  }
  return coefficients;
}

}  // namespace

std::vector<uint16_t> Pdf417CheckWords(std::span<const uint16_t> data, size_t count) {
  if (count == 0) return {};
  const std::vector<uint32_t> generator = Generator(count);
  std::vector<uint32_t> remainder(count, 0);
  for (const uint16_t word : data) {
    const uint32_t negated = kPdf417Codes - (word + remainder[0]) % kPdf417Codes;
    for (size_t i = 0; i < count; ++i) {
      const uint32_t next = i + 1 < count ? remainder[i + 1] : 0;
      remainder[i] = (next + negated * generator[i]) % kPdf417Codes;
    }
  }
  std::vector<uint16_t> check(count);
  for (size_t i = 0; i < count; ++i)
    check[i] = static_cast<uint16_t>((kPdf417Codes - remainder[i]) % kPdf417Codes);
  return check;
}

}  // namespace barq
