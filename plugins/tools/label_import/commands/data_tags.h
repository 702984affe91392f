// The data of a text, barcode or picture command, and what the tags in it ask for:
//
//   [I]  invisible            [J:c20]  centred on a width      [U:CODEB]  a subset of Code 128
//   [?:Weight,0,1]  a prompt  [LOT]  another object's content  [LOT,1,4]  a part of that
#pragma once

#include "model/document/roots/width_limit.h"
#include "model/objects/barcodes/types/barcode_types.h"
#include "plugins/tools/label_import/program/conversion.h"

namespace orv {

enum class TzelTextDataResult { tdrText, tdrPrompt, tdrObjectRef, tdrFormula };

struct TJustification {
  TAlignment Alignment = TAlignment::taLeftJustify;
  double Width = 0;  // in millimetres

  // Returns the part of a width that lies before the alignment point.
  double Share() const {
    return Alignment == TAlignment::taCenter ? 0.5 : Alignment == TAlignment::taRightJustify;
  }
};

struct TObjectData {
  TzelTextDataResult DataResult = TzelTextDataResult::tdrText;
  QString Text;                      // the content, or the name of the source
  TZWDeShapeBase* Source = nullptr;  // null for literal data
  bool Invisible = false;
  TJustification Justification;
  TzelCode128CodeSubset Code128Subset = TzelCode128CodeSubset::c128sCodeAuto;

  // Gives the object its text or its data link.
  void ApplyTo(auto& object) const {
    if (Source)
      object.DataLink().SetVariable(Source);
    else
      object.SetText(Text);
  }
};

// Reads the rest of the line. Prompts and formulas are added to the standard layer, and named after
// the head.
TObjectData AnalyseTextData(TConversion& conversion, TCommandLine& line, const TObjectHead& head);

}  // namespace orv
