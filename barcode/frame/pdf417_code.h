// The code that PDF417, MicroPDF417 and the composite components are written in: codewords 0 to
// 928, their patterns (kPdf417Codewords in symbology_tables.h) and their error correction.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace barq {

inline constexpr int kPdf417Codes = 929;

// The Reed-Solomon check codewords over GF(929), in the order in which they follow the data.
std::vector<uint16_t> Pdf417CheckWords(std::span<const uint16_t> data, size_t count);

}  // namespace barq
