#include "driver/ui/fonts/symbologies.h"

#include <algorithm>

namespace thermui {
namespace {

constexpr struct {
  int Type;
  const char16_t* Name;
} kNames[] = {
    {1, u"EAN13"},
    {2, u"EAN8"},
    {3, u"UPC A"},
    {4, u"UPC E"},
    {5, u"I2OF5"},
    {6, u"CODE39"},
    {7, u"CODE128A"},
    {8, u"CODE128B"},
    {9, u"CODE128C"},
    {10, u"CODABAR"},
    {11, u"CODE128"},
    {12, u"UCC128"},
    {13, u"POSTNET32"},
    {14, u"POSTNET37"},
    {15, u"POSTNET52"},
    {16, u"POSTNET62(10)"},
    {17, u"BOOKLAND"},
    {18, u"DISTRIBUTION"},
    {19, u"CODE93"},
    {20, u"NG EAN13"},
    {21, u"NG EAN8"},
    {22, u"PDF417"},
    {23, u"BC412"},
    {24, u"DATAMATRIX"},
    {25, u"MAXICODE"},
    {26, u"EAN128"},
    {27, u"AZTEC"},
    {28, u"QR"},
    {29, u"SSCC"},
    {30, u"MSI"},
    {31, u"CODABLOCK"},
    {32, u"PHARMACODE"},
    {33, u"CODE39 EXT"},
    {34, u"EAN14"},
    {35, u"KIX"},
    {36, u"ITF14"},
    {37, u"2D Pharmacode"},
    {38, u"CODE32"},
    {39, u"EAN13+2"},
    {40, u"EAN13+5"},
    {41, u"EAN8+2"},
    {42, u"EAN8+5"},
    {43, u"UPC A+2"},
    {44, u"UPC A+5"},
    {45, u"UPC E+2"},
    {46, u"UPC E+5"},
    {47, u"ITF16"},
    {48, u"MICRO PDF"},
    {49, u"RSS"},
    {50, u"BOOKLAND 5"},
    {51, u"BOOKLAND 2"},
    {52, u"CODE39 TriOptic"},
    {53, u"DATAMATRIX COLOR"},
    {56, u"MICRO QR"},
    {57, u"USD-5 Dot"},
    {58, u"LEB"},
    {59, u"RM4SCC"},
    {61, u"DUN14"},
    {69, u"POSTNET62"},
    {70, u"IMB"},
    {74, u"CODE128 AUTO A"},
};

int32_t Rounded(double value) {
  return static_cast<int32_t>(std::clamp<double>(value + 0.5, 0, INT32_MAX));
}

}  // namespace

std::u16string SymbologyName(const PrinterModel& model, int type) {
  if (type == 17 && model.Capabilities["PrinterType"_param] == 970) return u"EAN/UPC Ext";
  for (const auto& row : kNames)
    if (row.Type == type) return row.Name;
  return {};
}

std::vector<int32_t> RatiosOf(int32_t ratioKind) {
  if (ratioKind == 1) return {0x01030103};
  if (ratioKind == 2) return {0x01020102};
  if (ratioKind < 4 || ratioKind > 7) return {0x02050205};
  std::vector<int32_t> ratios = {0x01020102, 0x01030103, 0x02050205, 0x03080308,
                                 0x050D050D, 0x040B040B, 0x03070307, kVariableRatio};
  if (ratioKind == 4) ratios.resize(3);
  if (ratioKind == 7) ratios.pop_back();
  return ratios;
}

int MicroPdfRows(int dataColumns, int rows) {
  static const std::vector<int> kAllowed[] = {{11, 14, 17, 20, 24, 28},
                                              {8, 11, 14, 17, 20, 23, 26},
                                              {6, 8, 10, 12, 15, 20, 26, 32, 38, 44},
                                              {4, 6, 8, 10, 12, 15, 20, 26, 32, 38, 44}};
  if (dataColumns < 1 || dataColumns > std::ssize(kAllowed)) return rows;  // the printer chooses
  const std::vector<int>& allowed = kAllowed[dataColumns - 1];
  return std::ranges::count(allowed, rows) > 0 ? rows : allowed.front();
}

std::vector<int32_t> DataMatrixSizes(int ecc, bool onlyStandardSquares) {
  std::vector<int32_t> sizes = {0};
  const auto add = [&](int columns, int rows) { sizes.push_back(columns << 16 | rows); };
  if (onlyStandardSquares) {
    for (const int side : {10, 12, 14, 16, 18, 20, 22, 24, 26,  32,  36,  40,
                           44, 48, 52, 64, 72, 80, 88, 96, 104, 120, 132, 144})
      add(side, side);
  } else {
    const int first = ecc == 200                ? 10
                      : ecc == 140              ? 17
                      : ecc == 80 || ecc == 100 ? 13
                      : ecc == 50               ? 11
                                                : 9;
    for (int side = first; side <= (ecc == 200 ? 144 : 49); side += 2) add(side, side);
  }
  constexpr int kRectangles[][2] = {{18, 8}, {32, 8}, {26, 12}, {36, 12}, {36, 16}, {48, 16}};
  if (ecc == 200)
    for (const auto& [columns, rows] : kRectangles) add(columns, rows);
  return sizes;
}

int32_t DotsToLength(int32_t dots, int32_t resolution) {
  return Rounded(static_cast<double>(dots) / std::max(resolution, 1) * 254);
}

int32_t LengthToDots(int32_t tenths, int32_t resolution) {
  return Rounded(resolution * (tenths / 254.0));
}

}  // namespace thermui
