// Finds data that a barcode cannot represent unchanged.
#pragma once

#include <QString>
#include <vector>

#include "model/objects/barcodes/types/barcode_types.h"
#include "zelobjectsdb_export.h"

namespace orv {

class IzelLinkedClient;
class TzelBarcode;
class TzelObjectsDB;

// The data that was typed or comes from the barcode's source. The barcode's own text can differ: a
// PZN has its check digit corrected there.
ZELOBJECTSDB_EXPORT QString GivenData(const TzelBarcode& barcode);

// How many digits the barcode makes of a shorter number, not counting its check digit. 0 if it does
// not put zeros in front.
ZELOBJECTSDB_EXPORT int DataDigits(const TzelBarcode& barcode);

// The number that the barcode shows, behind its prefix, in place of a number with a wrong check
// digit. Empty when it has corrected nothing.
ZELOBJECTSDB_EXPORT QString CorrectedNumber(const TzelBarcode& barcode);

// The complete element string of the SSCC in the bars, with prefix, suffix and the right check
// digit. Empty for other data and other symbologies.
ZELOBJECTSDB_EXPORT QString EncodedSSCC(const TzelBarcode& barcode);

// Finds a complete EAN-13 that the barcode, or one of its GS1 elements, interprets as the first 13
// digits of a GTIN-14. The added check digit results in the number of another article. Returns an
// empty text if there is none.
ZELOBJECTSDB_EXPORT QString EANTakenForGtin(TzelBarcode& barcode);

// A number that the barcode fills up with zeros and a check digit: its text, or a data item such as
// a GTIN.
struct TFilledNumber {
  IzelLinkedClient* Source;  // the barcode, or its data item
  TzelBarcodeType Symbology;
  QString Text;
  qsizetype Digits;  // of the full number behind the prefix, with its check digit

  // Returns whether `text`, which is to replace Text, may already be a complete number that is
  // shorter. This is the case if it ends with a correct check digit of its own. One in ten numbers
  // without a check digit does that by chance.
  ZELOBJECTSDB_EXPORT bool LooksShortened(const QString& text) const;
  // Returns whether `text` would be a full number with a correct check digit.
  ZELOBJECTSDB_EXPORT bool IsFull(const QString& text) const;
};
ZELOBJECTSDB_EXPORT std::vector<TFilledNumber> FilledNumbers(TzelBarcode& barcode);

// Returns the linked or typed data if the barcode cannot represent all of it, otherwise an empty
// text.
ZELOBJECTSDB_EXPORT QString MisfitData(TzelBarcode& barcode);

// Throws EzelException if the barcode cannot represent all data of its link or data items.
ZELOBJECTSDB_EXPORT void CheckLinkedData(TzelBarcode& barcode);

// Calls CheckLinkedData for all barcodes that are printed. Whoever draws a label for paper calls
// this first.
ZELOBJECTSDB_EXPORT void CheckBarcodes(TzelObjectsDB& label);

}  // namespace orv
