// "Barcode verifier": binds a barcode to its label's verifier, and sets how that reads it.
#pragma once

class QWidget;

namespace orv {

class TZWDeShapeBase;
class TzelObjectsDB;

// Asks first when another object is bound. OK acts at once, without a step of undo. `canVerify`
// tells whether the symbology that the barcode is about to have can be verified.
void ShowBCVerifier(QWidget* owner, TZWDeShapeBase& barcode, bool canVerify,
                    TzelObjectsDB& document);

}  // namespace orv
