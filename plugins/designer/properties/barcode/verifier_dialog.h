// "Barcode verifier": binds a barcode to its label's verifier, and sets how that reads it.
#pragma once

class QWidget;

namespace orv {

class TZWDeShapeBase;
class TzelObjectsDB;

// Asks the user first if the verifier is bound to another object. OK takes effect at once and
// cannot be undone. `canVerify` is true if barcodes of the newly chosen symbology can be verified.
void ShowBCVerifier(QWidget* owner, TZWDeShapeBase& barcode, bool canVerify,
                    TzelObjectsDB& document);

}  // namespace orv
