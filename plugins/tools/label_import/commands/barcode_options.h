// The options of a barcode, which follow its type after "+". The option for the verifier is also
// available for pictures.
#pragma once

#include <QVariant>

#include "model/document/verifier/verifier.h"
#include "plugins/tools/label_import/program/conversion.h"

namespace orv {

class TzelBarcode;

// Applies an option to the barcode. Ignores options that are unknown or do not apply to the
// symbology.
void ApplyBarcodeOption(TConversion& conversion, const TCommandLine& line, TzelBarcode& barcode,
                        const QString& option);

// `settings` is the text behind the name of the mode: "distance" or "distance:time-out".
void SetUpVerifier(TConversion& conversion, const TCommandLine& line, TZWDeShapeBase& shape,
                   TzelVerifierMode mode, const QString& settings);

// Sets a published property of the barcode. Returns false if its symbology has no property with
// this name.
bool SetProperty(TzelBarcode& barcode, QStringView name, const QVariant& value);

}  // namespace orv
