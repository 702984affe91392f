#include "common/printers/driver_printer/device_text.h"

#include <QFont>
#include <QFontDatabase>
#include <cmath>

#include "common/printers/driver_printer/paths.h"

namespace orv {
namespace {

// Returns how many quarter turns counter-clockwise the transform makes. Returns nullopt when it
// mirrors, shears or rotates by another angle.
std::optional<int> QuarterTurnsOf(const QTransform& m) {
  if (!m.isAffine() || m.determinant() <= 0) return std::nullopt;
  if (qFuzzyIsNull(float(m.m12())) && qFuzzyIsNull(float(m.m21()))) return m.m11() > 0 ? 0 : 2;
  if (qFuzzyIsNull(float(m.m11())) && qFuzzyIsNull(float(m.m22()))) return m.m12() < 0 ? 1 : 3;
  return std::nullopt;
}

double EmOf(const QFont& font, int dotsPerInch) {
  constexpr double kPointsPerInch = 72;
  return font.pixelSize() > 0 ? font.pixelSize() : font.pointSizeF() * dotsPerInch / kPointsPerInch;
}

// Returns whether Qt can draw the font family. It cannot draw the fonts that stand for barcodes and
// commands.
bool CanBeDrawn(const QString& family) {
  return !QFont::substitutes(family).isEmpty() || QFontDatabase::hasFamily(family);
}

bool IsSpaced(const QFont& font) {
  const double none = font.letterSpacingType() == QFont::PercentageSpacing ? 100 : 0;
  return (font.letterSpacing() != 0 && font.letterSpacing() != none) || font.wordSpacing() != 0;
}

// Returns the printer's font for this style, which has its own name. It is empty when the printer
// lacks the style.
std::u16string PrinterFontOf(const platform::DeviceContext& context, const QFont& font) {
  const std::u16string family = font.family().toStdU16String();
  if (!CanBeDrawn(font.family())) return context.HasFont(family) ? family : std::u16string();
  if (IsSpaced(font)) return {};
  const std::u16string name =
      family + (font.bold() ? u" Bold" : u"") + (font.italic() ? u" Italic" : u"");
  return context.HasFont(name) ? name : std::u16string();
}

}  // namespace

std::optional<TDeviceText> TDeviceText::From(const platform::DeviceContext& context, QPointF origin,
                                             const QTextItem& item, const QTransform& transform,
                                             platform::COLORREF color) {
  const QFont font = item.font();
  const std::u16string name = PrinterFontOf(context, font);
  const std::optional<int> turns = QuarterTurnsOf(transform);
  const platform::DeviceCaps& caps = context.Caps();
  if (!turns || name.empty() || std::ranges::count(caps.Inks, color) == 0) return std::nullopt;

  const double em = EmOf(font, caps.DotsPerInch.cy);
  const double stretch = font.stretch() == QFont::AnyStretch ? 1 : font.stretch() / 100.0;
  TDeviceText piece;
  piece.FStart = transform.map(origin);
  piece.FEnd = transform.map(origin + QPointF(item.width(), 0));
  piece.FText = {
      .Characters = item.text().toStdU16String(),
      .Font = {.Name = name,
               .EmHeight = float(em * std::hypot(transform.m21(), transform.m22())),
               .EmWidth = float(em * stretch * std::hypot(transform.m11(), transform.m12())),
               .QuarterTurns = *turns},
      .Origin = ToDot(piece.FStart),
      .Color = color};
  if (piece.FText.Characters.empty() ||
      !context.TextWidth(piece.FText.Font, piece.FText.Characters))
    return std::nullopt;
  if (CanBeDrawn(font.family())) {
    piece.FOutlines.addText(origin, font, item.text());
    piece.FOutlines = transform.map(piece.FOutlines);
  }
  return piece;
}

bool TDeviceText::Append(const platform::DeviceContext& context, const TDeviceText& next) {
  constexpr double kRoundingError = 0.5;
  if (next.FText.Font != FText.Font || next.FText.Color != FText.Color ||
      (next.FStart - FEnd).manhattanLength() > kRoundingError ||
      !context.TextWidth(FText.Font, FText.Characters + next.FText.Characters))
    return false;
  FText.Characters += next.FText.Characters;
  FOutlines.addPath(next.FOutlines);
  FEnd = next.FEnd;
  return true;
}

platform::Text TDeviceText::Text() const {
  platform::Text text = FText;
  text.Outlines = ToFilledPath(FOutlines, {}).Path;
  return text;
}

}  // namespace orv
