#include "drawing/fonts/font_reference.h"

#include <memory>
#include <unordered_map>

#include "common/units.h"
#include "drawing/fonts/font_face.h"
#include "drawing/fonts/font_tables.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

// Bits of tmPitchAndFamily.
constexpr uint8_t kVariablePitch = 1;
constexpr uint8_t kVector = 2;
constexpr uint8_t kTrueType = 4;
constexpr uint8_t kDevice = 8;

// The cached fonts. Each has an entry for its name in lower case, and one for every spelling that
// was requested.
struct TFontCache {
  std::unordered_map<QString, std::shared_ptr<const TzelRefFontInfo>> Fonts;
  // The last result, since most texts have the same font as the one before.
  QString LatestName;
  const TzelRefFontInfo* Latest = nullptr;
};

TFontCache& Cache() {
  static TFontCache cache;
  return cache;
}

TzelRefFontInfo ReadFont(const QString& name) {
  const QFont font = FontOf(name);
  const QRawFont designFont = DesignFontOf(font);
  const FontMeasures measures = MeasuresOf(designFont);
  uint8_t pitch = measures.FixedPitch ? 0 : kVariablePitch;
  if (measures.HasOutlines) pitch |= kVector | (measures.Postscript ? kDevice : kTrueType);
  const int height = measures.Ascent + measures.Descent;
  return {.emSquare = measures.EmSquare,
          .tmHeight = height,
          .tmAscent = measures.Ascent,
          .tmDescent = measures.Descent,
          .tmInternalLeading = height - measures.EmSquare,
          .tmExternalLeading = measures.ExternalLeading,
          .tmAveCharWidth = measures.AveCharWidth,
          .tmMaxCharWidth = measures.MaxCharWidth,
          .tmWeight = measures.Weight,
          .tmItalicAngle = measures.ItalicAngle,
          .tmPitchAndFamily = pitch,
          .DesignFont = designFont,
          .Kerning = FontKerning(font, designFont)};
}

TzelFontInfo Scaled(const TzelRefFontInfo& font, double size) {
  const double factor = size / font.emSquare;
  return {.tmHeight = font.tmHeight * factor,
          .tmAscent = font.tmAscent * factor,
          .tmDescent = font.tmDescent * factor,
          .tmInternalLeading = font.tmInternalLeading * factor,
          .tmExternalLeading = font.tmExternalLeading * factor,
          .tmAveCharWidth = font.tmAveCharWidth * factor,
          .tmMaxCharWidth = font.tmMaxCharWidth * factor,
          .tmWeight = static_cast<double>(font.tmWeight)};
}

}  // namespace

double TzelRefFontInfo::CoordinatesFactor(double fontHeight) const {
  return fontHeight * CoordsPixelsPerMMConvertValue / emSquare;
}

double TzelRefFontInfo::EMSizedTracking(double fontHeight, double tracking) const {
  return tracking / fontHeight * (tmHeight - tmInternalLeading);
}

const TzelRefFontInfo& TzelFontRef::GetRefFontMetrics(const QString& font) {
  TFontCache& cache = Cache();
  if (cache.Latest && font == cache.LatestName) return *cache.Latest;
  auto& spelled = cache.Fonts[font];
  if (!spelled) {
    auto& folded = cache.Fonts[font.toLower()];
    if (!folded) folded = std::make_shared<TzelRefFontInfo>(ReadFont(font));
    spelled = folded;
  }
  cache.LatestName = font;
  return *(cache.Latest = spelled.get());
}

void TzelFontRef::FreeRefFontList() {
  Cache() = {};
}

double TzelFontRef::CoordinatesFontFactor(const QString& font, double fontHeight) {
  return GetRefFontMetrics(font).CoordinatesFactor(fontHeight);
}

double TzelFontRef::ConvertToCoordinates(const QString& font, double fontHeight, double value) {
  return fontHeight * CoordsPixelsPerMMConvertValue * value / GetEMSize(font);
}

double TzelFontRef::ConvertToFontSize(const QString& font, double fontHeight, double value) {
  return value * fontHeight / GetEMSize(font);
}

double TzelFontRef::GetEMSizedTracking(const QString& font, double fontHeight, double tracking) {
  return GetRefFontMetrics(font).EMSizedTracking(fontHeight, tracking);
}

double TzelFontRef::GetFontHeightFromNumHeight(const QString& font, double numHeight) {
  const TzelRefFontInfo& info = GetRefFontMetrics(font);
  return numHeight * info.tmHeight / (info.tmAscent - info.tmInternalLeading);
}

TzelFontInfo TzelFontRef::GetFontMetrics(const QString& font, double fontSize) {
  return Scaled(GetRefFontMetrics(font),
                fontSize * CoordsPixelsPerMMConvertValue / ScreenPixelsPerInch * 72);
}

TzelFontInfo TzelFontRef::GetFontDeviceMetrics(const QString& font, double fontSize,
                                               double deviceResolution) {
  return Scaled(GetRefFontMetrics(font), fontSize * 72 / deviceResolution);
}

TzelFontInfo TzelFontRef::GetNeutralFontMetrics(const QString& font, double fontSize) {
  return Scaled(GetRefFontMetrics(font), fontSize);
}

bool TzelFontRef::IsTTF(const QString& font) {
  return (GetRefFontMetrics(font).tmPitchAndFamily & (kVector | kDevice)) == kVector;
}

bool TzelFontRef::IsOTF(const QString& font) {
  return (GetRefFontMetrics(font).tmPitchAndFamily & (kVector | kDevice)) == (kVector | kDevice);
}

bool TzelFontRef::IsKerningAvailable(const QString& font) {
  return GetRefFontMetrics(font).Kerning.IsAvailable();
}

int32_t TzelFontRef::GetKerningValue(const QString& font, char16_t firstChar, char16_t nextChar) {
  return nextChar == 0 ? 0 : GetRefFontMetrics(font).Kerning.ValueOf(firstChar, nextChar);
}

TTextExtent TzelFontRef::GetTextABCExtent(const QString& font, const QString& text) {
  const TzelRefFontInfo& info = GetRefFontMetrics(font);
  const QList<quint32> glyphs = info.DesignFont.glyphIndexesForString(text);
  if (glyphs.isEmpty()) return {};
  const QList<QPointF> advances =
      info.DesignFont.advancesForGlyphIndexes(glyphs, QRawFont::UseDesignMetrics);
  double width = 0;
  for (const QPointF& advance : advances) width += advance.x();

  const QRectF first = info.DesignFont.boundingRect(glyphs.first());
  const QRectF last = info.DesignFont.boundingRect(glyphs.last());
  TTextExtent extent{.Height = info.tmHeight, .A = RoundToEven(first.left())};
  extent.C = RoundToEven(advances.last().x() - last.right());
  extent.B = RoundToEven(width) - extent.A - extent.C;
  return extent;
}

}  // namespace orv
