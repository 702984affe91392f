// The data of a linear barcode between the label program's record and the printer's commands.
#pragma once

#include <string>

#include "driver/render/barcodes/generator.h"

namespace thermdrv {

struct LinearSymbol : BarcodeElement {
  const ModelBarcode& Definition;
  LinearRecord Settings;
  std::string Data;  // for Code 128, the symbol values
  // Whether Data is an expression of the printer for a variable that joins others.
  bool IsExpression = false;
  int32_t Rotation = 0;  // in quarter turns on the printed page

  int32_t Module() const { return Settings.Look.Module; }
  bool HasTextLine() const { return Settings.Look.TextLine != 0; }
  int32_t BarLength() const { return Depth(Rotation + 1); }

  // Returns whether the data is only a reference, for which a label program fills in the value
  // later.
  bool IsVariableBound() const { return Pdev.LabelProgramJob && Pdev.ElementFont > 0; }
  bool UsesVariable() const {
    return IsVariableBound() && Pdev.LabelProgramMode != kExportToForm &&
           Pdev.ElementKind != kTimeField && Pdev.ElementKind != kDateField;
  }

  // Returns whether the printer needs Code 128 data in its own dialect, and the data has not been
  // converted to it yet.
  bool NeedsDialect() const {
    return Definition.Flags & kTakesCode128Dialect && !(Settings.Options & 1);
  }
};

// Replaces the data by the value of the element's variable, if that joins others or has a prefix or
// suffix.
void TakeVariableData(LinearSymbol& symbol);

// Returns whether the symbology supports the length and all characters of the data.
bool HasValidData(const LinearSymbol& symbol);

// Converts the data to the form that this printer expects, not yet escaped.
std::string ConvertLinearData(const LinearSymbol& symbol);

// Prints the human-readable line as text objects, for printers that do not print it with the bars.
void EmitReadableLine(const LinearSymbol& symbol, int32_t barHeight);

}  // namespace thermdrv
