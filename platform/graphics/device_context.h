// The graphics engine as a program sees it: open one of the spooler's printers, and draw pages that
// its driver turns into a job.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "orvgraphics_export.h"
#include "platform/graphics/primitives.h"

namespace platform {

struct DRVENABLEDATA;

struct DeviceCaps {
  SIZEL Printable;  // in dots, like the label and the offset
  SIZEL Label;
  POINTL PrintableOffset;
  SIZEL PrintableMicrometers;
  SIZEL DotsPerInch;
  int BitsPerDot = 0;
  std::vector<COLORREF> Inks;  // printed colours, except white
};

// A font of the printer, for text, barcodes or commands.
struct DeviceFontInfo {
  std::u16string Name;
  bool IsBold = false, IsItalic = false, IsFixedPitch = false;
  std::vector<int32_t> Sizes;  // em sizes of its faces in dots; a scalable font has one
};

// A picture. Its pixels are 0xAARRGGBB without premultiplied alpha, or single bits with the
// leftmost pixel in the highest bit.
struct Picture {
  SIZEL Size;
  bool IsBilevel = false;
  COLORREF BilevelColors[2] = {kBlack, kWhite};
  // Rows from the top, each padded to 32 bits. The engine holds them until the page is sent.
  std::shared_ptr<const uint8_t> Rows;
};

struct Brush {
  COLORREF Color = kBlack;
  uint8_t Alpha = 255;
  // Replaces the colour. It is repeated without scaling, beginning at the page's corner.
  std::optional<Picture> Pattern = {};
  Rop2 Mix = R2_COPYPEN;
};

struct Pen {
  Brush Ink;
  LINEATTRS Line = {};
  XFORMOBJ Transform = {};  // applied to the width and the dashes; paths are always in dots
};

struct FilledPath {
  PATHOBJ Path;
  FillRule Rule = FP_ALTERNATEMODE;
};

struct TextFont {
  std::u16string Name;
  float EmHeight = 0;  // in dots
  float EmWidth = 0;
  int QuarterTurns = 0;  // counter-clockwise

  bool operator==(const TextFont&) const = default;
};

struct Text {
  std::u16string Characters;
  TextFont Font;
  POINTL Origin;  // beginning of the baseline
  COLORREF Color = kBlack;
  PATHOBJ Outlines = {};  // drawn if the printer does not print the text itself
};

// A device context must not be used by several threads at the same time. Functions that return
// false set the last error of the thread to a result code. Drawing functions are only passed to the
// driver in EndPage and Escape, which report their errors.
class ORVGRAPHICS_EXPORT DeviceContext {
 public:
  using DriverEntry = bool (*)(uint32_t, uint32_t, DRVENABLEDATA*);

  // Returns null if it fails. If `devMode` is incomplete, the printer's default settings are used.
  // `driver` replaces the library of the printer's driver.
  static std::unique_ptr<DeviceContext> Open(const std::u16string& printerName,
                                             std::span<const uint8_t> devMode = {},
                                             DriverEntry driver = nullptr);
  // Discards a document that was not ended.
  ~DeviceContext();

  const DeviceCaps& Caps() const;
  // Returns the DEVMODE that was passed to the driver.
  std::span<const uint8_t> DevMode() const;
  // Changes the settings. This is possible outside a document and between its pages. If it fails,
  // the old settings remain.
  bool Reset(std::span<const uint8_t> devMode);

  const std::vector<DeviceFontInfo>& Fonts() const;
  // Returns whether the printer has the font. Letter case does not matter.
  bool HasFont(std::u16string_view name) const;
  // The text's width in dots. Returns nullopt when the font is not the printer's or lacks a
  // character.
  std::optional<int32_t> TextWidth(const TextFont& font, std::u16string_view characters) const;

  // Starts a job and returns its number in the spooler, or 0 if it fails.
  uint32_t StartDoc(const std::u16string& name);
  // If StartPage, EndPage or EndDoc fails, the job is discarded.
  bool StartPage();
  bool EndPage();
  bool EndDoc();
  void AbortDoc();

  // Returns the driver's answer, or -1 if it does not support the escape or refuses it.
  int32_t Escape(uint32_t escape, std::span<const uint8_t> input, std::span<uint8_t> output = {});

  // Limits the drawing calls that follow to the overlap of these areas. Each page begins unclipped.
  void SetClip(std::span<const FilledPath> areas);

  // Outside a page the drawing calls do nothing.
  void FillRect(const RECTL& rect, const Brush& brush);
  void FillPath(FilledPath area, const Brush& brush);
  void StrokePath(PATHOBJ path, const Pen& pen);
  // The pen's Mix is also used for the brush.
  void StrokeAndFillPath(FilledPath area, const Pen& pen, const Brush& brush);
  // Stretches the picture to the target. Transparent pixels do not change the page.
  void DrawPicture(const RECTL& target, const Picture& picture, Rop2 mix = R2_COPYPEN);
  void DrawText(Text text);

 private:
  struct State;
  explicit DeviceContext(std::unique_ptr<State> state);

  std::unique_ptr<State> FState;
};

}  // namespace platform
