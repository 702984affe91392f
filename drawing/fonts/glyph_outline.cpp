#include "drawing/fonts/glyph_outline.h"

#include <QPainterPath>

#include "drawing/fonts/font_face.h"
#include "drawing/fonts/font_tables.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

// Converts a path to strokes.
class StrokeBuilder {
 public:
  StrokeBuilder(std::vector<TZWDeFontStroke>& strokes, int precision)
      : FStrokes(strokes), FPrecision(precision) {}

  void Follow(const QPainterPath& path) {
    for (int i = 0; i < path.elementCount(); ++i) {
      const QPainterPath::Element element = path.elementAt(i);
      switch (element.type) {
        case QPainterPath::MoveToElement:
          CloseContour();
          FStart = FPen = element;
          break;
        case QPainterPath::LineToElement:
          StrokeTo(element);
          break;
        case QPainterPath::CurveToElement:
          if (i + 2 >= path.elementCount()) return;
          CurveTo(element, path.elementAt(i + 1), path.elementAt(i + 2));
          i += 2;
          break;
        case QPainterPath::CurveToDataElement:
          break;
      }
    }
    CloseContour();
  }

 private:
  void CloseContour() {
    StrokeTo(FStart);
    if (!FStrokes.empty()) FContour = FStrokes.back().GlyphNumber + 1;
  }

  void StrokeTo(QPointF to) {
    // In the path, y points down.
    const TPointF p1(FPen.x(), -FPen.y());
    const TPointF p2(to.x(), -to.y());
    FPen = to;
    if (p1 != p2) FStrokes.push_back({FContour, p1, p2});
  }

  void CurveTo(QPointF control1, QPointF control2, QPointF end) {
    const QPointF start = FPen;
    for (int step = 1; step < FPrecision; ++step) {
      const double t = static_cast<double>(step) / FPrecision;
      const double s = 1 - t;
      StrokeTo(s * s * s * start + 3 * s * s * t * control1 + 3 * s * t * t * control2 +
               t * t * t * end);
    }
    StrokeTo(end);
  }

  std::vector<TZWDeFontStroke>& FStrokes;
  int FPrecision;
  int FContour = 0;
  QPointF FStart;
  QPointF FPen;
};

// Returns whether the zero should lose its dot. These fonts replace Courier New and Monospace 821,
// which have none. In the small text below a barcode, the dot makes a zero look like an 8.
bool HasUnwantedDot(char32_t character, const QString& family) {
  return character == '0' && (family == "Liberation Mono" || family == "Cousine");
}

}  // namespace

int TZWDeStrokes::StartOfGlyph(int glyphNumber) const {
  const auto found = std::ranges::find(Strokes, glyphNumber, &TZWDeFontStroke::GlyphNumber);
  return found == Strokes.end() ? -1 : static_cast<int>(found - Strokes.begin());
}

int TZWDeStrokes::GlyphNumStrokes(int glyphNumber) const {
  const auto count = std::ranges::count(Strokes, glyphNumber, &TZWDeFontStroke::GlyphNumber);
  return count == 0 ? -1 : static_cast<int>(count);
}

TRectF TZWDeStrokes::Bounds() const {
  if (Strokes.empty()) return {0, 0, BlackBoxX, BlackBoxY / 3.0};
  TRectF box = TRectF::At(Strokes.front().P1);
  for (const TZWDeFontStroke& stroke : Strokes) box = box.United(stroke.P2);
  return box;
}

TZWDeTTF::TZWDeTTF(const QString& fontName, TFontStyles styles) {
  SetFont(fontName, styles);
}

void TZWDeTTF::SetFont(const QString& name, TFontStyles styles) {
  FDesignFont = DesignFontOf(FontOf(name, styles));
  const FontMeasures measures = MeasuresOf(FDesignFont);
  FHeight = measures.Ascent + measures.Descent;
  FPostscript = measures.Postscript;
}

void TZWDeTTF::SetPrecision(int value) {
  FPrecision = std::clamp(value, 1, 100);
}

std::optional<TZWDeStrokes> TZWDeTTF::GetCharacterGlyphs(char32_t character) const {
  const QString text = QString::fromUcs4(&character, 1);
  const QList<quint32> glyphs = FDesignFont.glyphIndexesForString(character == 0 ? " " : text);
  if (glyphs.isEmpty()) return std::nullopt;
  const QPointF advance =
      FDesignFont.advancesForGlyphIndexes(glyphs, QRawFont::UseDesignMetrics).first();

  TZWDeStrokes result;
  result.CellIncX = RoundToEven(advance.x());
  const int precision = FPostscript ? 2 * FPrecision : FPrecision;
  StrokeBuilder(result.Strokes, precision).Follow(FDesignFont.pathForGlyph(glyphs.first()));
  if (HasUnwantedDot(character, FDesignFont.familyName()))
    std::erase_if(result.Strokes, [](const auto& stroke) { return stroke.GlyphNumber > 1; });
  if (result.Strokes.empty()) {
    result.BlackBoxX = result.CellIncX;
    result.BlackBoxY = FHeight;
    return result;
  }
  const QRectF ink = FDesignFont.boundingRect(glyphs.first());
  result.BlackBoxX = RoundToEven(ink.width());
  result.BlackBoxY = RoundToEven(ink.height());
  result.GlyphOrigin = {RoundToEven(ink.left()), RoundToEven(-ink.top())};
  return result;
}

}  // namespace orv
