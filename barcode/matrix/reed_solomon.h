// Reed-Solomon check words over a field of 2^m elements, for every matrix symbology.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <vector>

namespace barq {

// Multiplication by tables of logarithms; the primitive element is 2.
class GaloisField {
 public:
  GaloisField(unsigned size, unsigned polynomial);

  uint16_t Power(unsigned exponent) const { return FPowers[exponent % (FSize - 1)]; }
  uint16_t Multiply(uint16_t a, uint16_t b) const {
    return a && b ? FPowers[FLogarithms[a] + FLogarithms[b]] : 0;
  }

 private:
  friend class ReedSolomon;

  unsigned FSize;
  std::vector<uint16_t> FLogarithms;
  std::vector<uint16_t> FPowers;  // twice over: the sum of two logarithms needs no reduction
};

class ReedSolomon {
 public:
  // The generator polynomial has `checkWords` roots, consecutive powers of 2 from `firstRoot` on.
  ReedSolomon(const GaloisField& field, size_t checkWords, unsigned firstRoot);

  std::vector<uint16_t> CheckWords(std::span<const uint16_t> data) const;

 private:
  const GaloisField& FField;
  std::vector<uint16_t> FGenerator;  // logarithms, highest power first, without the leading 1
};

}  // namespace barq
