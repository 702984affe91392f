#include "platform/graphics/context/device_fonts.h"

#include <cmath>

#include "platform/names.h"

namespace platform {
namespace {

constexpr int kBoldWeight = 600;
constexpr uint16_t kItalicSelection = 0x1;
constexpr uint8_t kFixedPitch = 0x1;
constexpr float kMaxEm = 32767;

// The direction of the baseline for each number of quarter turns.
constexpr POINTL kDirections[] = {{1, 0}, {0, -1}, {-1, 0}, {0, 1}};

std::optional<HGLYPH> GlyphOf(const FD_GLYPHSET& set, char16_t character) {
  const auto after = std::ranges::upper_bound(set.awcrun, character, {}, &WCRUN::wcLow);
  if (after == set.awcrun.begin()) return std::nullopt;
  const WCRUN& run = after[-1];
  const size_t offset = character - run.wcLow;
  if (offset >= run.cGlyphs) return std::nullopt;
  return run.phg.empty() ? character : run.phg[offset];
}

}  // namespace

DeviceFonts::DeviceFonts(const Device& device) : FDevice(device) {
  auto* const query = device[INDEX_DrvQueryFont];
  if (!query || !device[INDEX_DrvQueryFontTree] || !device[INDEX_DrvQueryAdvanceWidths]) return;
  for (uint32_t face = 1; face <= device.FaceCount(); ++face) {
    IFIMETRICS metrics;
    if (!query(device.Pdev(), face, &metrics)) continue;
    const auto [family, isNew] =
        FFamilies.try_emplace(FoldName(metrics.FaceName), Family{FFonts.size(), {}});
    if (isNew) {
      FFonts.push_back({.Name = metrics.FaceName,
                        .IsBold = metrics.usWinWeight >= kBoldWeight,
                        .IsItalic = (metrics.fsSelection & kItalicSelection) != 0,
                        .IsFixedPitch = (metrics.jWinPitchAndFamily & kFixedPitch) != 0});
    }
    const int32_t em = std::max<int32_t>(metrics.fwdUnitsPerEm, 1);
    family->second.Faces.push_back({face, em});
    std::vector<int32_t>& sizes = FFonts[family->second.Font].Sizes;
    if (std::ranges::count(sizes, em) == 0) sizes.push_back(em);
  }
}

bool DeviceFonts::Has(std::u16string_view name) const {
  return FFamilies.contains(FoldName(name));
}

std::optional<FONTOBJ> DeviceFonts::Choose(const TextFont& font,
                                           std::u16string_view characters) const {
  const auto family = FFamilies.find(FoldName(font.Name));
  const auto isSane = [](float em) { return em > 0 && em <= kMaxEm; };
  if (family == FFamilies.end() || !isSane(font.EmHeight) || !isSane(font.EmWidth))
    return std::nullopt;
  std::vector<Face> faces = family->second.Faces;
  std::ranges::stable_sort(faces, {},
                           [&](Face face) { return std::abs(float(face.Em) - font.EmHeight); });

  const auto x = float(kDirections[font.QuarterTurns & 3].x);
  const auto y = float(kDirections[font.QuarterTurns & 3].y);
  for (const Face face : faces) {
    const FD_GLYPHSET* const glyphs =
        FDevice[INDEX_DrvQueryFontTree](FDevice.Pdev(), face.Number, QFT_GLYPHSET);
    const auto lacks = [&](char16_t character) { return !GlyphOf(*glyphs, character); };
    if (!glyphs || std::ranges::any_of(characters, lacks)) continue;
    const float scaleX = font.EmWidth / float(face.Em), scaleY = font.EmHeight / float(face.Em);
    return FONTOBJ{
        face.Number, DEVICE_FONTTYPE, {x * scaleX, y * scaleX, -y * scaleY, x * scaleY}, glyphs};
  }
  return std::nullopt;
}

std::optional<GlyphRun> DeviceFonts::Set(const TextFont& font, std::u16string_view characters,
                                         POINTL origin) const {
  const std::optional<FONTOBJ> chosen = Choose(font, characters);
  if (!chosen) return std::nullopt;
  std::vector<HGLYPH> handles;
  handles.reserve(characters.size());
  for (const char16_t character : characters)
    handles.push_back(*GlyphOf(*chosen->GlyphSet, character));
  std::vector<FIX> widths(handles.size());
  if (!FDevice[INDEX_DrvQueryAdvanceWidths](FDevice.Pdev(), *chosen, QAW_GETWIDTHS, handles,
                                            widths))
    return std::nullopt;

  constexpr int64_t kMaxWidth = 1 << 24;
  const POINTL direction = kDirections[font.QuarterTurns & 3];
  GlyphRun run{.Font = *chosen};
  run.Glyphs.reserve(handles.size());
  int64_t advance = 0;
  for (size_t i = 0; i < handles.size(); ++i) {
    run.Glyphs.push_back(
        {handles[i], {origin.x + direction.x * run.Width, origin.y + direction.y * run.Width}});
    advance += widths[i];
    run.Width = int32_t(std::clamp<int64_t>((advance + kFixOne / 2) >> kFixShift, 0, kMaxWidth));
  }
  return run;
}

}  // namespace platform
