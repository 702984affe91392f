#include "export/pictures/leading_zeros.h"

#include "drawing/fonts/font_reference.h"
#include "export/fields/references.h"
#include "model/document/formulas/formula.h"
#include "model/document/widgets/counter.h"
#include "model/objects/primitives/glyph_cache.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

// Returns the number of zeros that the printer adds to the source's text. Other formulas than
// joined texts calculate with the number, which removes the zeros.
qsizetype LeadingZerosOf(TZWDeShapeBase* source) {
  if (dynamic_cast<TzelCounter*>(source))
    return std::max<qsizetype>(0, CounterDigits(source) - source->GetText().size());
  if (const auto* const text = dynamic_cast<TzelText*>(source))
    return text->GetMask().IsMasked() ? 0 : LeadingZerosOf(text->DataLink().Variable());
  const auto* const formula = dynamic_cast<TzelFormula*>(source);
  if (!formula) return 0;
  qsizetype zeros = 0;
  for (TzelOperandItem* const operand : formula->GetOperandDatalinkEnum()) {
    const TzelFormulaConstructionItem& step = operand->GetFormulaItem();
    if (!step.Active()) continue;
    if (!step.Operation() || step.Operation()->GetOperationType() != TzelOperationType::optConcat)
      return 0;
    zeros += LeadingZerosOf(operand->GetDataLink()->Variable());
  }
  return zeros;
}

}  // namespace

float WidthOfLeadingZeros(const TzelText& text) {
  const qsizetype zeros =
      text.GetMask().IsMasked() ? 0 : LeadingZerosOf(text.DataLink().Variable());
  if (zeros == 0) return 0;
  const QString& font = text.Font().Name();
  const TGlyph* const zero = TGlyphCache::Of(font, text.Font().Style()).Find(U'0');
  const double width =
      zero ? TzelFontRef::ConvertToCoordinates(font, text.FontHeight(), zero->Advance) : 0;
  return static_cast<float>(
      zeros * (width * text.Squeeze() / 100 + text.Tracking() * CoordsPixelsPerMMConvertValue));
}

}  // namespace orv
