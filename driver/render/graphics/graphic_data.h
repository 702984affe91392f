// What the job's settings say about graphics, and how their bytes get into it.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// No page is longer, in dots. Positions come from label programs, and some printers are sent a
// command for each row above a picture.
inline constexpr int kFarthestPosition = 1 << 17;

// Many printers take no more bytes of one picture.
inline constexpr size_t kPictureByteLimit = 64000;

inline GraphicFormat GraphicFormatOf(DriverPdev& pdev) {
  return GraphicFormat(pdev.Param("NativeGrSupport"_param));
}

// Eight dots without ink.
inline uint8_t BlankByte(DriverPdev& pdev) {
  return pdev.Param("InvertGr"_param) == 1 ? 0x00 : 0xFF;
}

inline bool IsTypeBetween(const DriverPdev& pdev, int32_t first, int32_t last) {
  return pdev.PrinterType() >= first && pdev.PrinterType() <= last;
}

// These printers can be set to take PCX pictures in place of their own lines.
inline bool IsSwitchedToPcx(DriverPdev& pdev) {
  return IsTypeBetween(pdev, 1, 15) && pdev.Param("Switch10"_param);
}

// The printer finds the end of a picture by the words that follow it.
inline bool EndsPicturesByWords(const DriverPdev& pdev) {
  return pdev.PrinterType() == 850;
}

// The printer's memory holds a picture as runs of bits, whatever it was sent as.
inline bool StoresPicturesAsRuns(const DriverPdev& pdev) {
  return IsTypeBetween(pdev, 100, 109);
}

// In hexadecimal when the job is a text file.
void WriteGraphicBytes(DriverPdev& pdev, std::string_view bytes);

struct PcxGraphic {
  std::string Bytes;
  int32_t Size = 0;  // in the printer's commands and in its memory
};

// Without the blank rows at the bottom; empty when nothing is left.
PcxGraphic EncodePcxGraphic(DriverPdev& pdev, const BitRows& picture);

// A PCX picture of all the rows, as this printer can take it.
std::string EncodePcxFor(DriverPdev& pdev, const BitRows& picture, bool bottomUp = false);

// The slot of the command for a row inside the page.
int SelectGraphicLineSlot(DriverPdev& pdev);

// Counts an element of the page or of its overlay.
inline void CountElement(DriverPdev& pdev) {
  ++(pdev.PageState == PageStage::FixedRaster ? pdev.OverlayElementCount : pdev.PageElementCount);
}

inline void SetGraphicArea(DriverPdev& pdev, int x, int y, int width, int height) {
  pdev.SetParams(
      {{"x"_param, x}, {"y"_param, y}, {"width"_param, width}, {"height"_param, height}});
}

inline void SetPlaneAndSide(DriverPdev& pdev) {
  pdev.SetParams({{"Color"_param, pdev.ColorPlane}, {"Side"_param, pdev.Side}});
}

// Where the printer stores the graphic.
inline void SetGraphicName(DriverPdev& pdev, int32_t number) {
  pdev.SetParams({{"MCID"_param, pdev.Param("DefaultModule"_param)}, {"ID"_param, number}});
}

}  // namespace thermdrv
