#include "driver/render/fonts/text_out.h"

#include <algorithm>

#include "driver/modeldb/database/model_library.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/elements/placement.h"
#include "driver/render/fonts/field_capture.h"
#include "driver/render/fonts/font_transform.h"
#include "driver/render/text/text_anchor.h"
#include "driver/render/text/text_object.h"

namespace thermdrv {
namespace {

using namespace platform;

constexpr size_t kLongestRun = 895;

bool IsDeviceFontObject(const DriverPdev& pdev, const FONTOBJ& font) {
  return (font.flFontType & DEVICE_FONTTYPE) && FindFace(pdev, font.iFace);
}

// Returns the top left corner of a character's square cell. Its baseline begins at the origin.
Point CellCorner(POINTL origin, int32_t rotation, int32_t cell, int32_t descent) {
  const auto [x, y] = origin;
  const int32_t ascent = cell - descent;
  const Point corners[] = {
      {x, y - ascent}, {x - ascent, y - cell}, {x - cell, y - descent}, {x - descent, y}};
  return corners[rotation];
}

// Returns a text object with position, size and font, but without the text itself.
TextObject TextObjectAt(POINTL origin, const FontTransform& transform) {
  const DeviceFont& font = transform.Font;
  const auto width = [&](int32_t length) {
    return transform.X.Of(length * transform.Face.XExpansion);
  };
  const auto height = [&](int32_t length) {
    return transform.Y.Of(length * transform.Face.YExpansion);
  };
  const int32_t cell = height(font.Height) / transform.Divisor;
  const int32_t em = height(font.Height - font.IntLeading - font.ExtLeading) / transform.Divisor;
  return {.Position = CellCorner(origin, transform.Rotation, cell, DescentOfCell(font, cell)),
          .Width = cell,
          .Height = cell,
          .Font = transform.Face.ModelFont + 1,
          .XExp = font.VectorFont ? width(font.Width) / transform.Divisor : width(1),
          .YExp = font.VectorFont ? em : height(1),
          .Rotation = transform.Rotation,
          .Map = true,
          .KeepsBaseline = true};
}

std::string GlyphBytes(std::span<const GLYPHPOS> glyphs, bool wide) {
  std::string bytes;
  for (const GLYPHPOS& glyph : glyphs) {
    bytes += static_cast<char>(glyph.hg);
    if (wide) bytes += static_cast<char>(glyph.hg >> 8);
  }
  return bytes;
}

// Returns whether the font's text is data for the printer. It is never sent glyph by glyph or as
// Unicode.
bool TakesPlainBytes(const DriverPdev& pdev, const DeviceFont& font) {
  return font.BarcodeFont >= 0 || (font.Number == 0 && pdev.Family() == 208);
}

std::string RunBytes(const DriverPdev& pdev, const DeviceFont& font, const STROBJ& run,
                     std::span<const GLYPHPOS> glyphs) {
  constexpr int32_t kOemDefine = 107, kOemWithSymbolFonts = 323;
  if (font.BarcodeFont < 0 || GetInstallNumber(kOemDefine) != kOemWithSymbolFonts)
    return GlyphBytes(glyphs, font.Unicode != 0 && !TakesPlainBytes(pdev, font));
  const std::u16string_view characters = run.pwszOrg.substr(0, kLongestRun);
  return {characters.begin(), characters.end()};
}

class TextRun {
 public:
  TextRun(DriverPdev& pdev, const FontTransform& transform, const CLIPOBJ* clip,
          const BRUSHOBJ* brush)
      : FPdev(pdev), FTransform(transform), FReference(PageRect(pdev)) {
    if (clip) {
      const RECTL& bounds = clip->rclBounds;
      FReference = {bounds.left, bounds.top, bounds.right, bounds.bottom};
    }
    if (pdev.Param("GDIColors"_param) > 2) FColor = static_cast<int32_t>(brush->iSolidColor);
    pdev.PageState = PageStage::Elements;
  }

  void EmitDeviceText(const STROBJ& run, bool isFieldData) const {
    const auto glyphs = run.pgp.first(std::min(run.pgp.size(), kLongestRun));
    const bool placesEachGlyph = !(run.flAccel & SO_FLAG_DEFAULT_PLACEMENT) && !isFieldData &&
                                 !FPdev.Param("OptimizeTextOutput"_param) &&
                                 !TakesPlainBytes(FPdev, FTransform.Font);
    const size_t step = placesEachGlyph ? 1 : glyphs.size();
    for (size_t first = 0; first < glyphs.size(); first += step)
      Emit(glyphs[first].ptl, RunBytes(FPdev, FTransform.Font, run, glyphs.subspan(first, step)),
           TextSource::DeviceFont);
  }

  void Emit(POINTL origin, std::string_view bytes, TextSource source) const {
    TextObject text = TextObjectAt(origin, FTransform);
    text.Text = bytes;
    text.Color = FColor;
    text.Reference = FReference;
    if (HasFieldDataMarkers(FPdev))
      CaptureFieldData(FPdev, text, source);
    else
      EmitTextObject(FPdev, text);
  }

 private:
  DriverPdev& FPdev;
  const FontTransform& FTransform;
  Rect FReference;
  int32_t FColor = 0;
};

}  // namespace

int32_t DrvTextOut(SURFOBJ* surface, const STROBJ& run, const FONTOBJ& font, const CLIPOBJ* clip,
                   const BRUSHOBJ* brush, MIX mix) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return 0;
  const std::optional<FieldDataText> fieldData = DetectFieldDataText(*pdev, run, font);
  const bool isDeviceFont = IsDeviceFontObject(*pdev, font);
  if (!isDeviceFont && !fieldData) return EngTextOut(surface, run, font, clip, brush, mix);

  // The data of a field is not printed, so it may use any face.
  const auto transform =
      ComputeFontTransform(*pdev, isDeviceFont ? font.iFace : 1, font.Xform, FontUse::Output);
  if (!transform) return 0;
  const TextRun text(*pdev, *transform, clip, brush);
  if (isDeviceFont)
    text.EmitDeviceText(run, fieldData.has_value());
  else if (!run.pgp.empty())
    text.Emit(run.pgp.front().ptl, fieldData->Bytes, TextSource::OtherFont);
  if (fieldData && fieldData->HasOtherText) EngTextOut(surface, run, font, clip, brush, mix);
  return 1;
}

}  // namespace thermdrv
