// The fields of a QR code that holds an address, a phone number, an SMS, an e-mail or a Wi-Fi
// login.
#pragma once

#include <memory>

#include "model/objects/barcodes/construction/construction.h"
#include "plugins/tools/symbology_wizard/qr_field.h"

class QComboBox;

namespace orv::bcwizard {

// The choices that are kept from one start of the wizard to the next.
struct TQRChoices {
  TzelBarcodeWizardMode Type = TzelBarcodeWizardMode::bcwURL;
  QString Encryption = "nopass";

  // Takes the choices from a barcode, as far as they can be recognised in it.
  void TakeFrom(const TzelBCConstruction& items, const QString& text);
};

class TQRPage : public QWidget {
 public:
  TQRPage(TzelBCConstruction& items, TzelObjectsDB* label, TQRChoices& choices);

  // Shows the fields of the chosen type, and adds missing items. For a contact card, no fields are
  // shown, and the items may be deleted afterwards.
  void ShowType();
  // Deletes the items that the chosen type does not need, and clears texts that belong to another
  // type.
  void SetQRData();

 private:
  TzelBCConstruction& FItems;
  TQRChoices& FChoices;
  QLabel* FEncryptionCaption;
  QComboBox* FEncryption;
  QLabel* FPrefixHint;
  std::array<std::unique_ptr<TQRField>, 3> FFields;
};

}  // namespace orv::bcwizard
