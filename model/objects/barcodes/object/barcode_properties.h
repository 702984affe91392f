// The lines with which barcodes publish their options, which the inspector shows under "Barcode".
#pragma once

#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/outlines/self_layout.h"
#include "model/objects/outlines/verifier_property.h"

namespace orv {

template <auto Getter, auto Setter = nullptr>
constexpr TPublishedProperty BarcodeOption(const char* name, const char* typeName,
                                           std::span<const char* const> members = {}) {
  return Publish<Getter, Setter>(name, typeName, N_("Barcode"), members);
}
template <auto Getter, auto Setter>
constexpr TPublishedProperty BarcodeFlag(const char* name) {
  return BarcodeOption<Getter, Setter>(name, "Boolean", kBooleanNames);
}

inline constexpr auto kNarrowElementProperty =
    BarcodeOption<&TzelBarcode::GetNarrowElement, &TzelBarcode::SetNarrowElement>("NarrowElement",
                                                                                  "Single");
inline constexpr auto kRatioProperty =
    BarcodeOption<&TzelBarcode::GetRatio, &TzelBarcode::SetRatio>("Ratio", "Single");
inline constexpr auto kBarsProperty =
    BarcodeFlag<&TzelBarcode::GetBars, &TzelBarcode::SetBars>("Bars");
inline constexpr auto kUpBarProperty =
    BarcodeFlag<&TzelBarcode::GetUpBar, &TzelBarcode::SetUpBar>("UpBar");
inline constexpr auto kDownBarProperty =
    BarcodeFlag<&TzelBarcode::GetDownBar, &TzelBarcode::SetDownBar>("DownBar");
template <typename T>
inline constexpr auto kXHRIProperty = BarcodeFlag<&T::XHRI, &T::SetXHRI>("XHRI");

inline constexpr auto kVerifierProperty = VerifierProperty("Barcode");

// The table of a symbology's class.
template <typename Barcode, const TPublishedProperty&... Own>
const TPropertyTable& BarcodeTable(const TPropertyTable& base) {
  static const std::array<TPublishedProperty, sizeof...(Own)> kProperties{Own...};
  static const TPropertyTable kTable{Barcode::kClass.Name, kProperties, &base};
  return kTable;
}

template <typename Barcode>
ShapePtr MakeBarcode() {
  return MakeShape<Barcode>();
}

}  // namespace orv
