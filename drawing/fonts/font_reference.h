// The measures of fonts, independent of any device: in units of the grid on which each font is
// designed, and converted to sizes and internal units. Fonts are named as labels store them;
// heights are the font's em in millimetres. For the user interface's thread only.
#pragma once

#include <QString>

#include "drawing/fonts/font_kerning.h"
#include "orvdrawengr_export.h"

namespace orv {

// The measures of one font in design units.
struct ORVDRAWENGR_EXPORT TzelRefFontInfo {
  // See TzelFontRef::CoordinatesFontFactor and GetEMSizedTracking.
  double CoordinatesFactor(double fontHeight) const;
  double EMSizedTracking(double fontHeight, double tracking) const;

  int32_t emSquare = 1;
  int32_t tmHeight = 0;
  int32_t tmAscent = 0;
  int32_t tmDescent = 0;
  int32_t tmInternalLeading = 0;
  int32_t tmExternalLeading = 0;
  int32_t tmAveCharWidth = 0;
  int32_t tmMaxCharWidth = 0;
  int32_t tmWeight = 0;
  int32_t tmItalicAngle = 0;  // tenths of a degree
  uint8_t tmPitchAndFamily = 0;
  QRawFont DesignFont;
  FontKerning Kerning;
};

// The measures of a font scaled to a certain size.
struct TzelFontInfo {
  double tmHeight = 0;
  double tmAscent = 0;
  double tmDescent = 0;
  double tmInternalLeading = 0;
  double tmExternalLeading = 0;
  double tmAveCharWidth = 0;
  double tmMaxCharWidth = 0;
  double tmWeight = 0;
};

// The size of a text in design units. A is the space before the ink of the first character, B the
// width of the ink, and C the space behind the ink of the last one. A and C are negative where the
// ink sticks out.
struct TTextExtent {
  int32_t Height = 0;
  int32_t A = 0;
  int32_t B = 0;
  int32_t C = 0;
};

class ORVDRAWENGR_EXPORT TzelFontRef {
 public:
  // Reads the font at the first call and caches its measures until FreeRefFontList.
  static const TzelRefFontInfo& GetRefFontMetrics(const QString& font);
  static void FreeRefFontList();

  static int32_t GetEMSize(const QString& font) { return GetRefFontMetrics(font).emSquare; }
  static int32_t GetHeight(const QString& font) { return GetRefFontMetrics(font).tmHeight; }
  static int32_t GetAscentPart(const QString& font) { return GetRefFontMetrics(font).tmAscent; }
  static int32_t GetDescentPart(const QString& font) { return GetRefFontMetrics(font).tmDescent; }
  static int32_t GetInternalLeading(const QString& font) {
    return GetRefFontMetrics(font).tmInternalLeading;
  }
  static int32_t GetExternalLeading(const QString& font) {
    return GetRefFontMetrics(font).tmExternalLeading;
  }

  // The number of internal units in a design unit.
  static double CoordinatesFontFactor(const QString& font, double fontHeight);
  // Convert a length in design units: the first to internal units, the second to millimetres.
  static double ConvertToCoordinates(const QString& font, double fontHeight, double value);
  static double ConvertToFontSize(const QString& font, double fontHeight, double value);
  // Converts the tracking (extra space between characters) from millimetres to design units.
  static double GetEMSizedTracking(const QString& font, double fontHeight, double tracking);
  // The height of the font whose digits are `numHeight` high.
  static double GetFontHeightFromNumHeight(const QString& font, double numHeight);

  static TzelFontInfo GetFontMetrics(const QString& font, double fontSize);
  static TzelFontInfo GetFontDeviceMetrics(const QString& font, double fontSize,
                                           double deviceResolution);
  static TzelFontInfo GetNeutralFontMetrics(const QString& font, double fontSize);

  // Whether the font's outlines consist of quadratic curves (TTF) or of cubic ones (OTF).
  static bool IsTTF(const QString& font);
  static bool IsOTF(const QString& font);

  static bool IsKerningAvailable(const QString& font);
  static int32_t GetKerningValue(const QString& font, char16_t firstChar, char16_t nextChar);

  // All fields are 0 for an empty text.
  static TTextExtent GetTextABCExtent(const QString& font, const QString& text);
  static int32_t GetStandardTextWidth(const QString& font, const QString& text) {
    return GetTextABCExtent(font, text).B;
  }
  static int64_t ABCWidthAddition(const TTextExtent& extent) {
    return int64_t{extent.A} + extent.B + extent.C;
  }
};

}  // namespace orv
