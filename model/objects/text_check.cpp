#include "model/objects/text_check.h"

#include <set>

#include "common/font_manager.h"
#include "drawing/containers/shape_tree.h"
#include "model/document/objects_db.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"

namespace orv {
namespace {

// Returns the font of the text in an object, or null if the object shows no text.
const TZWDeShapeFont* FontOf(TZWDeShapeBase& shape) {
  if (auto* const barcode = dynamic_cast<TzelInterpretationBarcode*>(&shape))
    return barcode->GetInterpretation() ? &barcode->InterpretationText().Font() : nullptr;
  auto* const text = dynamic_cast<TzelText*>(&shape);
  return text ? &text->Font() : nullptr;
}

}  // namespace

QStringList MissingFonts(TzelObjectsDB& label) {
  std::set<QString> missing;
  for (TZWDeLayer* const layer : label.Layers().All()) {
    ForShapeTree(*layer, [&](TZWDeShapeBase& shape) {
      const TZWDeShapeFont* const font = FontOf(shape);
      if (!font) return;
      const QString& name = font->Substituted().isEmpty() ? font->Name() : font->Substituted();
      if (zelFontManager->Lacks(name)) missing.insert(name);
    });
  }
  return {missing.begin(), missing.end()};
}

}  // namespace orv
