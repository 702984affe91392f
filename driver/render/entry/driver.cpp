#include "driver/render/entry/driver.h"

#include "base/little_endian.h"
#include "driver/modeldb/text/ini_reader.h"
#include "driver/render/drawing/brushes.h"
#include "driver/render/drawing/drawing_calls.h"
#include "driver/render/entry/device_lifecycle.h"
#include "driver/render/entry/documents.h"
#include "driver/render/entry/escapes.h"
#include "driver/render/fonts/font_queries.h"
#include "driver/render/fonts/text_out.h"
#include "platform/entry_point.h"

namespace thermdrv {

using namespace platform;

bool DrvEnableDriver(uint32_t engineVersion, uint32_t size, DRVENABLEDATA* data) {
  constexpr uint32_t kOldestEngine = 0x20000;
  static const DRVFN functions[] = {
      {INDEX_DrvDisableDriver, kEntryPoint<DrvDisableDriver>},
      {INDEX_DrvEnablePDEV, kEntryPoint<DrvEnablePDEV>},
      {INDEX_DrvCompletePDEV, kEntryPoint<DrvCompletePDEV>},
      {INDEX_DrvDisablePDEV, kEntryPoint<DrvDisablePDEV>},
      {INDEX_DrvResetPDEV, kEntryPoint<DrvResetPDEV>},
      {INDEX_DrvRealizeBrush, kEntryPoint<DrvRealizeBrush>},
      {INDEX_DrvDitherColor, kEntryPoint<DrvDitherColor>},
      {INDEX_DrvBitBlt, kEntryPoint<DrvBitBlt>},
      {INDEX_DrvCopyBits, kEntryPoint<DrvCopyBits>},
      {INDEX_DrvStretchBlt, kEntryPoint<DrvStretchBlt>},
      {INDEX_DrvPaint, kEntryPoint<DrvPaint>},
      {INDEX_DrvEnableSurface, kEntryPoint<DrvEnableSurface>},
      {INDEX_DrvDisableSurface, kEntryPoint<DrvDisableSurface>},
      {INDEX_DrvStartDoc, kEntryPoint<DrvStartDoc>},
      {INDEX_DrvStartPage, kEntryPoint<DrvStartPage>},
      {INDEX_DrvSendPage, kEntryPoint<DrvSendPage>},
      {INDEX_DrvEndDoc, kEntryPoint<DrvEndDoc>},
      {INDEX_DrvEscape, kEntryPoint<DrvEscape>},
      {INDEX_DrvDrawEscape, kEntryPoint<DrvDrawEscape>},
      {INDEX_DrvTextOut, kEntryPoint<DrvTextOut>},
      {INDEX_DrvQueryFont, kEntryPoint<DrvQueryFont>},
      {INDEX_DrvQueryFontTree, kEntryPoint<DrvQueryFontTree>},
      {INDEX_DrvQueryFontData, kEntryPoint<DrvQueryFontData>},
      {INDEX_DrvQueryAdvanceWidths, kEntryPoint<DrvQueryAdvanceWidths>},
      {INDEX_DrvGetGlyphMode, kEntryPoint<DrvGetGlyphMode>},
      {INDEX_DrvFontManagement, kEntryPoint<DrvFontManagement>},
      {INDEX_DrvLineTo, kEntryPoint<DrvLineTo>},
      {INDEX_DrvStrokePath, kEntryPoint<DrvStrokePath>},
      {INDEX_DrvStrokeAndFillPath, kEntryPoint<DrvStrokeAndFillPath>},
      {INDEX_DrvFillPath, kEntryPoint<DrvFillPath>},
  };
  if (engineVersion < kOldestEngine) return Fail(ERROR_BAD_DRIVER_LEVEL);
  if (size < sizeof *data) return Fail(ERROR_INVALID_PARAMETER);
  *data = {kEngineVersion, std::size(functions), functions};
  return true;
}

void DrvDisableDriver() {
  FreeIniCache();
}

bool DrvQueryDriverInfo(uint32_t mode, void* buffer, uint32_t size, uint32_t* needed) {
  constexpr uint32_t kUserModeQuery = 1;
  if (mode != kUserModeQuery || size < sizeof(uint32_t)) return false;
  *needed = sizeof(uint32_t);
  base::StoreLe<uint32_t>(buffer, 1);
  return true;
}

}  // namespace thermdrv
