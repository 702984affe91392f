// The entries of the item builder, from the catalogue "orv_barcodewizard.adb": GS1 application
// identifiers, FACT data identifiers or the properties of a contact card.
#pragma once

#include <vector>

#include "model/objects/barcodes/construction/construction.h"

namespace orv {

class TzelBarcode;

namespace bcwizard {

struct TIdentifier {
  // The initial values of a new item.
  TConstructionItemValues Values;
  QString Title;
  QString Rule;  // a description of the allowed values
  QString Hint;
  bool HasExtension = false;  // whether a digit replaces the "x" in its AI
};

struct TIdentifiers {
  TzelBarcodeWizardMode Mode = TzelBarcodeWizardMode::bcwGS1;
  std::vector<TIdentifier> Rows;
};

// A title or hint of the catalogue in the user's language.
QString CatalogueText(const QString& text);

// Returns the identifiers that the barcode can contain. Installs the catalogue if it is missing or
// outdated. Throws EDataSetError.
TIdentifiers IdentifiersFor(const TzelBarcode& barcode);

}  // namespace bcwizard
}  // namespace orv
