// The fields of a QR code that holds an address, a phone number, an SMS, an e-mail or a Wi-Fi
// login.
#pragma once

#include <memory>

#include "model/objects/barcodes/construction/construction.h"
#include "plugins/tools/symbology_wizard/qr_field.h"

class QComboBox;

namespace orv::bcwizard {

// What stays chosen from one start of the wizard to the next.
struct TQRChoices {
  TzelBarcodeWizardMode Type = TzelBarcodeWizardMode::bcwURL;
  QString Encryption = "nopass";

  // Takes the choices over from a barcode, as far as it tells them.
  void TakeFrom(const TzelBCConstruction& items, const QString& text);
};

class TQRPage : public QWidget {
 public:
  TQRPage(TzelBCConstruction& items, TzelObjectsDB* label, TQRChoices& choices);

  // Shows the fields of the chosen type, and adds the items that it lacks. A contact card has none
  // here, and may delete the items afterwards.
  void ShowType();
  // Deletes the items that the chosen type does not need, and clears what the others hold of
  // another type.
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
