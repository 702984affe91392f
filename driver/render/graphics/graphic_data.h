// Provides the job's settings for graphics, and writes graphic data to the job.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// The largest position on a page, in dots. Positions come from label programs, and some printers
// get a command for each row above a picture, so this limits the output.
inline constexpr int kFarthestPosition = 1 << 17;

// The most bytes that many printers accept for one picture.
inline constexpr size_t kPictureByteLimit = 64000;

inline GraphicFormat GraphicFormatOf(DriverPdev& pdev) {
  return GraphicFormat(pdev.Param("NativeGrSupport"_param));
}

// Returns the byte for eight dots without ink.
inline uint8_t BlankByte(DriverPdev& pdev) {
  return pdev.Param("InvertGr"_param) == 1 ? 0x00 : 0xFF;
}

inline bool IsTypeBetween(const DriverPdev& pdev, int32_t first, int32_t last) {
  return pdev.PrinterType() >= first && pdev.PrinterType() <= last;
}

// Returns whether the printer is configured for PCX pictures, instead of a command for each row.
inline bool IsSwitchedToPcx(DriverPdev& pdev) {
  return IsTypeBetween(pdev, 1, 15) && pdev.Param("Switch10"_param);
}

// Returns whether the printer recognises the end of a picture by the keywords behind it.
inline bool EndsPicturesByWords(const DriverPdev& pdev) {
  return pdev.PrinterType() == 850;
}

// Returns whether the printer stores pictures as runs of bits, independent of the format in which
// they are sent.
inline bool StoresPicturesAsRuns(const DriverPdev& pdev) {
  return IsTypeBetween(pdev, 100, 109);
}

// Writes graphic data, as hexadecimal digits when the job is a text file.
void WriteGraphicBytes(DriverPdev& pdev, std::string_view bytes);

struct PcxGraphic {
  std::string Bytes;
  int32_t Size = 0;  // its size in commands, and in the printer's memory
};

// Encodes a picture as PCX without the blank rows at its bottom; empty when the picture is blank.
PcxGraphic EncodePcxGraphic(DriverPdev& pdev, const BitRows& picture);

// Encodes all rows as PCX, adapted to what this printer accepts.
std::string EncodePcxFor(DriverPdev& pdev, const BitRows& picture, bool bottomUp = false);

// The slot of the command that sends one row of a picture inside the page.
int SelectGraphicLineSlot(DriverPdev& pdev);

// Counts another element of the page or of its overlay.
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

// Sets the parameters for the name under which the printer stores the graphic.
inline void SetGraphicName(DriverPdev& pdev, int32_t number) {
  pdev.SetParams({{"MCID"_param, pdev.Param("DefaultModule"_param)}, {"ID"_param, number}});
}

}  // namespace thermdrv
