// The graphics engine as a printer driver sees it: the entry points that the engine calls, and the
// services that the driver calls back. One thread at a time uses a device context. Entry points
// must not throw (see platform/entry_point.h); those that fail leave the thread's last error.
// Pointers are never null unless a comment says so, and hold for the call only.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "orvgraphics_export.h"
#include "platform/devmode.h"
#include "platform/graphics/primitives.h"
#include "platform/types.h"

namespace platform {

using DHPDEV = void*;  // the driver's record of a device context
struct EngineDevice;
using HDEV = EngineDevice*;  // the engine's data of the device
struct EnginePalette;
using HPALETTE = EnginePalette*;

// ---- Properties of a device

enum HalftonePattern : uint32_t {
  HT_PATSIZE_6x6_M = 5,       // clustered dots
  HT_PATSIZE_8x8 = 6,         // dispersed dots in a regular pattern
  HT_PATSIZE_SUPERCELL = 16,  // dispersed dots without a visible pattern
};

struct GDIINFO {
  uint32_t ulTechnology = 0;
  int32_t ulHorzSize = 0, ulVertSize = 0;  // printable area: millimetres, micrometres when negative
  int32_t ulHorzRes = 0, ulVertRes = 0;    // the printable area in dots
  uint32_t cBitsPixel = 0, cPlanes = 0, ulNumColors = 0;
  uint32_t flRaster = 0, flTextCaps = 0;
  int32_t ulLogPixelsX = 0, ulLogPixelsY = 0;
  int32_t ulAspectX = 0, ulAspectY = 0, ulAspectXY = 0;
  POINTL ptlPhysOffset;  // offset of the printable area on the label
  SIZEL szlPhysSize;     // size of the label
  uint32_t ulHTPatternSize = HT_PATSIZE_6x6_M;
};

enum BitmapFormat : uint32_t {
  BMF_1BPP = 1,
  BMF_4BPP = 2,
  BMF_8BPP = 3,
  BMF_16BPP = 4,
  BMF_24BPP = 5,
  BMF_32BPP = 6,  // 0xAARRGGBB, not premultiplied
};

struct LOGFONTW {
  int32_t lfHeight = 0;  // negative: the em in dots
  int32_t lfWeight = 0;
  uint8_t lfPitchAndFamily = 0;
  std::u16string lfFaceName;
};

struct DEVINFO {
  uint32_t flGraphicsCaps = 0;
  LOGFONTW lfDefaultFont, lfAnsiVarFont, lfAnsiFixFont;
  uint32_t cFonts = 0;  // number of faces, which are numbered from 1
  BitmapFormat iDitherFormat = BMF_1BPP;
  uint16_t cxDither = 0, cyDither = 0;
  HPALETTE hpalDefault = nullptr;  // colours of the band; the driver deletes it
};

// ---- Parameters of drawing calls

enum BitmapFlag : uint16_t { BMF_TOPDOWN = 0x1 };

// Rows run from the top and are padded to 32 bits; the leftmost dot is in the highest bits.
struct SURFOBJ {
  DHPDEV dhpdev = nullptr;  // these two are set by EngAssociateSurface
  HDEV hdev = nullptr;
  SIZEL sizlBitmap;
  BitmapFormat iBitmapFormat = BMF_1BPP;
  uint16_t fjBitmap = BMF_TOPDOWN;
  uint8_t* pvBits = nullptr;
  size_t cjBits = 0;
  int32_t lDelta = 0;  // bytes per row
};

// The colours of a source's pixel values; empty for a source without a palette.
struct XLATEOBJ {
  std::span<const COLORREF> pulXlate;
};

enum ClipComplexity : uint8_t { DC_TRIVIAL = 0, DC_RECT = 1, DC_COMPLEX = 3 };

struct CLIPOBJ {
  ClipComplexity iDComplexity = DC_TRIVIAL;  // trivial: the call is completely inside the clip
  RECTL rclBounds;
  // The rectangles do not overlap, and are sorted by their top and then their left edge. Those in
  // the same row have the same top and bottom.
  std::span<const RECTL> Rects;
};

inline constexpr uint32_t kNotSolid = 0xFFFFFFFF;

struct BRUSHOBJ {
  uint32_t iSolidColor = kNotSolid;  // an index of the band's palette
  // The tile that a brush without a solid colour repeats from the page's corner. Its pixels are
  // indexes of the band's palette, or BMF_32BPP.
  const SURFOBJ* Pattern = nullptr;
  std::vector<uint8_t> Rbrush;  // see BRUSHOBJ_pvAllocRbrush
};

// A Rop2 for the foreground in the low byte and one for the background above it.
using MIX = uint32_t;
constexpr MIX MixOf(Rop2 rop) {
  return MIX(rop) * 0x0101;
}

// The low byte is a truth table whose bit 4 P + 2 S + D is the result for pattern, source and
// destination. The engine repeats it in the byte above.
using ROP4 = uint32_t;

enum StretchMode : uint32_t {
  COLORONCOLOR = 3,  // each dot takes the nearest colour of the palette
  HALFTONE = 4,
};

enum DitherMode : uint32_t { DM_DEFAULT = 1, DM_MONOCHROME = 2 };
enum DitherResult : int32_t { DCR_SOLID = 0, DCR_DRIVER = 1, DCR_HALFTONE = 2 };
// Eight rows of four bytes in the band's format.
using DitherPattern = std::span<uint8_t, 32>;

// The hatch number of a pattern brush; 0 to 5 would be standard hatches.
inline constexpr uint32_t kNoHatch = 0xFFFFFFFF;

// ---- Device fonts

using HGLYPH = uint32_t;

struct WCRUN {
  char16_t wcLow = 0;
  uint16_t cGlyphs = 0;
  std::vector<HGLYPH> phg;  // if it is empty, the handle of each glyph is its character
};

struct FD_GLYPHSET {
  uint32_t cGlyphsSupported = 0;
  std::vector<WCRUN> awcrun;  // ascending
};

// The metrics of a face at scale 1, in dots.
struct IFIMETRICS {
  std::u16string FaceName;
  uint32_t flInfo = 0;
  uint16_t usWinWeight = 0, fsSelection = 0;
  uint8_t jWinCharSet = 0, jWinPitchAndFamily = 0;
  int16_t fwdUnitsPerEm = 0, fwdWinAscender = 0, fwdWinDescender = 0;
  int16_t fwdAveCharWidth = 0, fwdMaxCharInc = 0;
  char16_t wcDefaultChar = 0;
};

enum FontType : uint32_t { DEVICE_FONTTYPE = 0x2 };

struct FONTOBJ {
  uint32_t iFace = 0;  // 0 if this is not a device font
  uint32_t flFontType = 0;
  XFORMOBJ Xform;                         // from the face's dots to the page's
  const FD_GLYPHSET* GlyphSet = nullptr;  // null if this is not a device font
};

struct GLYPHPOS {
  HGLYPH hg = 0;
  POINTL ptl;  // on the baseline
};

enum StringFlag : uint32_t {
  SO_FLAG_DEFAULT_PLACEMENT = 0x1,  // glyphs are placed according to their own widths
  SO_GLYPHINDEX_TEXTOUT = 0x800,    // pwszOrg holds glyph handles
};

struct STROBJ {
  uint32_t flAccel = 0;  // StringFlag
  std::span<const GLYPHPOS> pgp;
  std::u16string_view pwszOrg;        // a character for each glyph
  const PATHOBJ* Outlines = nullptr;  // outlines for EngTextOut; can be null for a device font
};

struct POINTE {
  float x = 0, y = 0;
};

struct GLYPHDATA {
  HGLYPH hg = 0;
  FIX fxD = 0, fxA = 0, fxAB = 0, fxInkTop = 0, fxInkBottom = 0;
  POINTFIX ptqD;  // the advance on the page
};

struct FD_DEVICEMETRICS {
  uint32_t flRealizedType = 0;
  POINTE pteBase, pteSide;
  int32_t lD = 0;
  FIX fxMaxAscender = 0, fxMaxDescender = 0;
  POINTL ptlUnderline1, ptlStrikeOut, ptlULThickness, ptlSOThickness;
  int32_t cxMax = 0, cyMax = 0, cjGlyphMax = 0;
  XFORMOBJ fdxQuantized;
  int32_t lNonLinearExtLeading = 0, lNonLinearIntLeading = 0;
};

enum FontTreeMode : uint32_t { QFT_KERNPAIRS = 2, QFT_GLYPHSET = 3 };
enum FontDataMode : uint32_t { QFD_GLYPHANDBITMAP = 1, QFD_MAXEXTENTS = 3 };
enum AdvanceWidthMode : uint32_t { QAW_GETWIDTHS = 0, QAW_GETEASYWIDTHS = 1 };
inline constexpr int32_t FD_ERROR = -1;
inline constexpr int32_t FO_GLYPHBITS = 1;

// ---- Entry points

// The signatures of the drawing calls, which are the same for the driver's entry points and the
// engine's own Eng... functions. They return 1 on success, 0 if the engine must draw instead, or
// kDrawingError. A null clip means the whole surface.

// The result of a drawing call that has failed.
inline constexpr int32_t kDrawingError = -1;

// The source and its translation are null when the operation takes no source, the brush is null
// when it takes no pattern. No operation takes both.
using BitBltCall = int32_t(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ*, const XLATEOBJ*,
                           const RECTL& targetRect, POINTL sourceCorner, const BRUSHOBJ*, ROP4);
using CopyBitsCall = int32_t(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ*,
                             const XLATEOBJ*, const RECTL& targetRect, POINTL sourceCorner);
using StretchBltCall = int32_t(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ*,
                               const XLATEOBJ*, const RECTL& targetRect, const RECTL& sourceRect,
                               StretchMode);
// Fills the clip, which is never null.
using PaintCall = int32_t(SURFOBJ*, const CLIPOBJ*, const BRUSHOBJ*, MIX);
// Draws a line that is one dot wide, without its last dot.
using LineToCall = int32_t(SURFOBJ*, const CLIPOBJ*, const BRUSHOBJ*, POINTL from, POINTL to, MIX);
// The path is in dots; the transform applies to the pen only.
using StrokePathCall = int32_t(SURFOBJ*, const PATHOBJ&, const CLIPOBJ*, const XFORMOBJ&,
                               const BRUSHOBJ*, const LINEATTRS&, MIX);
using FillPathCall = int32_t(SURFOBJ*, const PATHOBJ&, const CLIPOBJ*, const BRUSHOBJ*, MIX,
                             FillRule);
using StrokeAndFillPathCall = int32_t(SURFOBJ*, const PATHOBJ&, const CLIPOBJ*, const XFORMOBJ&,
                                      const BRUSHOBJ* stroke, const LINEATTRS&,
                                      const BRUSHOBJ* fill, MIX, FillRule);
using TextOutCall = int32_t(SURFOBJ*, const STROBJ&, const FONTOBJ&, const CLIPOBJ*,
                            const BRUSHOBJ*, MIX);

// The number of an entry point together with its signature.
template <typename Signature>
struct EntryIndex {
  uint32_t Number;
};

// The DEVMODE is a copy with dmSize + dmDriverExtra bytes, or null if the printer has none.
inline constexpr EntryIndex<DHPDEV(DEVMODEW*, GDIINFO*, DEVINFO*, const char16_t* deviceName,
                                   Handle printer)>
    INDEX_DrvEnablePDEV{0};
inline constexpr EntryIndex<void(DHPDEV, HDEV)> INDEX_DrvCompletePDEV{1};
inline constexpr EntryIndex<void(DHPDEV)> INDEX_DrvDisablePDEV{2};
inline constexpr EntryIndex<SURFOBJ*(DHPDEV)> INDEX_DrvEnableSurface{3};
inline constexpr EntryIndex<void(DHPDEV)> INDEX_DrvDisableSurface{4};
inline constexpr EntryIndex<bool(DHPDEV old, DHPDEV successor)> INDEX_DrvResetPDEV{7};
inline constexpr EntryIndex<void()> INDEX_DrvDisableDriver{8};
inline constexpr EntryIndex<bool(BRUSHOBJ*, SURFOBJ* target, const SURFOBJ* pattern,
                                 const XLATEOBJ*, uint32_t hatch)>
    INDEX_DrvRealizeBrush{12};
inline constexpr EntryIndex<DitherResult(DHPDEV, DitherMode, COLORREF, DitherPattern)>
    INDEX_DrvDitherColor{13};
inline constexpr EntryIndex<StrokePathCall> INDEX_DrvStrokePath{14};
inline constexpr EntryIndex<FillPathCall> INDEX_DrvFillPath{15};
inline constexpr EntryIndex<StrokeAndFillPathCall> INDEX_DrvStrokeAndFillPath{16};
inline constexpr EntryIndex<PaintCall> INDEX_DrvPaint{17};
inline constexpr EntryIndex<BitBltCall> INDEX_DrvBitBlt{18};
inline constexpr EntryIndex<CopyBitsCall> INDEX_DrvCopyBits{19};
inline constexpr EntryIndex<StretchBltCall> INDEX_DrvStretchBlt{20};
inline constexpr EntryIndex<TextOutCall> INDEX_DrvTextOut{23};
// A missing buffer is an empty span. Input and output may be the same bytes.
inline constexpr EntryIndex<int32_t(SURFOBJ*, uint32_t escape, std::span<const uint8_t> input,
                                    std::span<uint8_t> output)>
    INDEX_DrvEscape{24};
inline constexpr EntryIndex<int32_t(SURFOBJ*, uint32_t escape, std::span<const uint8_t> input)>
    INDEX_DrvDrawEscape{25};
// For face 0, returns the number of faces. For other faces, fills the metrics and returns 1, or 0
// if it fails.
inline constexpr EntryIndex<int32_t(DHPDEV, uint32_t face, IFIMETRICS*)> INDEX_DrvQueryFont{26};
inline constexpr EntryIndex<const FD_GLYPHSET*(DHPDEV, uint32_t face, uint32_t mode)>
    INDEX_DrvQueryFontTree{27};
// Fills the glyph data or the device metrics, depending on the mode. The other parameter is null.
inline constexpr EntryIndex<int32_t(DHPDEV, const FONTOBJ&, uint32_t mode, HGLYPH, GLYPHDATA*,
                                    FD_DEVICEMETRICS*)>
    INDEX_DrvQueryFontData{28};
inline constexpr EntryIndex<LineToCall> INDEX_DrvLineTo{31};
inline constexpr EntryIndex<bool(SURFOBJ*)> INDEX_DrvSendPage{32};
inline constexpr EntryIndex<bool(SURFOBJ*)> INDEX_DrvStartPage{33};
// With ED_ABORTDOC the engine discards the job afterwards, as it does when the call fails.
inline constexpr uint32_t ED_ABORTDOC = 0x1;
inline constexpr EntryIndex<bool(SURFOBJ*, uint32_t flags)> INDEX_DrvEndDoc{34};
// The spooler's job is open on the printer handle. After a reset the name is null.
inline constexpr EntryIndex<bool(SURFOBJ*, const char16_t* documentName, uint32_t jobId)>
    INDEX_DrvStartDoc{35};
inline constexpr EntryIndex<int32_t(DHPDEV, const FONTOBJ&)> INDEX_DrvGetGlyphMode{37};
inline constexpr EntryIndex<int32_t(SURFOBJ*, const FONTOBJ*, uint32_t mode,
                                    std::span<const uint8_t> input, std::span<uint8_t> output)>
    INDEX_DrvFontManagement{47};
// `widths` has one element for each glyph.
inline constexpr EntryIndex<bool(DHPDEV, const FONTOBJ&, uint32_t mode, std::span<const HGLYPH>,
                                 std::span<FIX> widths)>
    INDEX_DrvQueryAdvanceWidths{53};

// A row of the driver's function table, such as {INDEX_DrvPaint, kEntryPoint<DrvPaint>}.
struct DRVFN {
  template <typename Signature>
  DRVFN(EntryIndex<Signature> index, std::type_identity_t<Signature>* function)
      : iFunc(index.Number), pfn(reinterpret_cast<void (*)()>(function)) {}

  uint32_t iFunc;
  void (*pfn)();
};

struct DRVENABLEDATA {
  uint32_t iDriverVersion = 0;
  uint32_t c = 0;
  const DRVFN* pdrvfn = nullptr;
};

inline constexpr uint32_t kEngineVersion = 0x30000;
// The last error that a driver sets when it needs a later engine.
inline constexpr uint32_t ERROR_BAD_DRIVER_LEVEL = 119;

// The name of the function that a driver's library must export. The engine calls it before the
// first device context is created, and DrvDisableDriver after the last one was destroyed.
inline constexpr char kDriverEntryPoint[] = "DrvEnableDriver";
using EnableDriverFunction = bool (*)(uint32_t engineVersion, uint32_t size, DRVENABLEDATA* data);

// ---- Services

// The drawing calls that are passed to the driver. The engine executes all others itself.
enum SurfaceHook : uint32_t {
  HOOK_BITBLT = 0x1,
  HOOK_STRETCHBLT = 0x2,
  HOOK_TEXTOUT = 0x8,
  HOOK_PAINT = 0x10,
  HOOK_STROKEPATH = 0x20,
  HOOK_FILLPATH = 0x40,
  HOOK_STROKEANDFILLPATH = 0x80,
  HOOK_LINETO = 0x100,
  HOOK_COPYBITS = 0x400,
};

// Creates a zeroed bitmap of 1 or 4 bits a dot. Null for another format, or when the size is empty
// or too large.
ORVGRAPHICS_EXPORT SURFOBJ* EngCreateBitmap(SIZEL size, BitmapFormat format);
// Assigns the device's palette and halftone screen to the bitmap, which is required for drawing on
// it.
ORVGRAPHICS_EXPORT bool EngAssociateSurface(SURFOBJ* surface, HDEV device, uint32_t hooks);
ORVGRAPHICS_EXPORT void EngDeleteSurface(SURFOBJ* surface);

// Returns null unless there are 2 to 16 colours.
ORVGRAPHICS_EXPORT HPALETTE EngCreatePalette(std::span<const COLORREF> colors);
ORVGRAPHICS_EXPORT void EngDeletePalette(HPALETTE palette);

// The characters of `count` bytes of a single-byte code page; a glyph's handle is its byte. The set
// is empty when the code page is unknown.
ORVGRAPHICS_EXPORT FD_GLYPHSET EngComputeGlyphSet(int codePage, int firstByte, int count);

ORVGRAPHICS_EXPORT BitBltCall EngBitBlt;
ORVGRAPHICS_EXPORT CopyBitsCall EngCopyBits;
ORVGRAPHICS_EXPORT StretchBltCall EngStretchBlt;
ORVGRAPHICS_EXPORT PaintCall EngPaint;
ORVGRAPHICS_EXPORT LineToCall EngLineTo;
ORVGRAPHICS_EXPORT StrokePathCall EngStrokePath;
ORVGRAPHICS_EXPORT FillPathCall EngFillPath;
ORVGRAPHICS_EXPORT StrokeAndFillPathCall EngStrokeAndFillPath;
ORVGRAPHICS_EXPORT TextOutCall EngTextOut;

// Transforms the point and rounds it to the nearest dot.
ORVGRAPHICS_EXPORT POINTL XFORMOBJ_bApplyXform(const XFORMOBJ& transform, POINTL point);

// The colour of a source's pixel value, with or without a translation.
ORVGRAPHICS_EXPORT COLORREF XLATEOBJ_iXlate(const XLATEOBJ* translation, uint32_t pixel);

// Zeroed memory for the driver's form of a brush, which lives as long as the brush.
inline std::span<uint8_t> BRUSHOBJ_pvAllocRbrush(BRUSHOBJ* brush, size_t size) {
  brush->Rbrush.assign(size, 0);
  return brush->Rbrush;
}

}  // namespace platform
