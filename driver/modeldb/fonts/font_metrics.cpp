#include "driver/modeldb/fonts/font_metrics.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>

#include "base/fixed_text.h"
#include "base/text.h"
#include "driver/modeldb/database/model_library.h"
#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {
namespace {

enum PitchAndFamily : uint8_t { FIXED_PITCH = 1, VARIABLE_PITCH = 2, FF_SWISS = 0x20 };

// Bits of flInfo: how the graphics engine may use a face.
enum FontInfo : uint32_t {
  kRotatableBitmapFont = 0x282822,
  kScalableFont = 0x2000000,
  kStrokeFont = 0x2282824,
  kConstantWidth = 0x401000,
  kSymbolFont = 0x483832,
};

constexpr int kSymbolFontDriver = 323;

void SetStyle(DeviceFontMetrics& entry, const PrinterModel& model, const DeviceFont& font) {
  entry.usWinWeight = font.Bold ? 700 : 400;
  entry.fsSelection = (font.Bold ? 0x60 : 0x40) | (font.Italic ? 0x01 : 0);
  entry.lItalicAngle = font.Italic ? 1 : 0;
  entry.ptlCaret = {font.Italic ? 1 : 0, font.Italic ? 2 : 1};
  entry.flInfo = kRotatableBitmapFont;
  if (font.VectorFont) entry.flInfo |= kScalableFont;
  if (model.Capabilities["UseVector"_param]) entry.flInfo = kStrokeFont;
}

void SetHeights(DeviceFontMetrics& entry, const DeviceFont& font, int expansion, int divisor) {
  const auto scaled = [&](int dots) { return expansion * dots / divisor; };
  const int descent = scaled(font.Descent);
  const int height = scaled(font.Height);
  const int leading = scaled(font.ExtLeading);
  entry.fwdUnitsPerEm = static_cast<int16_t>(height - leading - scaled(font.IntLeading));
  entry.fwdLowestPPEm = 5;
  entry.fwdWinAscender = entry.fwdMacAscender = entry.fwdTypoAscender =
      static_cast<int16_t>(height - descent);
  entry.fwdWinDescender = static_cast<int16_t>(descent);
  entry.fwdMacDescender = entry.fwdTypoDescender = static_cast<int16_t>(-descent);
  entry.fwdMacLineGap = entry.fwdTypoLineGap = static_cast<int16_t>(std::max(leading, 0));
}

// The width of the widest character in the font's width table, if the font has a table.
std::optional<int> WidestCharacter(const PrinterModel& model, const DeviceFont& font) {
  const auto widest = [&](const auto& tables, size_t characters) -> std::optional<int> {
    if (font.ProportTable < 1 || static_cast<size_t>(font.ProportTable) > tables.size())
      return std::nullopt;
    const auto& widths = tables[font.ProportTable - 1].Widths;
    return *std::max_element(widths.begin() + 1, widths.begin() + 1 + characters);
  };
  return font.Unicode ? widest(model.UnicodeProportTables, 1024) : widest(model.ProportTables, 256);
}

void SetWidths(DeviceFontMetrics& entry, const PrinterModel& model, DeviceFont& font, int divisor) {
  const auto scaled = [&](int dots) {
    return static_cast<int16_t>(std::min(entry.XExpansion * dots / divisor, INT16_MAX));
  };
  entry.fwdAveCharWidth = scaled(font.Width);
  entry.fwdMaxCharInc = entry.fwdAveCharWidth;
  entry.jWinPitchAndFamily = font.FontFamily;
  if (const auto widest = WidestCharacter(model, font)) {
    entry.jWinPitchAndFamily |= VARIABLE_PITCH;
    entry.fwdMaxCharInc = scaled(*widest);
    return;
  }
  font.ProportTable = 0;
  entry.jWinPitchAndFamily |= FIXED_PITCH;
  entry.flInfo |= kConstantWidth;
}

void SetCharacters(DeviceFontMetrics& entry) {
  entry.chFirstChar = entry.chDefaultChar = entry.chBreakChar = 32;
  entry.chLastChar = 255;
  entry.wcFirstChar = entry.wcDefaultChar = entry.wcBreakChar = 32;
  entry.wcLastChar = 0xFFFF;
  entry.ptlBaseline = {1, 0};
  entry.ptlAspect = {200, 200};
  entry.rclFontBox = {0, entry.fwdTypoAscender, entry.fwdMaxCharInc, entry.fwdTypoDescender};
  std::memcpy(entry.achVendId, "Unkn", sizeof entry.achVendId);
}

void SetSymbolFont(DeviceFontMetrics& entry) {
  entry.fwdAveCharWidth = 10;
  entry.panose = {5, 1, 1, 1, 1, 1, 1, 1, 1, 0};
  entry.CharSets = {};
  entry.jWinCharSet = 0;
  entry.flInfo = kSymbolFont;
  entry.fsType = 4;
  entry.jWinPitchAndFamily = 0x11;
}

}  // namespace

int NearestExpansion(double value, std::span<const uint8_t> expansions) {
  const auto whole = static_cast<int>(value);
  int nearest = 1;
  for (const uint8_t factor :
       expansions.first(std::min<size_t>(expansions.size(), kFontExpansions))) {
    if (factor == kNoExpansion) break;
    if (std::abs(factor - whole) < std::abs(nearest - whole)) nearest = factor;
  }
  return nearest;
}

bool BuildDeviceFontMetrics(const PrinterModel& model, DeviceFont& font, int fontIndex,
                            int position, DeviceFontMetrics& entry) {
  if (position < 0 || position >= kFontExpansions || font.YExpansions[position] == kNoExpansion)
    return false;
  const int divisor = std::max(model.Capabilities["FontDivisor"_param], 1);

  entry = {};
  entry.ModelFont = fontIndex;
  entry.YExpansion = font.YExpansions[position];
  entry.XExpansion =
      static_cast<uint8_t>(NearestExpansion(font.YExpansions[position], font.XExpansions));
  base::SetText(entry.FaceName, base::DecodeBytes(base::TextOf(font.Family)));
  if (font.Unicode)
    entry.CharSets = {0, 178, 186, 136, 238, 134, 161, 129, 177, 130, 128, 204, 222, 162, 163, 1};
  else
    entry.jWinCharSet = static_cast<uint8_t>(std::max<int16_t>(font.Codepage, 0));
  SetStyle(entry, model, font);
  SetHeights(entry, font, entry.YExpansion, divisor);
  SetWidths(entry, model, font, divisor);
  SetCharacters(entry);
  if (font.BarcodeFont != -1 && GetInstallNumber(107) == kSymbolFontDriver) {
    SetSymbolFont(entry);
    return true;
  }
  entry.panose.bSerifStyle = (font.FontFamily & 0xF0) == FF_SWISS ? 11 : 0;
  entry.panose.bWeight = static_cast<uint8_t>(entry.usWinWeight / 100 + 1);
  entry.panose.bProportion = entry.jWinPitchAndFamily & FIXED_PITCH ? 9 : 0;
  return true;
}

std::unique_ptr<PrinterModel> BuildDeviceFontTable(std::unique_ptr<PrinterModel> model) {
  if (!model) return nullptr;
  model->FontMetrics.clear();
  const bool scaled = model->Capabilities["UseVector"_param] != 0;
  for (size_t i = 0; i < model->Fonts.size(); ++i) {
    DeviceFont& font = model->Fonts[i];
    const int faces = scaled ? 1 : font.YExpansionCount;
    for (int position = 0; position < faces; ++position)
      if (!BuildDeviceFontMetrics(*model, font, static_cast<int>(i), position,
                                  model->FontMetrics.emplace_back()))
        return nullptr;
  }
  return model;
}

}  // namespace thermdrv
