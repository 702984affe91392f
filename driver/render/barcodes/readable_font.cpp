#include "driver/render/barcodes/readable_font.h"

#include <algorithm>

#include "base/one_of.h"
#include "driver/render/barcodes/generator.h"

namespace thermdrv {
namespace {

struct FontRow {
  int32_t PrinterType;
  std::string_view Face;
  int32_t Width, Height;
};

// The fonts for human-readable lines. If several rows of a printer type fit, the first one is used,
// unless a later one fits much better.
constexpr FontRow kHumanReadableFontTable[] = {
    {1, "OCR B", 21, 24},   {1, "M", 14, 20},         {1, "S", 9, 15},
    {1, "U", 6, 9},         {2, "OCR B", 31, 36},     {2, "M", 14, 20},
    {2, "S", 9, 15},        {2, "U", 6, 9},           {3, "OCR B", 21, 24},
    {3, "M", 14, 20},       {3, "S", 9, 15},          {3, "U", 6, 9},
    {4, "OCR B", 31, 35},   {4, "M", 14, 20},         {4, "S", 9, 15},
    {4, "U", 6, 9},         {7, "OCR B", 17, 24},     {7, "M", 18, 24},
    {7, "S", 9, 17},        {7, "U", 10, 17},         {800, "OCR B", 21, 24},
    {800, "M", 17, 24},     {800, "S", 9, 17},        {800, "U", 8, 9},
    {8, "OCR B", 61, 72},   {8, "M", 14, 20},         {8, "S", 9, 15},
    {8, "U", 6, 9},         {9, "OCR B", 21, 24},     {9, "XM", 17, 24},
    {9, "XS", 13, 17},      {9, "XU", 7, 9},          {10, "OCR B", 21, 24},
    {10, "XM", 17, 24},     {10, "XS", 13, 17},       {10, "XU", 7, 9},
    {11, "OCR B", 31, 36},  {11, "XM", 17, 24},       {11, "XS", 13, 17},
    {11, "XU", 7, 9},       {12, "OCR B", 40, 48},    {12, "XM", 17, 24},
    {12, "XS", 13, 17},     {12, "XU", 7, 9},         {13, "X20", 5, 9},
    {13, "X21", 17, 17},    {13, "X22", 24, 24},      {13, "X23", 48, 48},
    {14, "X20", 5, 9},      {14, "X21", 17, 17},      {14, "X22", 24, 24},
    {14, "X23", 48, 48},    {15, "X20", 7, 9},        {15, "X21", 19, 17},
    {15, "X22", 26, 24},    {15, "X23", 50, 48},      {900, "OCR-A", 25, 32},
    {900, "OCR-B", 21, 32}, {904, "OCRB_12", 22, 38}, {1110, "Monarch Standard", 18, 21}};
constexpr std::string_view kOcrFace = "OCR B";

// Some printer types are sold under three brands, each of which puts its name in front of the
// faces.
int32_t FindBrandFace(DriverPdev& pdev, std::string_view face, bool thirdBrand) {
  const auto find = [&](std::string brand) {
    return FindModelFontByName(pdev, brand.append(face));
  };
  if (thirdBrand) return base::IsOneOf(face, kOcrFace, "M", "S", "U") ? find("PANDUIT ") : 0;
  const int32_t number = find("SATO ");
  return number != 0 ? number : find("OKIPOS ");
}

int32_t FindFace(DriverPdev& pdev, const FontRow& row) {
  constexpr int32_t kFirstWithOwnNames = 900;
  if (row.PrinterType >= kFirstWithOwnNames) return FindModelFontByName(pdev, row.Face);
  return FindBrandFace(pdev, row.Face, TakesFramedData(pdev) && pdev.Param("ConstPar1"_param));
}

const FontRow& BestRow(int32_t printerType, const ReadableRoom& room) {
  constexpr int kLargestExpansion = 7;
  const FontRow* best = kHumanReadableFontTable;
  int64_t toBeat = int64_t{5} * room.Width;
  for (const FontRow& row : kHumanReadableFontTable) {
    if (row.PrinterType != printerType) continue;
    const bool allowed = room.AllowsOcr || row.Face != kOcrFace;
    for (int64_t expansion = 1; allowed && expansion <= kLargestExpansion; ++expansion) {
      const int64_t used = expansion * row.Width * room.Characters;
      const int64_t misfit = used <= room.Width ? room.Width - used : used;
      if (misfit <= 0 || misfit > toBeat) continue;
      best = &row;
      toBeat = misfit;
    }
    if (toBeat < room.Width) toBeat /= 3;
  }
  return *best;
}

}  // namespace

ReadableFont SelectHumanReadableFont(DriverPdev& pdev, ReadableRoom room) {
  if (room.Width <= 0 || room.Characters <= 0)
    return {.Number = FindBrandFace(pdev, "U", pdev.Param("ConstPar1"_param))};
  const int32_t ratio = std::max(pdev.Param("HDPIRatio"_param), 1);
  if (room.Rotation % 2 == 0) room.Width /= ratio;

  const FontRow& row = BestRow(pdev.PrinterType(), room);
  const int32_t natural = row.Width * room.Characters;
  const int32_t gaps = room.Characters - 1;
  ReadableFont font{.Number = FindFace(pdev, row)};
  if (!HasFixedTextLine(pdev)) font.XExp = std::max(room.Width / natural, 1);
  font.YExp = std::max(room.Height / row.Height / ratio, 1);
  if (gaps > 0) font.Spacing = std::max(((room.Width - 1) / font.XExp - natural) / gaps, 0);
  font.Leftover = room.Width - (natural + gaps * font.Spacing) * font.XExp;
  return font;
}

}  // namespace thermdrv
