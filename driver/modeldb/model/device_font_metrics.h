// One face of a device font, as the graphics engine sees it.
#pragma once

#include <array>
#include <cstdint>

namespace thermdrv {

struct DeviceFontMetrics {
  struct Point {
    int32_t x, y;
  };
  struct Panose {
    uint8_t bFamilyType, bSerifStyle, bWeight, bProportion, bContrast, bStrokeVariation, bArmStyle,
        bLetterform, bMidline, bXHeight;
  };

  // Also the family name; the two never differ.
  char16_t FaceName[40];
  int32_t ModelFont;  // index of the font in the model
  uint8_t XExpansion, YExpansion;
  // The Windows character sets of a Unicode font, ended by 1; all 0 for other fonts.
  std::array<uint8_t, 16> CharSets;

  uint8_t jWinCharSet;
  uint8_t jWinPitchAndFamily;
  uint16_t usWinWeight;
  uint32_t flInfo;
  uint16_t fsSelection;
  uint16_t fsType;
  int16_t fwdUnitsPerEm;
  int16_t fwdLowestPPEm;
  int16_t fwdWinAscender, fwdWinDescender;
  int16_t fwdMacAscender, fwdMacDescender, fwdMacLineGap;
  int16_t fwdTypoAscender, fwdTypoDescender, fwdTypoLineGap;
  int16_t fwdAveCharWidth, fwdMaxCharInc;
  int16_t fwdUnderscoreSize, fwdUnderscorePosition;
  int16_t fwdStrikeoutSize, fwdStrikeoutPosition;
  uint8_t chFirstChar, chLastChar, chDefaultChar, chBreakChar;
  char16_t wcFirstChar, wcLastChar, wcDefaultChar, wcBreakChar;
  Point ptlBaseline, ptlAspect, ptlCaret;
  struct {
    int32_t left, top, right, bottom;
  } rclFontBox;
  char achVendId[4];
  int32_t lItalicAngle;
  Panose panose;
};

}  // namespace thermdrv
