// Colours as they are stored: 32 bits with red in the low byte, a reference to a colour of the
// system, or clNone for no colour. They become a QColor only where something is painted.
#pragma once

#include <cstdint>

#include "orvdrawengr_export.h"

class QColor;

namespace orv {

enum class TColor : int32_t {};

// The red, green and blue parts of a colour.
struct TRgb {
  uint8_t R = 0;
  uint8_t G = 0;
  uint8_t B = 0;

  bool operator==(const TRgb&) const = default;
  constexpr operator TColor() const { return TColor{R | G << 8 | B << 16}; }
};

constexpr TColor SystemColor(uint8_t index) {
  return static_cast<TColor>(0xFF000000u | index);
}

inline constexpr TColor clNone{0x1FFFFFFF};
inline constexpr TColor clBlack{0x000000};
inline constexpr TColor clGray{0x808080};
inline constexpr TColor clSilver{0xC0C0C0};
inline constexpr TColor clWhite{0xFFFFFF};
inline constexpr TColor clRed{0x0000FF};
inline constexpr TColor clLime{0x00FF00};
inline constexpr TColor clBlue{0xFF0000};

inline constexpr TColor clScrollBar = SystemColor(0);
inline constexpr TColor clInactiveCaption = SystemColor(3);
inline constexpr TColor clWindow = SystemColor(5);
inline constexpr TColor clWindowFrame = SystemColor(6);
inline constexpr TColor clWindowText = SystemColor(8);
inline constexpr TColor clHighlight = SystemColor(13);
inline constexpr TColor clHighlightText = SystemColor(14);
inline constexpr TColor clBtnFace = SystemColor(15);
inline constexpr TColor clBtnShadow = SystemColor(16);
inline constexpr TColor clGrayText = SystemColor(17);
inline constexpr TColor clBtnText = SystemColor(18);
inline constexpr TColor clBtnHighlight = SystemColor(20);
inline constexpr TColor cl3DDkShadow = SystemColor(21);
inline constexpr TColor cl3DLight = SystemColor(22);

// The red, green and blue parts of a colour, with a reference to a system colour resolved. clNone
// gives white.
ORVDRAWENGR_EXPORT TRgb ColorToRGB(TColor color);

// Returns a transparent colour for clNone.
ORVDRAWENGR_EXPORT QColor ToQColor(TColor color);
ORVDRAWENGR_EXPORT TColor FromQColor(const QColor& color);

}  // namespace orv
