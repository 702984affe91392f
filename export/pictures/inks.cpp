#include "export/pictures/inks.h"

#include <vector>

#include "common/set.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

bool HasUnknownColors(const TZWDeShapeBase& shape) {
  if (const auto* const text = dynamic_cast<const TzelText*>(&shape))
    return text->CanBeNegative() || text->HasSeveralStyles() || text->UseKeyWord();
  if (const auto* const barcode = dynamic_cast<const TzelBarcode*>(&shape))
    return barcode->GetInverted() || !barcode->GetDrawTransparent();
  return shape.Has(TZWDeShapeStyle::zwssIsContainer) || shape.HasPicture() ||
         shape.HasEmptyPicture() || shape.HasGradient() || HasPattern(shape);
}

std::vector<TColor> ColorsOf(const TZWDeShapeBase& shape) {
  if (dynamic_cast<const TzelBarcode*>(&shape)) return {InkColor(shape)};
  std::vector<TColor> colors;
  if (shape.HasPen()) colors.push_back(shape.Pen().Color());
  if (shape.HasBrush()) colors.push_back(shape.Brush().GetColor());
  return colors;
}

}  // namespace

bool IsWhite(TColor color) {
  return ColorToRGB(color) == ColorToRGB(clWhite);
}

bool IsFilled(const TZWDeShapeBase& shape) {
  return shape.Brush().Style() != TBrushStyle::bsClear && !IsWhite(shape.Brush().GetColor());
}

bool HasPattern(const TZWDeShapeBase& shape) {
  using enum TPenStyle;
  constexpr TSet kPlainPens{psSolid, psClear, psInsideFrame};
  if (shape.HasPen() && !kPlainPens.Contains(shape.Pen().Style())) return true;
  const QColor fill = ToQColor(shape.Brush().GetColor());
  const bool isGrey = fill.saturation() == 0 && fill != Qt::black;
  return IsFilled(shape) && (shape.Brush().Style() != TBrushStyle::bsSolid || isGrey);
}

bool HasTwoInks(const TZWDeShapeBase& shape) {
  const auto isBlack = [](TColor color) { return ColorToRGB(color) == TRgb{}; };
  return shape.HasPen() && shape.HasBrush() && IsFilled(shape) &&
         isBlack(shape.Pen().Color()) != isBlack(shape.Brush().GetColor());
}

TColor InkColor(const TZWDeShapeBase& shape) {
  // A barcode's brush is the colour of its background.
  if (dynamic_cast<const TzelBarcode*>(&shape)) return shape.Pen().Color();
  return shape.HasPen() && !IsWhite(shape.Pen().Color()) ? shape.Pen().Color()
                                                         : shape.Brush().GetColor();
}

TColor LetterColor(const TZWDeShapeBase& text) {
  const TColor filling = text.Brush().GetColor();
  return IsWhite(filling) ? text.Pen().Color() : filling;
}

std::optional<TColor> OnlyInk(const TZWDeShapeBase& shape, bool isColorPrinter) {
  if (HasUnknownColors(shape)) return std::nullopt;
  const std::vector<TColor> colors = ColorsOf(shape);
  if (std::ranges::any_of(colors, IsWhite)) return std::nullopt;
  if (!isColorPrinter || colors.empty()) return clBlack;
  const bool isOne = std::ranges::all_of(colors, [&](TColor c) { return c == colors.front(); });
  return isOne ? std::optional(colors.front()) : std::nullopt;
}

}  // namespace orv
