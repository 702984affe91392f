#include "testing/printer/fonts.h"

#include <QFont>
#include <QTransform>
#include <stdexcept>

namespace orv::testing {
namespace {

QRawFont AtDesignSize(QRawFont font) {
  font.setPixelSize(font.unitsPerEm());
  return font;
}

QRawFont ResidentFont(int number) {
  constexpr int kBold = 5;
  constexpr int kMonospace = 596;
  constexpr int kChinese = 1000;
  constexpr int kThai = 1010;
  QFont font(number == kMonospace ? "Liberation Mono"
             : number == kChinese ? "WenQuanYi Micro Hei Mono"
             : number == kThai    ? "Garuda"
                                  : "Liberation Sans");
  font.setBold(number == kBold);
  font.setHintingPreference(QFont::PreferNoHinting);
  return AtDesignSize(QRawFont::fromFont(font));
}

}  // namespace

PrinterLine::Outline PrinterLine::Set(const QString& text) const {
  constexpr double kSlant = 0.2;
  constexpr double kUnderlineDepth = 0.07;  // as a part of the font size; the same as the thickness
  const QList<quint32> glyphs = Font.glyphIndexesForString(text);
  const QList<QPointF> advances = Font.advancesForGlyphIndexes(
      glyphs,
      Kerned ? QRawFont::UseDesignMetrics | QRawFont::KernedAdvances : QRawFont::UseDesignMetrics);
  const double em = Font.unitsPerEm();
  QPainterPath ink;
  double left = 0;
  double right = 0;
  double x = 0;
  for (qsizetype i = 0; i < glyphs.size(); ++i) {
    const QPainterPath glyph = Font.pathForGlyph(glyphs[i]);
    const QRectF box = glyph.isEmpty() ? QRectF(0, 0, advances[i].x(), 1) : glyph.boundingRect();
    if (i == 0) left = box.left();
    right = std::max(right, x + box.right());
    ink.addPath(glyph.translated(x, 0));
    x += advances[i].x() + Tracking * em / Size;
  }
  if (Underlined) {
    left = std::min(left, 0.0);
    ink.addRect(0, kUnderlineDepth * em / 2, right, kUnderlineDepth * em);
  }
  const QTransform toDots = QTransform::fromScale(Size / em * Squeeze, Size / em);
  const QTransform slant(1, 0, Slanted ? -kSlant : 0, 1, -left, 0);
  ink.setFillRule(Qt::WindingFill);
  return {(slant * toDots).map(ink), (right - left) * toDots.m11()};
}

void PrinterFonts::Number(int number, const QString& fileName) {
  const QRawFont font(FFiles.value(fileName), 100, QFont::PreferNoHinting);
  if (!font.isValid()) throw std::runtime_error("no font " + fileName.toStdString());
  FFonts[number] = AtDesignSize(font);
}

QRawFont PrinterFonts::Font(int number) const {
  const auto own = FFonts.constFind(number);
  return own != FFonts.cend() ? *own : ResidentFont(number);
}

}  // namespace orv::testing
