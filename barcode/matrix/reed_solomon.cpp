#include "barcode/matrix/reed_solomon.h"

namespace barq {

GaloisField::GaloisField(unsigned size, unsigned polynomial)
    : FSize(size), FLogarithms(size, 0), FPowers(2 * size, 0) {
  unsigned element = 1;
  for (unsigned exponent = 0; exponent < size - 1; ++exponent) {
    FPowers[exponent] = FPowers[exponent + size - 1] = static_cast<uint16_t>(element);
    FLogarithms[element] = static_cast<uint16_t>(exponent);
    element <<= 1;
    if (element >= size) element ^= polynomial;
  }
}

ReedSolomon::ReedSolomon(const GaloisField& field, size_t checkWords, unsigned firstRoot)
    : FField(field), FGenerator(checkWords, 0) {
  // All coefficients of these polynomials differ from 0, so all of them have a logarithm.
  for (size_t count = 0; count < checkWords; ++count) {
    const uint16_t root = field.Power(firstRoot + static_cast<unsigned>(count));
    for (size_t i = count + 1; i-- > 0;)
      FGenerator[i] ^= field.Multiply(i > 0 ? FGenerator[i - 1] : 1, root);
  }
  for (uint16_t& coefficient : FGenerator) coefficient = field.FLogarithms[coefficient];
}

std::vector<uint16_t> ReedSolomon::CheckWords(std::span<const uint16_t> data) const {
  const size_t count = FGenerator.size();
  // The remainder is not shifted in memory. Instead, its first element moves: it is `remainder[i]`.
  std::vector<uint16_t> remainder(data.size() + count, 0);
  std::copy(data.begin(), data.end(), remainder.begin());
  for (size_t i = 0; i < data.size(); ++i) {
    if (remainder[i] == 0) continue;
    const uint16_t* powers = &FField.FPowers[FField.FLogarithms[remainder[i]]];
    uint16_t* tail = &remainder[i + 1];
#pragma GCC unroll 4
    for (size_t j = 0; j < count; ++j) tail[j] ^= powers[FGenerator[j]];
  }
  remainder.erase(remainder.begin(), remainder.end() - static_cast<ptrdiff_t>(count));
  return remainder;
}

}  // namespace barq
