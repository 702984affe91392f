#include "driver/render/symbologies/densities.h"

#include <algorithm>
#include <utility>

#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

constexpr std::pair<int32_t, BarRatio> kFixedRatios[] = {
    {1, {1, 3}}, {2, {1, 2}}, {3, {2, 5}}, {9, {3, 7}}};

constexpr Density kRetailAt203[] = {{2, 2, 2}, {2, 3, 4}};
constexpr Density kInterleavedAt203[] = {{3, 1, 12}, {9, 1, 8}, {2, 2, 13}, {1, 2, 11},
                                         {3, 2, 6},  {2, 3, 9}, {1, 3, 7},  {3, 3, 4},
                                         {1, 4, 5},  {3, 6, 2}, {1, 7, 3},  {1, 21, 1}};
constexpr Density kCode39At203[] = {{1, 1, 12}, {3, 1, 7},  {1, 2, 6}, {3, 2, 3},
                                    {1, 3, 4},  {2, 4, 11}, {3, 4, 2}, {3, 5, 11}};
constexpr Density kCodabarAt203[] = {{3, 1, 8}, {2, 2, 9}, {1, 2, 7}, {3, 2, 4},
                                     {3, 3, 3}, {2, 4, 5}, {1, 8, 2}};
constexpr Density kCode128At203[] = {{1, 2, 8}, {1, 3, 6}, {1, 4, 4}, {1, 5, 20}};
constexpr Density kCode93At203[] = {{1, 2, 10}, {1, 3, 7}, {1, 4, 5}, {1, 5, 4}, {1, 6, 3}};
constexpr Density kMsiAt203[] = {{3, 1, 7}, {2, 3, 5}, {2, 4, 4}};
constexpr Density kPdf417At203[] = {{2, 2, 1}, {4, 2, 2}, {6, 2, 3}, {3, 3, 4}, {6, 3, 5},
                                    {9, 3, 6}, {4, 4, 7}, {8, 4, 8}, {12, 4, 9}};

constexpr Density kRetailFiner[] = {{2, 3, 2}, {2, 4, 4}};
constexpr Density kInterleavedFiner[] = {{9, 2, 12}, {2, 3, 13}, {3, 2, 8}, {3, 3, 6},  {3, 9, 2},
                                         {1, 3, 11}, {1, 4, 7},  {1, 6, 5}, {1, 10, 3}, {1, 31, 1}};
constexpr Density kCode39Finer[] = {{9, 1, 7}, {1, 2, 12}, {1, 3, 6}, {3, 3, 3},
                                    {1, 4, 4}, {9, 4, 2},  {2, 6, 11}};
constexpr Density kCodabarFiner[] = {{9, 1, 8}, {2, 3, 9}, {1, 3, 7},
                                     {3, 3, 4}, {2, 6, 5}, {1, 12, 2}};
constexpr Density kCode128Finer[] = {{1, 3, 8}, {1, 4, 6}, {1, 6, 4}, {1, 8, 20}};
constexpr Density kCode93Finer[] = {{1, 3, 10}, {1, 4, 7}, {1, 6, 5}, {1, 7, 4}, {1, 9, 3}};
constexpr Density kMsiFiner[] = {{9, 1, 7}, {2, 4, 5}, {2, 6, 4}};
constexpr Density kPdf417Finer[] = {{3, 3, 1},  {6, 3, 2}, {9, 3, 3},  {4, 4, 4}, {9, 4, 5},
                                    {12, 4, 6}, {6, 6, 7}, {12, 6, 8}, {18, 6, 9}};

constexpr Density kPostnet[] = {{2, 10, 0}};
constexpr Density kQr[] = {{2, 1, 0}};

constexpr struct {
  int32_t Type;
  std::span<const Density> At203Dpi, Finer;
} kMonarchRatioTable[] = {
    {"EAN13"_barcode, kRetailAt203, kRetailFiner},
    {"I2OF5"_barcode, kInterleavedAt203, kInterleavedFiner},
    {"CODE39"_barcode, kCode39At203, kCode39Finer},
    {"EXTCODE39"_barcode, kCode39At203, kCode39Finer},
    {"CODABAR"_barcode, kCodabarAt203, kCodabarFiner},
    {"CODE128"_barcode, kCode128At203, kCode128Finer},
    {"CODE93"_barcode, kCode93At203, kCode93Finer},
    {"MSI"_barcode, kMsiAt203, kMsiFiner},
    {"PDF417"_barcode, kPdf417At203, kPdf417Finer},
    {"QR"_barcode, kQr, kQr},
};

}  // namespace

std::optional<BarRatio> FixedRatio(int32_t ratioCode) {
  for (const auto& [code, ratio] : kFixedRatios)
    if (code == ratioCode) return ratio;
  return std::nullopt;
}

std::span<const Density> DensitiesOf(int32_t type, int32_t dpi) {
  if (IsPostnet(type)) return kPostnet;
  if (IsEanOrUpc(WithoutAddOn(type))) type = "EAN13"_barcode;
  for (const auto& row : kMonarchRatioTable)
    if (row.Type == type) return dpi == 203 ? row.At203Dpi : row.Finer;
  return {};
}

int32_t LookupMonarchRatio(int32_t type, int32_t narrow, int32_t ratioCode, int32_t wide,
                           int32_t dpi) {
  constexpr int32_t kMaxiCodeDensity = 7;
  if (type == "MAXICODE"_barcode) return kMaxiCodeDensity;
  if (wide != kRatioCodeIsGiven) {
    const auto* fixed =
        std::ranges::find(kFixedRatios, wide, [](const auto& entry) { return entry.second.Wide; });
    if (fixed == std::end(kFixedRatios)) return 0;
    ratioCode = fixed->first;
  }
  const std::span<const Density> densities = DensitiesOf(type, dpi);
  for (const Density& density : densities)
    if (density.RatioCode == ratioCode && density.Narrow == static_cast<uint8_t>(narrow))
      return density.Code;
  return densities.empty() ? 0 : densities.front().Code;
}

}  // namespace thermdrv
